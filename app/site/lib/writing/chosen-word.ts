import { sameJson } from '../store/json';
import type { Caret } from './caret';

/**
 * Has a text know whether what is selected there was chosen as a word, by a double click: it is meant as one, though it may be all that
 * its line says.
 */
export function watchWord(text: HTMLElement, selected: () => Caret): () => boolean {
  let word: Caret | undefined;
  text.addEventListener('dblclick', () => {
    word = selected();
  });
  return () => sameJson(word, selected());
}
