import { goOnInText } from './stay-in-text';

/** For the keys of a title: Enter goes on into the text below it, as in a word processor, and sends no form. */
export function goOnByEnter(
  next: (title: HTMLElement) => HTMLElement | null | undefined,
  enter: (text: HTMLElement | null | undefined) => void = goOnInText,
) {
  return (event: KeyboardEvent): void => {
    if (event.key !== 'Enter' || event.isComposing || event.ctrlKey || event.metaKey) return;
    event.preventDefault();
    enter(next(event.currentTarget as HTMLElement));
  };
}
