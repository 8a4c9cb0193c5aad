import { debounced } from '../../lib/basics/timing';
import { bookBegunBy } from '../../lib/bible/book-names';
import { type Book, bookById, books } from '../../lib/bible/books';
import { createLoader } from '../../lib/bible/data-file';
import { loadNearestAids, nearestVerses, withNearest } from '../../lib/bible/nearest-verses';
import { needIn } from '../../lib/bible/need';
import { bookName } from '../../lib/bible/shown-name';
import { asWritten } from '../../lib/bible/spoken';
import {
  mayMeanOthers,
  readingsOf,
  type TextTerms,
  tellingTerms,
  versesWith,
  wholeWordsFirst,
  wordsApart,
} from '../../lib/bible/text-search';
import { searchedText, type VerseRow } from '../../lib/bible/verse-text';
import { loadTextSearch, loadWholeText } from '../../lib/bible/whole-text';
import { t } from '../../lib/page/translate';
import { sameJson } from '../../lib/store/json';
import { createDialog } from '../../lib/ui/overlays/dialog';
import { isPageCovered, type Overlay } from '../../lib/ui/overlays/layers';
import { toastAction } from '../../lib/ui/overlays/notice';
import type { Answer } from '../../shared/quick-answers/answers';
import { createSearchAnswers } from '../../topics/core/answers';
import { loadBook, loadedRows } from '../chapter/loaded-books';
import { type Asked, chapterByChapter, placesAsked } from '../core/address';
import { element } from '../elements';
import { afterNoteEditor } from '../notes/note-editor';
import { goTo, reader } from '../page-names';
import {
  clearResults,
  irsActivateActive,
  irsMoveActive,
  MAX_HITS,
  markRow,
  refOf,
  type SearchHit,
  showResults,
  showSearching,
} from './search-results';

const SCOPES = {
  all: () => true,
  book: ({ id }: Book) => id === reader.state.bid,
  testament: ({ test }: Book) => test === bookById(reader.state.bid)?.test,
};
type Scope = keyof typeof SCOPES;

const TYPING_PAUSE_MS = 300;
const MIN_LENGTH = 2;
/** How many books are on their way at once. */
const BOOKS_AHEAD = 10;

let dialog: Overlay | undefined;
let scope: Scope = 'all';
/** Shows what the latest search has found, once more. */
let showAgain = () => {};
const answersFor = createSearchAnswers('#irsInput', () => showAgain());
const searchSoon = debounced(TYPING_PAUSE_MS, search);
/** The number of searches so far. Only the latest shows what it finds. */
let searches = 0;
/** Whether closing has cut a search off. The next opening takes it up again. */
let isUnfinished = false;
/** The books that were last searched. */
let searched: Book[] = [];

export const isSearchOpen = () => dialog?.isOpen() ?? false;
const overlay = () => element('inReadSearch') as HTMLDialogElement;
const field = () => element('irsInput') as HTMLInputElement;
const booksInScope = () => books.filter(SCOPES[scope]);
const scopeButtons = () => overlay().querySelectorAll<HTMLElement>('[data-scope]');

export function initSearch(): void {
  field().addEventListener('input', irsSearch);
  field().addEventListener('keydown', handleFieldKey);
  element('irsClose').addEventListener('click', irsClose);
  for (const button of scopeButtons()) {
    button.addEventListener('click', () => irsSetScope(button.dataset.scope as Scope));
  }
}

export function irsOpen(): void {
  if (!isSearchOpen()) {
    // The search doesn't open over another dialog, which would cover the places that it leads to.
    if (isPageCovered()) return;
    dialog ??= createDialog({ escape: afterNoteEditor(irsClose), onClose: leaveOff }, overlay());
    dialog.open();
    reader.updateOverlayChrome();
    markRow(-1);
    // "This Book" may be another one by now.
    if (isUnfinished || !sameJson(searched, booksInScope())) irsSearch();
  }
  field().focus();
  field().select();
}

/** Opens with a text to search for. */
export function searchFor(text: string): void {
  irsOpen();
  field().value = text;
  irsSearch();
}

/** Opens a place, and offers the others that are asked for with it. */
export function openPlace(place: Asked): void {
  goTo(place);
  if (place.list) offerAll(place.list);
}

/** The others of several passages stand in the search, as when they are typed. */
export function offerAll(list: string): void {
  toastAction(list, t('reader.showAll', 'Show all'), () => searchFor(chapterByChapter(list)));
}

function irsClose(): void {
  dialog?.close();
}

function leaveOff(): void {
  searches++;
  searchSoon.cancel();
  reader.updateOverlayChrome();
}

function handleFieldKey(event: KeyboardEvent): void {
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  if (step) irsMoveActive(step);
  else if (event.key !== 'Enter' || !(irsActivateActive() || openReference())) return;
  event.preventDefault();
}

/** Where no row is chosen, a reference needs none. "Mark" alone may be the word. */
function openReference(): boolean {
  const text = field().value.trim();
  const place = /\d/.test(asWritten(text)) ? placesAsked(text)[0] : undefined;
  if (!place || place.missing) return false;
  irsGoTo(place);
  return true;
}

