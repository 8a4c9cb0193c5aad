import { sameJson } from '../store/json';
import type { Caret } from './caret';

const words = new WeakMap<HTMLElement, Caret>();

/**
 * Remembers what is chosen in a text by a double click: it is meant as a word, though it may be all that its line says. A third
 * click means the line.
 */
export function watchWord(text: HTMLElement, selected: () => Caret): void {
  text.addEventListener('dblclick', () => words.set(text, selected()));
  text.addEventListener('click', ({ detail }) => detail > 2 && words.delete(text));
}

/** Whether what is selected in a text was chosen so. */
export const isChosenWord = (text: HTMLElement, selected: Caret): boolean =>
  sameJson(words.get(text), selected);
