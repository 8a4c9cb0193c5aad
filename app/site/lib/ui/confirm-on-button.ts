import { phrase } from '../page/translate';

declare global {
  interface WindowEventMap {
    'qv:nothing-added': Event;
  }
}

/**
 * Says that what was just sent is there already, or can't be had: by now its button may call it added, here or in a pane of the
 * split view.
 */
export function tellNothingAdded(): void {
  const panes = [...document.querySelectorAll('iframe')].map((frame) => frame.contentDocument?.defaultView);
  setTimeout(() => {
    for (const page of [window, ...panes]) page?.dispatchEvent(new Event('qv:nothing-added'));
  });
}

/** Takes back what a button says for that long, if nothing was added after all, or storage has refused it. */
export function unlessAdded(takeBack: () => void, duration: number): void {
  const signal = AbortSignal.timeout(duration);
  for (const type of ['qv:nothing-added', 'qv:storage-full'] as const)
    window.addEventListener(type, takeBack, { signal });
}

/**
 * Lets a button say for a moment that its work is done: "✓ Copied". Its label must be a plain text that no template
 * draws again meanwhile. Pressed again, it begins the moment anew. What then turns out not to be done isn't called so.
 */
export function confirmOnButton(button: HTMLElement, confirmation: string, duration = 1400): void {
  const { dataset } = button;
  dataset.label ??= button.textContent ?? '';
  clearTimeout(Number(dataset.confirming));
  button.textContent = phrase(confirmation);
  const end = () => {
    button.textContent = dataset.label ?? '';
    delete dataset.confirming;
  };
  dataset.confirming = String(setTimeout(end, duration));
  unlessAdded(end, duration);
}
