/*
 * Lets the user choose a book, chapter and verse from columns, or type a reference into a field
 * above them. What has been chosen so far is kept here, apart from `reader.state`, so the text
 * behind stays put until a verse is picked or typed text is accepted. Clicks and typing change
 * that choice first and then draw the columns from it. A book that has yet to load is drawn twice:
 * with a loading text, and again when its rows are there.
 */
import { bookName } from '../../lib/bible/shown-name';
import { render } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { createPopover, type Popover } from '../../lib/ui/overlays/popover';
import { markTab, tabKeys } from '../../lib/ui/tabs';
import { displayRef, loadBook, loadedRows, maxChapter } from '../chapter/loaded-books';
import { placesAsked } from '../core/address';
import { element } from '../elements';
import { afterNoteEditor } from '../notes/note-editor';
import { reader } from '../page-names';
import { openPlace, searchFor } from '../search/search';
import { chapterLabel, matchingBooks, noChoice, numberChoice, showActive, showBooks } from './place-choices';

/** The picker's columns by their tabs: narrow screens show one at a time. */
const TABS = { book: 'refSegBook', chapter: 'refSegChapter', verse: 'refSegVerse' };
type Step = keyof typeof TABS;
const STEPS = Object.keys(TABS) as Step[];

/**
 * Made at the first opening and used again afterwards. Until then it is undefined, which counts as
 * closed.
 */
let picker: Popover | undefined;
/** What has been chosen so far. */
let chosen: { bid: string; c: number | null } = { bid: 'GEN', c: null };
/** Place of the highlighted book among those listed; -1 for none. */
let highlighted = -1;

export const isRefPopoverOpen = () => picker?.isOpen() ?? false;
const popover = () => element('refPopover');
const field = () => element('refInput') as HTMLInputElement;

export function wireRefPicker(): void {
  element('refTrigger').addEventListener('click', toggleRefPopover);
  element('refPopClose').addEventListener('click', closeRefPopover);
  field().addEventListener('input', handleTyping);
  field().addEventListener('keydown', refInputKeydown);
  element('refPopSteps').addEventListener('keydown', tabKeys);
  for (const step of STEPS) element(TABS[step]).addEventListener('click', () => refSetSeg(step));
}

function toggleRefPopover(): void {
  if (isRefPopoverOpen()) closeRefPopover();
  else openRefPopover();
}

/**
 * Starts from the reader's place, so a choice left half made at an earlier opening is dropped.
 */
function openRefPopover(): void {
  const { bid, c } = reader.state;
  chosen = { bid, c };
  highlighted = -1;
  field().value = '';
  refSetSeg('book');
  renderRefPopover();
  picker ??= createPopover(
    { escape: afterNoteEditor(closeRefPopover), onClose: () => reader.updateOverlayChrome() },
    popover(),
  );
  picker.open(element('refTrigger'));
  reader.updateOverlayChrome();
  for (const column of ['refPopBooks', 'refPopChaps', 'refPopVerses']) showActive(element(column));
  field().focus();
}

function closeRefPopover(): void {
  picker?.close();
}

/** Draws the columns of the open picker for what has been chosen so far. */
export function renderRefPopover(): void {
  // Reads `chosen`, not the reader's place. While the book's rows are missing, the foot takes the
  // chosen chapter for the last one too: "Chapter 3 of 3" until they come.
  const { bid, c } = chosen;
  const rows = loadedRows(bid);
  const filter = field().value;
  // The highlight is an index into the list as filtered now. With -1 there is no entry, and so no
  // suggestion.
  const suggested = matchingBooks(filter)[highlighted]?.id;
  showBooks(element('refPopBooks'), { filter, current: bid, suggested, pick: refPickBook });
  render(
    rows
      ? numberChoice({ last: maxChapter(rows), current: c, label: chapterLabel, pick: refPickChap })
      : noChoice(t('reader.loading', 'Loading…')),
    element('refPopChaps'),
  );
  render(verseChoice(), element('refPopVerses'));
  const place = t('reader.ref.chapterOf', 'Chapter {c} of {mc}', {
    c: c ?? 1,
    mc: rows ? maxChapter(rows) : (c ?? 1),
  });
  element('refPopFoot').textContent = `${bookName(bid)} — ${place}`;
}

