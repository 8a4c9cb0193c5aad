import { byChapter, readPassages } from '../../lib/bible/references';
import { isRecord } from '../../lib/store/storage';
import { positionAt, positionName, readerHash } from '../../read/core/address';
import { positionOf } from '../core/fragment';
import { namesOf, type VerseNames } from '../core/verse-names';
import { REFERENCES, referenceOf } from './references';
import { followHistory, goAlong, hasReturned, lastStep } from './steps';

type PageFunction = (...args: unknown[]) => unknown;

/** The functions that the reader publishes. They are looked up at each call, because others replace them. */
interface ReaderFunctions {
  renderRead?: PageFunction;
  selectVerse?: PageFunction;
  loadFromHash?: PageFunction;
  navigate?: PageFunction;
}

const reader = window as unknown as ReaderFunctions;
const isReaderPage = location.pathname.startsWith('/read');
const isFramed = window.parent !== window;

let inSplitView =
  isFramed && new URL(document.referrer || '/', location.origin).pathname.startsWith('/split');

/** The last chapter reported or asked for, as "ACT.2": only another one is news to the split page. */
let lastChapter = isReaderPage ? shownChapter()?.key : undefined;
let awaitsFirstChapter = isReaderPage && lastChapter === undefined;
/** What was last selected or asked for, as "Acts 2:38-41". */
let lastPassage = isReaderPage ? shownPassage()?.ref : undefined;

function sendUp(message: { type: string; [field: string]: unknown }): void {
  if (isFramed) window.parent.postMessage(message, location.origin);
}

/** The chapter that the address names. The reader replaces its state at every load, the address is always right. */
function shownChapter() {
  const place = positionOf(location.hash);
  return place && chapterOf(place.bid, place.c);
}

function shownPassage(): VerseNames | undefined {
  const place = positionOf(location.hash);
  return place?.v ? namesOf(place) : undefined;
}

function chapterOf(bookCode: unknown, number: unknown) {
  const book = String(bookCode ?? '').toUpperCase();
  const chapter = Number.parseInt(String(number), 10);
  return book && chapter > 0 ? { key: `${book}.${chapter}`, book, chapter } : undefined;
}

function reportChapter(): void {
  const step = lastStep();
  const shown = inSplitView ? shownChapter() : undefined;
  if (!shown || shown.key === lastChapter) return;
  lastChapter = shown.key;
  if (awaitsFirstChapter) awaitsFirstChapter = false;
  else sendUp({ type: 'qv:chapter-open', book: shown.book, chapter: shown.chapter, step });
}

/** Tells what the user has selected. The other pane stays where it is; those who study with the user may follow. */
function reportPassage(): void {
  const passage = shownPassage();
  const isNews = passage && passage.ref !== lastPassage && !awaitsFirstChapter;
  lastPassage = passage?.ref ?? lastPassage;
  if (inSplitView && isNews) sendUp({ type: 'qv:verse-select', ...passage });
}

function openInOtherPane(event: MouseEvent): void {
  if (!(event.target instanceof Element)) return;
  // In a text that is being written, a mere press only puts the caret into a reference.
  const isWritten = event.target instanceof HTMLElement && event.target.isContentEditable;
  if (isWritten && !event.ctrlKey && !event.metaKey) return;
  const word = inSplitView && event.target.closest('a[href*="/strongs/?s="]')?.getAttribute('href');
  const [, id] = /\?s=([GH]\d+)$/.exec(word || '') ?? [];
  if (id && window.parent.QvSplit?.openWordBeside(window, id)) event.preventDefault();
  const element = event.target.closest<HTMLElement>(REFERENCES);
  const reference = inSplitView && element && referenceOf(element);
  if (!reference) return;
  // A link that no reader beside this pane takes is followed here, or the click would come to nothing.
  const isTaken = window.parent.QvSplit?.leadsReader(window) ?? true;
  if (isTaken && element instanceof HTMLAnchorElement) event.preventDefault();
  sendUp({ type: 'qv:verse-open', ...reference });
}

function receive({ data, origin, source }: MessageEvent<unknown>): void {
  if (!isRecord(data) || origin !== location.origin || source !== window.parent || !isFramed) return;
  if (data.type === 'qv:split-hello') inSplitView = true;
  if (!isReaderPage) return;
  if (data.type === 'qv:navigate-chapter') showChapter(data);
  if (data.type === 'qv:navigate-verse') showVerse(data);
}

function showChapter({ book, chapter, step, fromPeer }: Record<string, unknown>): void {
  const wanted = chapterOf(book, chapter);
  if (!wanted) return;
  const hash = `#b=${encodeURIComponent(wanted.book)}&c=${wanted.chapter}`;
  const before = shownChapter()?.key;
  if (!step) location.hash = hash;
  else if (!goAlong(step, hash)) return;
  expectChapter(shownChapter()?.key ?? wanted.key);
  // The reader beside this one goes along, as when the user turns the page.
  if (fromPeer && before !== wanted.key) {
    sendUp({
      type: 'qv:chapter-open',
      book: wanted.book,
      chapter: wanted.chapter,
      step: lastStep(),
      fromPeer,
    });
  }
  if (reader.loadFromHash) reader.loadFromHash();
  else reader.navigate?.(wanted.book, wanted.chapter, undefined, 1);
}

function showVerse({ canonical, ref }: Record<string, unknown>): void {
  // The key names the first verse only; a reference may be in words that nobody reads.
  const named = [ref, canonical].map((name) => byChapter(readPassages(String(name ?? ''))));
  const [passages, another] = named.find(({ length }) => length > 0) ?? [];
  const position = passages && positionAt(...passages);
  if (position) {
    expectChapter(`${position.bid}.${position.c}`);
    lastPassage = positionName(position);
  }
  // Of passages in several chapters the reader opens the first, and offers the others.
  if (position && !another) {
    location.hash = readerHash(position);
  } else if (ref) {
    location.hash = `#ref=${encodeURIComponent(String(ref))}`;
  } else {
    return;
  }
  reader.loadFromHash?.();
}

/** The split page asked for this chapter, so the render that follows is no news to it. */
function expectChapter(key: string): void {
  awaitsFirstChapter = false;
  lastChapter = key;
}

/**
 * The pane's side of the split view. Shown in one of its panes, a page sends clicks on verse references up to
 * the split page, which opens them in the other pane; the reader also reports the chapter it shows and goes
 * where the split page asks. Anywhere else this changes nothing.
 */
export function startPaneBus(): void {
  if (isFramed && !inSplitView) sendUp({ type: 'qv:split-ping' });
  document.addEventListener('click', openInOtherPane, { capture: true });
  window.addEventListener('message', receive);

  if (!isReaderPage) return;
  followHistory();
  if (hasReturned) {
    // The reader beside this one has yet to go along.
    lastChapter = undefined;
    reportChapter();
  }
  reportAfter('renderRead', reportChapter);
  reportAfter('selectVerse', reportPassage);
}

function reportAfter(name: 'renderRead' | 'selectVerse', report: () => void): void {
  const original = reader[name];
  if (!original) return;
  reader[name] = function callAndReport(this: unknown, ...args) {
    const result = original.apply(this, args);
    report();
    return result;
  };
}
