import { phrase } from '../page/translate';

/**
 * Lets a button say for a moment that its work is done: "✓ Copied". Its label must be a plain text that no template
 * draws again meanwhile. Pressed again, it begins the moment anew. What storage then refuses isn't done.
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
  window.addEventListener('qv:storage-full', end, { signal: AbortSignal.timeout(duration) });
}
