import { fetchVerses } from '../lib/bible/verse-loader';
import type { VerseRow } from '../lib/bible/verse-text';
import { openingPosition } from './core/last-place';

declare global {
  interface Window {
    /** The book that the page opens with; without rows when it can't be had. */
    firstBook?: { bid: string; rows: Promise<VerseRow[] | undefined> };
  }
}

// This runs in the head, so that the book is there when the page's script is, and the text waits for no other module.
const { bid } = openingPosition();
window.firstBook = { bid, rows: fetchVerses('/strongs/', bid).catch(() => undefined) };
