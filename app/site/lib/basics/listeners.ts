/** Calls every listener, also when one of them fails. */
export function tellAll<Arguments extends unknown[]>(
  listeners: Iterable<(...args: Arguments) => void>,
  ...args: Arguments
): void {
  // Runs over a copy, so a listener that registers or unregisters others meanwhile doesn't change
  // who is called this round.
  for (const listener of [...listeners]) {
    try {
      listener(...args);
    } catch (error) {
      console.error('A listener failed:', error);
    }
  }
}

/** Named events, each with its one argument. */
export function createEmitter<Events>() {
  const listeners = new Map<keyof Events, ((news: never) => void)[]>();

  function off<Name extends keyof Events>(name: Name, listener: (news: Events[Name]) => void): void {
    // Builds a new array instead of changing the old one, and drops every entry of this function,
    // so one call undoes repeated registrations.
    listeners.set(name, listeners.get(name)?.filter((other) => other !== listener) ?? []);
  }

  return {
    off,
    /** The returned function unregisters. */
    on<Name extends keyof Events>(name: Name, listener: (news: Events[Name]) => void): () => void {
      // Anything but a function is passed over silently. The same function registered twice is
      // called twice per event.
      if (typeof listener === 'function') listeners.set(name, [...(listeners.get(name) ?? []), listener]);
      return () => off(name, listener);
    },
    emit<Name extends keyof Events>(name: Name, news: Events[Name]): void {
      tellAll(listeners.get(name) ?? [], news as never);
    },
  };
}
