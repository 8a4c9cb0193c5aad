import { repeat } from 'lit-html/directives/repeat.js';
import { clamp } from '../../lib/basics/values';
import { counted } from '../../lib/basics/wording';
import { missingFor } from '../../lib/bible/absent-books';
import type { OccurrencePair } from '../../lib/bible/concordance';
import { entryOf, parseStrongsId } from '../../lib/bible/lexicon';
import { elementById, html, nothing, scrollBehavior } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isPageCovered } from '../../lib/ui/overlays/layers';
import { emptyState, failedState, loadingState } from '../../lib/ui/states';
import { createSearchAnswers } from '../../topics/core/answers';
import { answerChips } from '../../topics/core/views';
import { repaint, show } from '../content';
import { loadLexicon, loadLexiconSearch, loadVerses, versesHere } from '../data/files';
import { referenceOf } from '../data/verses';
import { notePlace } from '../navigation/history';
import { entryChips } from '../pieces';
import type { LexiconMatch } from '../search/matching';
import { state } from '../state';
import { numbersElsewhere } from './elsewhere';
import { exportControlsView } from './export';
import { narrowed, PER_PAGE, pageCount } from './occurrences';
import { remarkOnCount } from './partly-marked';
import { scopeName } from './scope-controls';
import { verseCardView } from './verse-card';

const answersFor = createSearchAnswers('#search', repaint);

/** Looks for what answers a text while its verses are still looked for. */
export function lookForAnswers(text: string): void {
  answersFor({ text, found: [], isWhole: true });
}

export async function applyScope(): Promise<void> {
  if (!state.occ) return;
  state.filtered = narrowed(state.occ, state.scope, state.bookFilter);
  notePlace(0, 0);
  await renderResults(0);
}

/** On paper the list has no pages. */
let isOnPaper = false;
/** "the" stands in 64,016 places, which would fill thousands of sheets. Of a longer list paper has the page on the screen. */
const MOST_ON_PAPER = 3000;

/** Shows a page of the scoped list, and fulfils when its cards are painted. */
export async function renderResults(page = state.page): Promise<void> {
  const { filtered, query } = state;
  state.page = clamp(page, 0, pageCount(filtered.length) - 1);
  if (filtered.length === 0) {
    const isLatest = show(() => resultsView(emptyState(nothingFound())));
    const entries = query ? await entriesInstead(query) : [];
    if (entries.length > 0 && isLatest()) show(() => resultsView(foundInstead(entries)));
    return;
  }
  const shown = isOnPaper ? filtered : filtered.slice(state.page * PER_PAGE, (state.page + 1) * PER_PAGE);
  const pairs = shown.map(({ pair }) => pair);
  let verses = versesHere(pairs);
  if (verses.includes(undefined)) {
    const isLatest = show(() => resultsView(loadingState('Loading verses…')));
    verses = await loadVerses(pairs);
    if (!isLatest()) return;
  }

  const cards = shown.flatMap(({ ordinal }, index) =>
    verses[index] ? [{ verse: verses[index], ordinal }] : [],
  );
  const missing = shown.length - cards.length;
  const gaps = phrase`${counted(missing, 'verse')} of this page could not be loaded.`;
  // Other modules add buttons that belong to a card's verse, so no card is reused for another.
  const list =
    () => html`${missing > 0 ? failedState(gaps, { compact: true, retry: renderResults }) : nothing}
    <div id="vlist">${repeat(
      cards,
      ({ ordinal }) => ordinal,
      ({ verse, ordinal }, index) =>
        verseCardView(verse, ordinal, query ?? '', { isAgain: cards[index - 1]?.verse.vid === verse.vid }),
    )}</div>`;
  const refs = cards.map(({ verse }) => referenceOf(verse));
  show(() => resultsView(list(), refs));
}

/**
 * Has the whole list printed, whichever of its pages is on the screen. Its verses may have to be loaded, and a sheet waits
 * for nothing: so whoever prints this page does it by `print`.
 */
export function printWholeList(): void {
  const print = window.print.bind(window);
  const main = elementById('main');
  async function draw(forPaper: boolean): Promise<void> {
    const { scrollTop } = main;
    isOnPaper = forPaper;
    await renderResults();
    main.scrollTop = scrollTop;
  }
  window.print = async () => {
    const isList = document.getElementById('vlist') !== null && !isPageCovered();
    const { length } = state.filtered;
    if (isList && length > PER_PAGE && length <= MOST_ON_PAPER) await draw(true);
    print();
  };
  addEventListener('afterprint', () => isOnPaper && void draw(false));
}

