import { after } from '../../lib/basics/timing';
import { railsAreDrawers, scrollToMiddle } from '../../lib/page/page';
import type { Passage } from './places';

const POLL_MS = 80;
const POLLS = 75;

/** The verses of a chapter on the page; none while the reader shows something else. */
export function versesOnDisplay({ book, c }: Passage): HTMLElement[] {
  const verses = [...document.querySelectorAll<HTMLElement>('#verses .verse')];
  const chapter = `${window.bookName?.(book.id)} ${c}:`;
  return verses[0]?.ariaLabel?.startsWith(chapter) ? verses : [];
}

/** Takes the reader to the chapter and waits for its text, though not for ever: it may not be had. */
export async function ensureReaderOnChapter(passage: Passage, signal: AbortSignal): Promise<void> {
  if (versesOnDisplay(passage).length > 0) return;
  moveReader(passage);
  for (let poll = 0; poll < POLLS && !signal.aborted; poll++) {
    await after(POLL_MS);
    if (versesOnDisplay(passage).length > 0) return;
  }
}

function moveReader({ book, c }: Passage): void {
  const { state } = window;
  if (state?.bid === book.id && state.c === c) {
    // An article covers the chapter, or its text could not be had: it is opened again.
    window.loadFromHash?.();
  } else {
    // Where the side rails are drawers, a selected verse opens one over the text that is being read.
    location.hash = `#b=${book.id}&c=${c}${railsAreDrawers() ? '' : '&v=1'}`;
  }
}

/** The verse that is being read. */
let marked: Passage | undefined;
/** Renews the mark when the reader, which knows nothing of it, draws its chapter anew. */
const redraws = new MutationObserver(mark);

/** Marks the verse that is being read, and brings it to the middle of the view. */
export function highlightVerse(passage: Passage): void {
  marked = passage;
  const pane = document.getElementById('readPane');
  if (pane) redraws.observe(pane, { childList: true });
  const verse = mark();
  if (verse) scrollToMiddle(verse);
}

export function clearHighlight(): void {
  marked = undefined;
  redraws.disconnect();
  mark();
}

/** Marks the verse that is being read. Returns it when it has just got the mark. */
function mark(): HTMLElement | undefined {
  const verse = marked && versesOnDisplay(marked).find(({ dataset }) => Number(dataset.v) === marked?.v);
  if (verse?.classList.contains('ab-now')) return undefined;
  document.querySelector('.verse.ab-now')?.classList.remove('ab-now');
  verse?.classList.add('ab-now');
  return verse;
}
