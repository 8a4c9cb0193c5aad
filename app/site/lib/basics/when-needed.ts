/**
 * Makes something when it is first asked for. A page has many copies of lib/, and most of them are never asked while it
 * opens.
 */
export function whenNeeded<Made extends object>(make: () => Made): () => Made {
  let made: Made | undefined;
  return () => {
    made ??= make();
    return made;
  };
}