function verseChoice() {
  const { bid, c } = chosen;
  const rows = loadedRows(bid);
  if (!rows || c === null) return noChoice(t('reader.nav.selectChapter', 'Select a chapter'));
  // The last row of the chapter carries its highest verse number: for Genesis 1 that is 31, which
  // gives 31 choices.
  const last = rows.findLast(([chapter]) => chapter === c)?.[1];
  if (!last) return noChoice('No verses');
  const { state } = reader;
  // A verse is marked as current only in the reader's own chapter. With John 3:16 open, John 4 has
  // none marked.
  const current = state.bid === bid && state.c === c ? state.v : null;
  const label = (v: number) => displayRef({ bid, c, v });
  return numberChoice({ last, current, label, pick: refPickVerse });
}

async function refPickBook(bid: string): Promise<void> {
  highlighted = -1;
  field().value = '';
  refSetSeg('chapter');
  // Not awaited yet: the first drawing happens within the call, so the columns can be scrolled at
  // once instead of after the book has loaded.
  const isThere = showPlace({ bid, c: null });
  showActive(element('refPopBooks'));
  element('refPopChaps').scrollTop = 0;
  await isThere;
}

/** Draws the columns for a place, and once more when its book has arrived. */
async function showPlace(place: typeof chosen): Promise<void> {
  chosen = place;
  renderRefPopover();
  if (loadedRows(place.bid)) return;
  // A book that can't be had keeps its loading text; choosing it again tries again.
  await loadBook(place.bid).catch(() => {});
  // The picker may have been closed meanwhile. If another book was chosen, this draws that one,
  // since the drawing goes by `chosen` and not by `place`.
  if (isRefPopoverOpen()) renderRefPopover();
}

function refPickChap(c: number): void {
  chosen = { ...chosen, c };
  refSetSeg('verse');
  renderRefPopover();
  element('refPopVerses').scrollTop = 0;
}

function refPickVerse(v: number): void {
  // Verses are offered only once a chapter is chosen, so the fallback to 1 is there for the type.
  const { bid, c } = chosen;
  closeRefPopover();
  reader.goToBook(bid, c ?? 1, v);
}

/** What is typed is seen in all columns, as soon as it names a place. */
async function handleTyping(): Promise<void> {
  // The old index would point at a different book in the newly filtered list.
  highlighted = -1;
  refSetSeg('book');
  // Only the first reference is previewed. Text that names no place shows the reader's own, and a
  // reference marked as missing leaves the chapter open.
  const [named] = placesAsked(field().value);
  const { bid, c } = named ?? reader.state;
  await showPlace({ bid, c: named?.missing ? null : c });
  for (const column of ['refPopChaps', 'refPopVerses']) showActive(element(column));
}

function refInputKeydown(event: KeyboardEvent): void {
  // Other keys give undefined here and go on to the field untouched.
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  if (step) {
    event.preventDefault();
    moveHighlight(step);
  } else if (event.key === 'Enter') {
    event.preventDefault();
    acceptTyped();
  }
}

function moveHighlight(step: number): void {
  const { length } = matchingBooks(field().value);
  if (length === 0) return;
  // Wraps at both ends. With 66 books, down from none gives (-1 + 1 + 66) % 66 = 0, and up from 0
  // gives 65. Up from none needs its own case, as the sum would give 64 and skip the last book.
  highlighted = highlighted < 0 && step < 0 ? length - 1 : (highlighted + step + length) % length;
  renderRefPopover();
  popover().querySelector('.sugg')?.scrollIntoView({ block: 'nearest' });
}

/**
 * A typed reference is gone to; else the highlighted or first book is chosen. Of several references the search offers each, and
 * it finds whatever else was typed.
 */
function acceptTyped(): void {
  const typed = field().value;
  const [place, another] = placesAsked(typed);
  // Without a highlight, -1 becomes 0, the first match.
  const book = matchingBooks(typed)[Math.max(highlighted, 0)];
  if (another || !(place || book)) {
    closeRefPopover();
    searchFor(typed);
    return;
  }
  // The picker stays open, so that the reference can be corrected.
  if (place?.missing) {
    toast(place.missing);
    return;
  }
  if (place) {
    closeRefPopover();
    openPlace(place);
    return;
  }
  // Reached only without a reference. The picker stays open and goes on to the chapters.
  if (book) refPickBook(book.id);
}

/**
 * Changes only which step is in front, neither the choice nor what the columns hold.
 */
function refSetSeg(step: Step): void {
  popover().dataset.seg = step;
  markTab(element(TABS[step]));
}
