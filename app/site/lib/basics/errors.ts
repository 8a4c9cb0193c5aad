/** What a failure says of itself, else the given words. */
export function messageOf(error: unknown, otherwise = String(error)): string {
  return (error instanceof Error && error.message) || otherwise;
}

/** Makes a guard for calls into other modules: one that throws is logged with these words, and the page goes on. */
export function attemptWith(complaint: string) {
  return <Result>(call: () => Result): Result | undefined => {
    try {
      return call();
    } catch (error) {
      console.error(complaint, error);
      return undefined;
    }
  };
}
