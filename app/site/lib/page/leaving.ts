declare global {
  interface Window {
    /** The user has been asked already. Each script carries its own copy of this code. */
    qvLeavesUnasked?: true;
  }
}

/**
 * Has the browser ask before the page is left, for as long as something that the user has typed or changed would go with
 * it. What can still be kept by then is kept by a listener in the capturing phase, which comes first.
 */
export function askBeforeLeaving(wouldLose: () => boolean): void {
  window.addEventListener('beforeunload', (event) => {
    if (!window.qvLeavesUnasked && wouldLose()) event.preventDefault();
  });
}

/** Has the browser ask, too, while a change that the user has made still waits for something, such as older records. */
export async function finishBeforeLeaving<T>(change: Promise<T>): Promise<T> {
  const ask = (event: Event) => event.preventDefault();
  window.addEventListener('beforeunload', ask);
  try {
    return await change;
  } finally {
    window.removeEventListener('beforeunload', ask);
  }
}

/** Whether the browser would ask now. What can still be kept is kept by this. */
export function wouldAsk(): boolean {
  return !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
}

/** Has nobody ask any more: the user has answered already. */
export function leaveUnasked(): void {
  window.qvLeavesUnasked = true;
}
