/** What a failure says of itself, else the given words. */
export function messageOf(error: unknown, otherwise = String(error)): string {
  return (error instanceof Error && error.message) || otherwise;
}

/**
 * Whether a request was refused for good, by the status of its answer. Without one, the service wasn't reached. What it
 * answers while it is overloaded or starts anew, or while a sign-in is being renewed, holds for that moment alone.
 */
export const isRefusal = (status: number): boolean =>
  status >= 400 && status < 500 && ![401, 408, 429].includes(status);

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
