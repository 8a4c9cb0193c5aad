import { debounced } from '../lib/basics/timing';
import { countOf } from '../lib/basics/wording';
import { addStyle, html, nothing, render } from '../lib/page/page';
import { closeButtonView } from '../lib/ui/overlays/dialog';
import { createDrawer } from '../lib/ui/overlays/drawer';
import { emptyState } from '../lib/ui/states';
import { markWords } from '../read/morph-search/marked';
import css from '../read/morph-search/morph-search.css';
import { findOccurrences, type MorphSearchResult } from '../read/morph-search/results';

/** The drawer that finds the verses in which a word of the original languages stands, by its Strong's number. */
export interface QvMorphSearch {
  open(): void;
  close(): void;
  /** Searches when the user has stopped typing. */
  _onInput(): void;
  _setScope(scope: Scope): void;
  _doSearch(): Promise<void>;
  _renderResults(results: MorphSearchResult[], number: string): void;
  _goto(book: string, chapter: number, verse: number): void;
}

type Scope = 'auto' | 'NT' | 'OT' | 'all';

declare global {
  interface Window {
    QvMorphSearch?: QvMorphSearch;
  }
}

const SCOPES: { id: Scope; label: string }[] = [
  { id: 'auto', label: 'Auto' },
  { id: 'NT', label: 'NT Only' },
  { id: 'OT', label: 'OT Only' },
  { id: 'all', label: 'All Bible' },
];
const TYPING_PAUSE_MS = 400;
const SEARCHING = 'Searching…';

const drawer = createDrawer({
  id: 'qvMorphSearch',
  label: 'Morphological Search',
  scrim: { id: 'qvMorphSearch-backdrop' },
});
const searchSoon = debounced(TYPING_PAUSE_MS, () => search._doSearch());
let scope: Scope = 'auto';
let lastNumber = '';
let status = '';
let list: unknown = nothing;
/** What the service answered, by number and scope: "G26|auto". */
const found = new Map<string, MorphSearchResult[]>();

const search: QvMorphSearch = {
  open() {
    drawer.open();
    field()?.select();
  },

  close: drawer.close,

  _onInput() {
    searchSoon();
  },

  _setScope(chosen) {
    scope = chosen;
    draw();
    if (lastNumber) search._doSearch();
  },

  async _doSearch() {
    searchSoon.cancel();
    const number = field()?.value.trim().toUpperCase();
    if (!number) return;
    if (!/^[GH]\d+$/.test(number)) {
      show("Enter a Strong's number (e.g. G26 or H430)");
      return;
    }
    lastNumber = number;
    const asked = scope;
    const key = `${number}|${asked}`;
    const known = found.get(key);
    if (known) {
      search._renderResults(known, number);
      return;
    }
    show(SEARCHING, nothing);
    try {
      const results = await findOccurrences(number, asked);
      found.set(key, results);
      // The user may have turned to another part of the Bible meanwhile.
      if (scope === asked) search._renderResults(results, number);
    } catch {
      // A later search may have been answered before.
      if (status === SEARCHING) show('Search failed. Try again.');
    }
  },

  _renderResults(results, number) {
    const count = results.length;
    if (count === 0) {
      show(`No results for ${number}`, emptyState('No occurrences found in selected scope.'));
    } else {
      show(`${countOf(count, 'occurrence')} of ${number}`, results.map(resultRow));
    }
  },

  _goto(book, chapter, verse) {
    search.close();
    if (window.goToBook) window.goToBook(book, chapter, verse);
    else location.href = addressOf(book, chapter, verse);
  },
};

function field(): HTMLInputElement | null {
  return document.querySelector<HTMLInputElement>('#qvMsInput');
}

/** Without a list, the one on screen stays. */
function show(message: string, rows = list): void {
  status = message;
  list = rows;
  draw();
}

function draw(): void {
  render(drawerView(), drawer.element);
}

function drawerView() {
  const submit = (event: Event) => {
    event.preventDefault();
    search._doSearch();
  };
  const scopeButton = ({ id, label }: (typeof SCOPES)[number]) => html`<button
    type="button"
    class=${id === scope ? 'active' : ''}
    aria-pressed=${id === scope}
    @click=${() => search._setScope(id)}
  >${label}</button>`;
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
    <p id="qvMsStatus" role="status">${status}</p>
    <div id="qvMsResults">${list}</div>`;
}

/** A link, but the reader goes there without loading the page again. */
function resultRow({ ref, book, chapter, verse, text, matchedWords = [] }: MorphSearchResult) {
  const place = [book, Number.parseInt(String(chapter), 10), Number.parseInt(String(verse), 10)] as const;
  const follow = (event: Event) => {
    event.preventDefault();
    search._goto(...place);
  };
  const stretches = markWords(text, matchedWords).map((stretch) =>
    stretch.isMarked ? html`<mark>${stretch.text}</mark>` : stretch.text,
  );
  return html`<a class="hub-row" href=${addressOf(...place)} @click=${follow}>
    <div class="hub-row-main"><h3>${ref}</h3><p class="hub-quote">${stretches}</p></div>
  </a>`;
}

function addressOf(book: string, chapter: number, verse: number): string {
  return `/read/?ref=${encodeURIComponent(book)}+${chapter}:${verse}`;
}

window.QvMorphSearch = search;

addStyle('qv-morph-search-css', css);
draw();
