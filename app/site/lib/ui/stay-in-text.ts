const TEXTS = ['[contenteditable]', 'textarea', 'input'];

/** The text that is written in a box: an editor's, else one that may have several lines, else that of a line. */
export function textIn(box: Element | null | undefined): HTMLElement | undefined {
  return TEXTS.flatMap((selector) => box?.querySelector<HTMLElement>(selector) ?? [])[0];
}

/**
 * For a box with a text and with buttons: `@mousedown=${stayInText}`. A click on a button leaves the writer in a field of the
 * box. Otherwise their next words would press the button again, or be lost with it.
 */
export function stayInText(event: MouseEvent): void {
  const box = event.currentTarget as Element;
  const button = (event.target as Element).closest('button');
  if (!button || event.defaultPrevented) return;
  event.preventDefault();
  const focused = document.activeElement;
  if (!box.contains(focused) || focused instanceof HTMLButtonElement)
    textIn(box)?.focus({ preventScroll: true });
}
