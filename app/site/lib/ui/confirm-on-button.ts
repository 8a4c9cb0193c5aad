/**
 * Lets a button say for a moment that its work is done: "✓ Copied". Its label must be a plain text that no template
 * draws again meanwhile. Pressed again, it begins the moment anew.
 */
export function confirmOnButton(button: HTMLElement, confirmation: string, duration = 1400): void {
  const { dataset } = button;
  dataset.label ??= button.textContent ?? '';
  clearTimeout(Number(dataset.confirming));
  button.textContent = confirmation;
  const timer = setTimeout(() => {
    button.textContent = dataset.label ?? '';
    delete dataset.confirming;
  }, duration);
  dataset.confirming = String(timer);
}
