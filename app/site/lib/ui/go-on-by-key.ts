import { beginAtTop } from '../writing/written-field';
import { goOnInText } from './stay-in-text';

/** Tab only leads to the next field. Enter begins a line below the title, whatever stands there. */
function goOn(text: HTMLElement | null | undefined, isLine: boolean): void {
  if (isLine && text instanceof HTMLTextAreaElement) beginAtTop(text);
  else goOnInText(text);
}

/**
 * For the keys of a title: Enter goes on into the text below it, as in a word processor, and sends no form. So does Tab, past the
 * buttons and lists between them: one's first words would press these, or choose something there.
 */
export function goOnByKey(next: (title: HTMLElement) => HTMLElement | null | undefined, enter = goOn) {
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
