import { linkOf } from '../../lib/links/resource';
import { html } from '../../lib/page/page';
import { type LoadedVerse, referenceOf } from '../data/verses';
import { state } from '../state';
import { setBookFilter } from './scope-controls';

/** A reference that narrows the results to its book, and once they are of that book alone, opens the verse. */
export function referenceView(verse: LoadedVerse, text: string, className: string) {
  const { id, name } = verse.book;
  return state.bookFilter === id
    ? html`<a class="${className} refchip" title="Open in the Reader"
        href=${linkOf({ type: 'verse', ref: referenceOf(verse) })}>${text}</a>`
    : html`<button type="button" class="${className} refchip" title="Show only ${name}"
        @click=${() => setBookFilter(id)}>${text}</button>`;
}
