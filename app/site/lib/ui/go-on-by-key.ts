import { isBeingLeft } from '../writing/tab-key';
import { beginAtTop } from '../writing/written-field';
import { enterText, goOnInText } from './stay-in-text';

/**
 * For the title over a text that has been there for a while: Enter begins a line of one's own below it. In a form for something new, one
 * may have written the text first, and then goes on in that.
 */
export function goOnBelowTitle(text: HTMLElement | null | undefined, isLine: boolean): void {
  if (isLine && text instanceof HTMLTextAreaElement) beginAtTop(text);
  else goOnInText(text);
}

/**
 * Has Shift+Tab lead whoever has come into a text by Tab back to its title. With Escape before it, the browser has it lead to the buttons
 * between them.
 */
function leadBack(text: HTMLTextAreaElement, title: HTMLElement): void {
  function onKey(event: KeyboardEvent): void {
    if (event.key !== 'Tab' || !event.shiftKey || event.defaultPrevented || isBeingLeft(text)) return;
    event.preventDefault();
    enterText(title);
  }
  text.addEventListener('keydown', onKey);
  text.addEventListener('blur', () => text.removeEventListener('keydown', onKey), { once: true });
}

/**
 * For the keys of a title: Enter goes on into the text below it, as in a word processor, and sends no form. So does Tab, past the
 * buttons and lists between them: one's first words would press these, or choose something there.
 */
export function goOnByKey(
  next: (title: HTMLElement) => HTMLElement | null | undefined,
  enter: typeof goOnBelowTitle = (text) => goOnInText(text),
) {
  return (event: KeyboardEvent): void => {
    const { key, shiftKey } = event;
    const isTab = key === 'Tab' && !shiftKey;
    if (!(isTab || key === 'Enter') || event.isComposing || event.ctrlKey || event.metaKey) return;
    const title = event.currentTarget as HTMLElement;
    const text = next(title);
    if (isTab && !text) return;
    event.preventDefault();
    enter(text, !isTab);
    if (isTab && text instanceof HTMLTextAreaElement) leadBack(text, title);
  };
}
