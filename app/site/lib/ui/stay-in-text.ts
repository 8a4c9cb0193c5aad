import { isAmidLine, wordAround } from '../writing/spaces';

const TEXTS = ['[contenteditable]', 'textarea', 'input'];

/** Where one writes in a box: an editor, else a field that may have several lines, else one of a line. */
export function fieldIn(box: Element | null | undefined): HTMLElement | undefined {
  return TEXTS.flatMap((selector) => box?.querySelector<HTMLElement>(selector) ?? [])[0];
}

/**
 * Leads the writer into a text, to where they were in it. What was selected then, the next letter would replace, and it may be
 * out of sight. Only who comes back from a dialog still means it.
 */
export function enterText(text: HTMLElement | null | undefined, options?: FocusOptions): void {
  text?.focus(options);
  if (text instanceof HTMLInputElement || text instanceof HTMLTextAreaElement) {
    const { value, selectionStart, selectionEnd, selectionDirection } = text;
    // Some inputs hold no text.
    if (selectionStart === null || selectionEnd === null) return;
    const end = selectionEnd - (isWithLineEnd(value.slice(selectionStart, selectionEnd)) ? 1 : 0);
    const at = selectionDirection === 'backward' ? selectionStart : end;
    text.setSelectionRange(at, at);
    return;
  }
  const selection = getSelection();
  if (!selection || selection.isCollapsed || !text?.contains(selection.focusNode)) return;
  const isBackward = selection.direction === 'backward';
  const isLineEnd = isWithLineEnd(String(selection));
  selection.collapse(selection.focusNode, selection.focusOffset);
  if (isLineEnd && !isBackward) selection.modify('move', 'backward', 'character');
}

/** The same for whoever comes back to a text that was out of sight. They go on behind a word, also where they had corrected it. */
export function comeBackToText(text: HTMLElement | null | undefined, options?: FocusOptions): void {
  enterText(text, options);
  if (text instanceof HTMLTextAreaElement) {
    const [, end = text.selectionEnd] = wordAround(text.value, text.selectionEnd) ?? [];
    text.setSelectionRange(end, end);
    return;
  }
  const selection = getSelection();
  const { focusNode = null, focusOffset = 0 } = selection ?? {};
  const [, end] = wordAround(focusNode?.nodeValue ?? '', focusOffset) ?? [];
  if (end !== undefined && text?.contains(focusNode)) selection?.collapse(focusNode, end);
}

/** The same from a title: one's next words aren't meant to come into others, or against them, but then at the end. */
export function goOnInText(text: HTMLElement | null | undefined, options?: FocusOptions): void {
  enterText(text, options);
  if (!(text instanceof HTMLInputElement || text instanceof HTMLTextAreaElement)) return;
  const { value, selectionEnd } = text;
  if (selectionEnd !== null && isAmidLine(value, selectionEnd))
    text.setSelectionRange(value.length, value.length);
}

/** Three clicks select a line with its end, behind which the next one begins. */
const isWithLineEnd = (selected: string) => selected.endsWith('\n');

/**
 * For a box with a text and with buttons: `@mousedown=${stayInText}`. A click on a button leaves the writer in a field of the
 * box. Otherwise their next words would press the button again, or be lost with it.
 */
export function stayInText(event: MouseEvent): void {
  const box = event.currentTarget as Element;
  if (!leaveFocus(event)) return;
  const focused = document.activeElement;
  if (!box.contains(focused) || focused instanceof HTMLButtonElement)
    enterText(fieldIn(box), { preventScroll: true });
}

/** For a box of buttons beside a text: a click on one leaves the focus where it is. False for a click elsewhere. */
export function leaveFocus(event: MouseEvent): boolean {
  const isMeant = !event.defaultPrevented && (event.target as Element).closest('button') !== null;
  if (isMeant) event.preventDefault();
  return isMeant;
}
