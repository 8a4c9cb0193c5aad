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
  if (!leaveFocus(event)) return;
  const focused = document.activeElement;
  if (!box.contains(focused) || focused instanceof HTMLButtonElement)
    fieldIn(box)?.focus({ preventScroll: true });
}

/** For a box of buttons beside a text: a click on one leaves the focus where it is. False for a click elsewhere. */
export function leaveFocus(event: MouseEvent): boolean {
  const isMeant = !event.defaultPrevented && (event.target as Element).closest('button') !== null;
  if (isMeant) event.preventDefault();
  return isMeant;
}
