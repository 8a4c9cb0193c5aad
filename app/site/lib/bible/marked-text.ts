import { html } from '../page/page';
import { cutAt } from './text-search';

/** A text in which the places that a search has found are marked. */
export function markedText(terms: string[], text: string) {
  return cutAt(terms, text).map((part, index) => (index % 2 ? html`<mark>${part}</mark>` : part));
}
