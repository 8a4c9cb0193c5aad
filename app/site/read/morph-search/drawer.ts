/*
 * Builds the drawer that finds verses by Strong's number, and returns it as an object whose
 * methods the view calls back. Typing reaches _doSearch after a pause, the form and the scope
 * buttons reach it at once. It reads the field, takes the verses from memory or from
 * findOccurrences, and passes them to _renderResults. Scope, status and list are shared by all of
 * these, and the view is drawn anew from them after a change.
 */
import { debounced } from '../../lib/basics/timing';
import { countOf } from '../../lib/basics/wording';
import { parseStrongsId } from '../../lib/bible/lexicon';
import { addStyle, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { emptyState } from '../../lib/ui/states';
import type { QvMorphSearch } from '../../shared/morph-search';
import css from './morph-search.css';
import { findOccurrences, type MorphSearchResult, type Scope } from './results';
import { addressOf, concordanceLink, drawerView, resultRow } from './view';

const TYPING_PAUSE_MS = 400;
const SEARCHING = 'Searching…';

export function createMorphSearch(): QvMorphSearch {
  const drawer = createDrawer({
    id: 'qvMorphSearch',
    label: 'Morphological Search',
    scrim: { id: 'qvMorphSearch-backdrop' },
  });
  // The arrow function looks search up only when the pause ends, because search is declared
  // further down.
  const searchSoon = debounced(TYPING_PAUSE_MS, () => search._doSearch());
  let scope: Scope = 'auto';
  // Empty until a valid number has been searched. Until then a change of scope redraws the buttons
  // but starts no search.
  let lastNumber = '';
  let status = '';
  let list: unknown = nothing;
  /** What the service answered, by number and scope: "G26|auto". */
  const found = new Map<string, MorphSearchResult[]>();

  const field = () => document.querySelector<HTMLInputElement>('#qvMsInput');

  /** Shows a message and a list. Without one, the list on screen stays. */
  function show(message: string, rows = list): void {
    status = message;
    list = rows;
    draw();
  }

  function draw(): void {
    render(drawerView({ scope, status, list }, search), drawer.element);
  }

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
      // Enter, the button or a scope may come before the typing pause ends. Without this, the
      // waiting call would run the same search a second time.
      searchSoon.cancel();
      const typed = field()?.value.trim();
      if (!typed) return;
      const number = parseStrongsId(typed)?.id;
      if (!number) {
        // A lone G or H may be the start of a number, so the list stays while the user types on.
        // Other text, such as "love", replaces it with a link to the concordance.
        const mayBecomeOne = /^[GH]$/i.test(typed);
        show("Enter a Strong's number (e.g. G26 or H430)", mayBecomeOne ? list : concordanceLink(typed));
        return;
      }
      lastNumber = number;
      // Held apart from scope, which a click can change while the answer is awaited.
      const asked = scope;
      const key = `${number}|${asked}`;
      const known = found.get(key);
      // An empty list counts as known too, so a number without occurrences is not asked for twice.
      // A failed search stores nothing and is asked again.
      if (known) {
        search._renderResults(known, number);
        return;
      }
      show(SEARCHING, nothing);
      try {
        const results = await findOccurrences(number, asked);
        // Stored even if it comes too late to be shown, so that going back to that number and
        // scope needs no request.
        found.set(key, results);
        // The user may have gone on to another number, or another part of the Bible, meanwhile.
        if (lastNumber === number && scope === asked) search._renderResults(results, number);
      } catch {
        // Only the search that still shows as under way has failed: a later one may have been answered before.
        if (status === SEARCHING) show('Search failed. Try again.', concordanceLink(number));
      }
    },

    _renderResults(results, number) {
      const count = results.length;
      if (count === 0) {
        show(phrase`No results for ${number}`, emptyState('No occurrences found in selected scope.'));
      } else {
        const rows = results.map((result) => resultRow(result, search));
        show(phrase`${countOf(count, 'occurrence')} of ${number}`, rows);
      }
    },

    _goto(book, chapter, verse) {
      search.close();
      // Where the page offers goToBook, the place opens without a page load; elsewhere the browser
      // goes to the reader's address.
      if (window.goToBook) window.goToBook(book, chapter, verse);
      else location.href = addressOf(book, chapter, verse);
    },
  };

  addStyle('qv-morph-search-css', css);
  draw();
  return search;
}
