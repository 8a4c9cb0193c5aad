import { html } from '../page/page';
import { FOUND_CLASS } from '../writing/page-markup';
import { cutAt } from './text-search';

/** Words that a search has found. */
export const foundWords = (words: string) => html`<mark class=${FOUND_CLASS}>${words}</mark>`;

/** A text in which the places that a search has found are marked. */
export function markedText(terms: string[], text: string) {
  return cutAt(terms, text).map((part, index) => (index % 2 ? foundWords(part) : part));
}