function irsSetScope(chosen: Scope): void {
  scope = chosen;
  for (const button of scopeButtons()) {
    const isChosen = button.dataset.scope === chosen;
    button.classList.toggle('active', isChosen);
    button.ariaPressed = String(isChosen);
  }
  irsSearch();
}

/** Searches as soon as the user pauses. What answers the text is looked for meanwhile, or its verses would wait for that. */
function irsSearch(): void {
  isUnfinished = true;
  const text = field().value.trim();
  if (text.length >= MIN_LENGTH) answersFor({ text, found: [], isWhole: true });
  searchSoon();
}

/** Searches the books in their order. While one is on its way, the list shows what those before it hold. */
async function search(): Promise<void> {
  const number = ++searches;
  const query = field().value.trim();
  if (query.length < MIN_LENGTH) {
    isUnfinished = false;
    clearResults();
    return;
  }
  const named = placesAsked(query);
  const isReference = named.length > 0;
  const begun = isReference ? undefined : bookBegunBy(query, ({ id }) => bookName(id));
  const targets = begun ? [{ bid: begun.book.id, c: 1, v: null }] : named;
  const inScope = booksInScope();
  searched = inScope;
  const hits: SearchHit[] = [];
  let remark = '';
  let terms: string[] = [];
  const isLatest = () => number === searches && field().value.trim() === query;
  const isWhole = scope === 'all';
  // Of the whole Bible they needn't wait for the verses, which take longer: none is shown twice.
  const answersNow = () => answersFor({ text: query, found: isWhole ? [] : hits.map(refOf), isWhole });
  let isComplete = false;
  /** Once verses are in sight, nothing comes above them any more. */
  let answers: Answer[] | undefined;
  const show = () => {
    if (!isLatest()) return;
    if (isWhole || isComplete || isReference || hits.length > 0) answers ??= answersNow();
    isUnfinished = !isComplete || !answers;
    const isNothingThere = hits.length === 0 && answers?.length === 0 && !isComplete && !isReference;
    if (!answers || isNothingThere) return showSearching();
    showResults({
      ...{ query, terms, targets, answers, hits, remark, isComplete },
      ...{ isWord: begun?.isWord ?? false, goTo: irsGoTo, openTopic },
    });
  };
  showAgain = show;
  show();
  // Whoever searches the whole Bible needn't load its books, before which the answers would have to wait.
  const searchText = isWhole ? await loadTextSearch().catch(() => undefined) : undefined;
  if (!isLatest()) return;
  // A book that can't be had is passed over, and asked for once.
  const load = createLoader((id: string) => loadBook(id).catch(() => []));
  const rowsAt = (place: number, { id }: Book) => {
    if (!loadedRows(id)) show();
    for (const ahead of inScope.slice(place, place + BOOKS_AHEAD)) void load(ahead.id);
    return load(id);
  };
  const collect = async (reading: TextTerms) => {
    for (const [place, book] of inScope.entries()) {
      const left = MAX_HITS - hits.length;
      if (left === 0) return;
      const rows = searchText?.(reading, book, left) ?? versesWith(reading, await rowsAt(place, book), left);
      hits.push(...rows.map((row) => hitOf(book.id, row)));
    }
  };

  // A reference is meant as such, and its words are looked for only as they stand.
  for (const reading of readingsOf(query).slice(0, isReference ? 1 : undefined)) {
    terms = reading.pos;
    for (const terms of wholeWordsFirst(reading)) await collect(terms);
    if (hits.length > 0 || !isLatest()) break;
  }
  const quoted = [...hits];
  const words = isReference || !isLatest() ? undefined : wordsApart(query);
  if (words) {
    terms = [...terms, ...tellingTerms(words)];
    await collect(words);
  }
  // Of the whole Bible, what comforts whoever types it stands among the answers.
  const isAnswered = isWhole && needIn(query);
  if (!isReference && !isAnswered && mayMeanOthers(query, quoted.length) && isLatest()) {
    const [rowsOf, aids] = await Promise.all([searchText ? loadWholeText() : loadedRows, loadNearestAids()]);
    const nearest = nearestVerses(query, hits.length, inScope, rowsOf, aids);
    const found = { quoted, apart: hits.slice(quoted.length) };
    const listed = withNearest(found, words, nearest, ({ id }, row) => hitOf(id, row), refOf, MAX_HITS);
    hits.splice(0, hits.length, ...listed.hits);
    terms = [...terms, ...nearest.terms];
    remark = listed.remark;
  }
  // "The wisdom of Solomon" is a book of other Bibles, and stands in verses of this one.
  remark ||= targets[0]?.missing ?? '';
  isComplete = true;
  show();
}

const hitOf = (bid: string, [chapter, verse, tokens]: VerseRow): SearchHit => ({
  bid,
  chapter,
  verse,
  text: searchedText(tokens),
});

function openTopic(topic: string): void {
  irsClose();
  window.ZanExplorerOverlay?.open({ topic });
}

function irsGoTo(place: Asked): void {
  irsClose();
  openPlace(place);
}