export function preloadFirstPage(occ: OccurrencePair[] = []): void {
  const first = narrowed(occ, state.scope, state.bookFilter).slice(0, PER_PAGE);
  loadVerses(first.map(({ pair }) => pair));
}

function gotoPage(page: number): void {
  renderResults(page);
  // A list that stands at its top already won't scroll, which would note it.
  notePlace(state.page, 0);
  const main = elementById('main');
  // From the end of one list, the beginning of the next is in sight at once, and not after all of its verses.
  const list = document.getElementById('vlist');
  if (list) main.scrollTop = Math.min(main.scrollTop, list.offsetTop - main.clientHeight / 2);
  main.scrollTo({ top: 0, behavior: scrollBehavior() });
}

function resultsView(list: unknown, found: string[] = []) {
  return html`${state.lexCard?.()}${headView()}${answersView(found)}${state.distribution?.()}${pagerView()}${list}${pagerView()}`;
}

/** What answers the text, above the first of its verses. */
function answersView(found: string[]) {
  const { mode, query, page, scope, bookFilter } = state;
  if (mode !== 'word' || !query || page > 0) return nothing;
  return answerChips(answersFor({ text: query, found, isWhole: scope === 'all' && !bookFilter }));
}

function headView() {
  const { mode, query, filtered, wordTokens, passages, areNearest } = state;
  const isEntry = mode === 'strong';
  const areVerses = state.remark !== '' || wordTokens.length > 1 || passages.length > 0;
  const count = counted(filtered.length, areNearest ? 'nearest verse' : areVerses ? 'verse' : 'occurrence');
  const within = scopeName();
  const remark = isEntry ? remarkOnCount(query) : state.remark;
  return html`<header class="st-head">
    <h2>${isEntry ? query : `"${query}"`}</h2>
    <p role="status">${count}${phrase(isEntry || areNearest ? '' : ' in the KJV')}${within && ` · ${within}`}</p>
    ${filtered.length > 0 ? exportControlsView() : nothing}
  </header>
  ${remark ? html`<p class="hub-hint">${phrase(remark)}</p>` : nothing}`;
}

function nothingFound(): string {
  const missing = state.mode === 'word' ? missingFor(state.query ?? '') : undefined;
  if (missing) return missing;
  if (state.wordTokens.length > 1) return 'No verses found containing all those words.';
  return state.mode === 'strong' ? phrase`No occurrences found of ${state.query}` : 'No occurrences found.';
}

/** Where the reader finds what the text seems to lack. */
async function entriesInstead(query: string): Promise<LexiconMatch[]> {
  try {
    // "agape" is no word of the English text, but the lexicon knows it.
    if (state.mode === 'word') return (await loadLexiconSearch()).named(query);
    const { id, language } = parseStrongsId(query) ?? {};
    if (state.mode !== 'strong' || state.occ?.length || !id || !language) return [];
    const lexicons = { [language]: await loadLexicon(language) };
    const entry = entryOf(lexicons, id);
    return (entry ? numbersElsewhere(id, entry) : []).flatMap((id) => {
      const entry = entryOf(lexicons, id);
      return entry ? { id, language, entry } : [];
    });
  } catch {
    return [];
  }
}

const foundInstead = (entries: LexiconMatch[]) =>
  emptyState(
    state.mode === 'word'
      ? html`${phrase(nothingFound())} The lexicons have the word: ${entryChips(entries)}`
      : html`${phrase(nothingFound())}. The text has it under ${entryChips(entries)}`,
  );

function pagerView() {
  const { page, filtered } = state;
  const last = pageCount(filtered.length) - 1;
  if (last === 0 || isOnPaper) return nothing;
  const range = `${page * PER_PAGE + 1}–${Math.min((page + 1) * PER_PAGE, filtered.length)}`;
  const button = (label: string, to: number) => html`<button type="button" class="hub-btn-quiet"
    ?disabled=${to < 0 || to > last || to === page} @click=${() => gotoPage(to)}>${label}</button>`;
  return html`<nav class="st-pager" aria-label="Pages">
    ${button('« First', 0)} ${button('‹ Prev', page - 1)}
    <span>Page ${page + 1} of ${last + 1} · ${range} of ${filtered.length.toLocaleString()}</span>
    ${button('Next ›', page + 1)} ${button('Last »', last)}
  </nav>`;
}
