import { revealCaret } from '../ui/overlays/caret-rect';
import { pageOf, scrollerOf } from '../ui/scroll-keys';

/**
 * PageUp and PageDown in a field that is as long as its text. The browser's lead as far as the window is high, and so past
 * lines that were never in sight: `<textarea @keydown=${turnPage}>`.
 */
export function turnPage(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, metaKey, altKey, isComposing, defaultPrevented } = event;
  const field = event.currentTarget as HTMLTextAreaElement;
  const scroller = scrollerOf(field);
  const isTurn = key === 'PageUp' || key === 'PageDown';
  if (!isTurn || ctrlKey || metaKey || altKey || isComposing || defaultPrevented) return;
  if (!scroller || scroller === field) return;
  event.preventDefault();
  const isUp = key === 'PageUp';
  const line = Number.parseFloat(getComputedStyle(field).lineHeight);
  const lines = Math.max(1, Math.floor(pageOf(scroller) / line));
  for (let count = 0; count < lines; count++)
    getSelection()?.modify(shiftKey ? 'extend' : 'move', isUp ? 'backward' : 'forward', 'line');
  scroller.scrollBy({ top: (isUp ? -1 : 1) * lines * line, behavior: 'instant' });
  revealCaret(field);
}
