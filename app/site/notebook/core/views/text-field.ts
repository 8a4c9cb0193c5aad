import { render } from '../../../lib/page/page';
import type { redraw } from '../../../lib/ui/overlays/layers';
import type { TextEdit } from '../references/cards';

/** Changes a field's text as if it were typed: one `input` event follows, and Ctrl+Z takes it back. */
export function applyEdit(field: HTMLTextAreaElement, { start, end, text, caret }: TextEdit): void {
  field.focus();
  field.setSelectionRange(start, end);
  // The browser's own events are held back: it reports each line as an input, and each would become a version.
  const hush = (event: Event) => event.stopImmediatePropagation();
  window.addEventListener('input', hush, { capture: true });
  const isTyped = document.activeElement === field && document.execCommand('insertText', false, text);
  window.removeEventListener('input', hush, { capture: true });
  if (!isTyped) field.setRangeText(text, start, end);
  field.setSelectionRange(caret, caret);
  field.dispatchEvent(new Event('input', { bubbles: true }));
}

/** Draws a view. Where another page has changed the very text that is being written in, the caret keeps its place. */
export function renderUnderCaret(view: unknown, box: HTMLElement, draw: typeof redraw = render): void {
  const field = box.querySelector<HTMLTextAreaElement>('textarea:focus');
  const [text, start = 0, end = 0] = [field?.value, field?.selectionStart, field?.selectionEnd];
  draw(view, box);
  if (field && field.value !== text) field.setSelectionRange(start, end);
}
