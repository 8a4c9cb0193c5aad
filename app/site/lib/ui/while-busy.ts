/** A listener that lets a second click or Enter pass while it still waits for the first. */
export function whileBusy<Target extends HTMLElement>(action: (target: Target) => Promise<unknown>) {
  return async (event: Event): Promise<void> => {
    event.preventDefault();
    const target = event.currentTarget as Target;
    if (target.ariaBusy || (event instanceof MouseEvent && event.detail > 1)) return;
    target.ariaBusy = 'true';
    try {
      await action(target);
    } finally {
      target.ariaBusy = null;
    }
  };
}
