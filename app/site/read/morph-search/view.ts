/*
 * Draws the search drawer from a DrawerState and passes what the user does to the QvMorphSearch
 * object. Nothing is remembered here: drawerView puts the list in place as it is given, be it rows
 * from resultRow, a link from concordanceLink or a message. Row links and the drawer's _goto share
 * addressOf, so both lead to the same address.
 */
import { foundWords } from '../../lib/bible/marked-text';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import type { QvMorphSearch } from '../../shared/morph-search';
import { markWords } from './marked';
import type { MorphSearchResult, Scope } from './results';

export interface DrawerState {
  scope: Scope;
  status: string;
  /** What stands below the status: results, or that there are none. */
  list: unknown;
}

/**
 * In the order of the buttons. The id is what the service is asked with, while the label goes
 * through phrase when it is drawn.
 */
const SCOPES: { id: Scope; label: string }[] = [
  { id: 'auto', label: 'Auto' },
  { id: 'NT', label: 'NT Only' },
  { id: 'OT', label: 'OT Only' },
  { id: 'all', label: 'All Bible' },
];

export function drawerView({ scope, status, list }: DrawerState, search: QvMorphSearch) {
  const submit = (event: Event) => {
    // Enter and the Search button both end here. Unprevented, the form would be submitted and the
    // page loaded again.
    event.preventDefault();
    search._doSearch();
  };
  const scopeButton = ({ id, label }: (typeof SCOPES)[number]) => html`<button
    type="button"
    class=${id === scope ? 'active' : ''}
    aria-pressed=${id === scope}
    @click=${() => search._setScope(id)}
  >${phrase(label)}</button>`;
  return html`<header class="hub-drawer-head">
      <h2>Strong's Concordance Search</h2>
      ${closeButtonView(search.close)}
    </header>
    <form class="hub-field-row" @submit=${submit}>
      <input
        id="qvMsInput"
        placeholder="e.g. G26 or H430"
        aria-label="Strong's number"
        autocomplete="off"
        spellcheck="false"
        autofocus
        @input=${search._onInput}
      >
      <button class="hub-btn-primary">Search</button>
    </form>
    <div class="qvms-scopes segments" role="group" aria-label="Scope">${SCOPES.map(scopeButton)}</div>
    <p id="qvMsStatus" role="status">${phrase(status)}</p>
    <div id="qvMsResults">${list}</div>`;
}

/** A verse that was found, as a link. The reader goes there without loading the page again. */
export function resultRow(
  { ref, book, chapter, verse, text, matchedWords = [] }: MorphSearchResult,
  search: QvMorphSearch,
) {
  // The service may give "3" or 3. Both become the number 3, which _goto and addressOf expect.
  const place = [book, Number.parseInt(String(chapter), 10), Number.parseInt(String(verse), 10)] as const;
  const follow = (event: Event) => {
    // Otherwise the browser would follow the href as well and load the page.
    event.preventDefault();
    search._goto(...place);
  };
  // Put together, the stretches are the whole text again. Unmarked ones stay strings and so are
  // shown as text, even with angle brackets in them.
  const stretches = markWords(text, matchedWords).map((stretch) =>
    stretch.isMarked ? foundWords(stretch.text) : stretch.text,
  );
  return html`<a class="hub-row" href=${addressOf(...place)} @click=${follow}>
    <div class="hub-row-main"><h3>${ref}</h3><p class="hub-quote">${stretches}</p></div>
  </a>`;
}

/** The concordance has every word and number at hand, whatever becomes of the service. */
export function concordanceLink(sought: string) {
  // H430 gives /strongs/?q=h430, and a space in the words sought becomes %20.
  const address = `/strongs/?q=${encodeURIComponent(sought.toLowerCase())}`;
  return html`<a class="hub-row hub-accent" href=${address}>Look it up in the concordance and its lexicons ›</a>`;
}

export function addressOf(book: string, chapter: number, verse: number): string {
  // JHN, 3 and 16 give /read/?ref=JHN+3:16. The plus stands for a space in a query, so it must
  // stay outside the encoding, which would make it %2B.
  return `/read/?ref=${encodeURIComponent(book)}+${chapter}:${verse}`;
}
