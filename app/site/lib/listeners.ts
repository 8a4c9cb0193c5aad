/** Calls every listener, also when one of them fails. */
export function tellAll<Arguments extends unknown[]>(
  listeners: Iterable<(...args: Arguments) => void>,
  ...args: Arguments
): void {
  for (const listener of [...listeners]) {
    try {
      listener(...args);
    } catch (error) {
      console.error('A listener failed:', error);
    }
  }
}
