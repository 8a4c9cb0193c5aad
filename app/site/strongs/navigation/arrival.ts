import { debounced } from '../../lib/basics/timing';
import { parseStrongsId } from '../../lib/bible/lexicon';
import { elementById } from '../../lib/page/page';
import { rebuildAdvRows } from '../advanced/panel';
import { idsOfLabel } from '../advanced/rows';
import { findTogether, runAdvancedSearch } from '../advanced/search';
import { strongs } from '../page-names';
import { renderResults } from '../results/results';
import { focusOccurrence } from '../results/reveal';
import { keepTo } from '../results/scope-controls';
import { searchField } from '../search/search-box';
import { runWordSearch } from '../search/word-search';
import { state } from '../state';
import {
  isOurs,
  isTab,
  notePlace,
  type Place,
  recordedBy,
  replaceStart,
  unrecorded,
  type ViewState,
} from './history';
import { renderConcHome } from './home';
import { setTab } from './tabs';

const ADVANCED_STARTS_MS = 100;
/** How long the cards need to get their final heights. */
const REVEAL_MS = 60;
/** How long a list that is scrolled must rest before its place counts. */
const RESTS_MS = 150;

const AS_FOUND: Place = { scope: 'all', bookFilter: null, page: 0, top: 0 };

const main = () => elementById('main');

/** Shows what the address asks for, or the view that was left: it isn't always in the address. */
export function arrive(): void {
  const left: unknown = history.state;
  if (isOurs(left) && (left.depth > 0 || left.state.place)) restoreEntry(left);
  else openAddress();
}

/** Shows what the address asks for. That view is the page's first entry in the history. */
function openAddress(): void {
  const parameters = new URLSearchParams(location.search);
  const [s = '', q = '', adv = '', tab] = ['s', 'q', 'adv', 'tab'].map((name) =>
    parameters.get(name)?.trim(),
  );
  const id = parseStrongsId(s || q)?.id;
  const reveal = (search: Promise<void>) => revealAfter(search, parameters);

  replaceStart({ view: 'home', query: null });
  recordedBy(replaceStart, () => {
    if (id) {
      reveal(strongs.loadStrong(id));
    } else if (adv) {
      rebuildAdvRows(adv);
      renderConcHome();
      setTimeout(runAdvancedSearch, ADVANCED_STARTS_MS);
    } else if (s) {
      // The link of a card names the query that found it.
      reveal(idsOfLabel(s) ? searchLabel(s) : strongs.doSearch(s));
    } else if (q) {
      // On the tab of a lexicon it is sought there.
      if (isTab(tab)) setTab(tab, { noRender: true });
      strongs.doSearch(q);
    } else if (isTab(tab)) {
      setTab(tab);
    } else {
      renderConcHome();
    }
  });
}

async function revealAfter(search: Promise<void>, parameters: URLSearchParams): Promise<void> {
  const [wanted, verseId] = ['occ', 'verse'].map((name) => Number.parseInt(parameters.get(name) ?? '', 10));
  const opensSheet = ['1', 'true'].includes(parameters.get('morph') ?? '');
  const { query, tab } = state;
  if (!wanted && !verseId) return;
  await search;
  setTimeout(() => {
    if (state.query !== query || state.tab !== tab) return;
    // A note names its verse, whichever occurrence that is.
    const ordinal = wanted || state.filtered.find(({ pair }) => pair[0] === verseId)?.ordinal;
    if (ordinal) focusOccurrence(ordinal, opensSheet);
  }, REVEAL_MS);
}

function searchLabel(label: string): Promise<void> {
  rebuildAdvRows((idsOfLabel(label) ?? []).join());
  return findTogether(({ query }) => replaceStart({ view: 'adv', query }));
}

/** Shows the view of an entry in the history, to which the user has gone back or forward, just as it was left. */
export async function restoreEntry(entry: unknown): Promise<void> {
  if (!isOurs(entry)) return;
  const { query, place } = entry.state;
  const { scope, bookFilter, page, top, card } = place ?? AS_FOUND;
  searchField().value = query ?? '';
  if (query) keepTo(scope, bookFilter);
  await unrecorded(() => showAgain(entry.state));
  if (!place || state.query !== query || !state.occ) return;
  // The advanced search comes with the scope of its panel.
  if (state.scope !== scope || state.bookFilter !== bookFilter) {
    keepTo(scope, bookFilter);
    await strongs.applyScope();
  }
  if (page > 0) await renderResults(page);
  main().scrollTop = top;
  if (card) await bringBack(card);
  notePlace(page, main().scrollTop, card);
}

/** Verses out of sight have only a supposed height, so it takes some frames until a card stands where it stood. */
async function bringBack({ ordinal, top }: Required<Place>['card']): Promise<void> {
  for (let frame = 0; frame < 3; frame++) {
    const card = cards().find(({ dataset }) => dataset.occ === ordinal);
    if (card) main().scrollTop += topOf(card) - top;
    await new Promise(requestAnimationFrame);
  }
}

const cards = () => [...main().querySelectorAll<HTMLElement>('.vcard')];
const topOf = (element: Element) => element.getBoundingClientRect().top;

async function showAgain({ view, query }: ViewState): Promise<void> {
  if (view === 'about') {
    setTab(view);
  } else if (!query || view === 'home') {
    setTab('conc', { noRender: true });
    renderConcHome();
  } else if (isTab(view)) {
    setTab(view, { noRender: true });
    await strongs.doSearch(query);
  } else if (view === 'strong') {
    await strongs.loadStrong(query);
  } else if (view === 'adv') {
    rebuildAdvRows((idsOfLabel(query) ?? []).join());
    await findTogether();
  } else {
    await runWordSearch(query);
  }
}

/** Keeps in the history how far the results are read. */
export function followReading(): void {
  function note(): void {
    if (!state.occ) return;
    const edge = topOf(main());
    const first = cards().find((card) => card.getBoundingClientRect().bottom > edge);
    const card = first && { ordinal: first.dataset.occ ?? '', top: topOf(first) };
    notePlace(state.page, main().scrollTop, card);
  }
  main().addEventListener('scroll', debounced(RESTS_MS, note));
  // A press may lead away before the list has come to rest.
  main().addEventListener('click', note, { capture: true });
}
