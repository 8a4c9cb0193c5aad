/** Calls into a mode's module. Its failure changes nothing else on the page. */
export function attempt<Result>(call: () => Result): Result | undefined {
  try {
    return call();
  } catch (error) {
    console.error('[Explorer] A module failed:', error);
    return undefined;
  }
}
