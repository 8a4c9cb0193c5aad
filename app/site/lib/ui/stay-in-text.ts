const TEXTS = ['[contenteditable]', 'textarea', 'input'];

/** Where one writes in a box: an editor, else a field that may have several lines, else one of a line. */
export function fieldIn(box: Element | null | undefined): HTMLElement | undefined {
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
    fieldIn(box)?.focus({ preventScroll: true });
}
