import { beginAtTop } from '../writing/written-field';
import { goOnInText } from './stay-in-text';

/**
 * For the title over a text that has been there for a while: Enter begins a line of one's own below it. In a form for something new, one
 * may have written the text first, and then goes on in that.
 */
export function goOnBelowTitle(text: HTMLElement | null | undefined, isLine: boolean): void {
  if (isLine && text instanceof HTMLTextAreaElement) beginAtTop(text);
  else goOnInText(text);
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
    const text = next(event.currentTarget as HTMLElement);
    if (isTab && !text) return;
    event.preventDefault();
    enter(text, !isTab);
  };
}
