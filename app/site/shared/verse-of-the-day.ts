import { readerLink } from '../lib/links/resource';
import { whenParsed } from '../lib/page/page';
import { verseOfDay } from '../verses/core/votd';
import { type VotdVerse, verses } from '../verses/core/votd-verses';
import { initVOTD } from '../verses/verse-of-the-day/card';

/** The home page's verse of the day: all the verses, and a card where the page has a place for it. */
export interface ZanVOTD365 {
  verses: VotdVerse[];
  pick(): VotdVerse | null;
  /** The reader's address for a verse. */
  readerUrl(verse: VotdVerse): string;
}

declare global {
  interface Window {
    ZanVOTD365?: ZanVOTD365;
  }
}

window.ZanVOTD365 = { verses, pick: () => verseOfDay(), readerUrl: ({ ref }) => readerLink(ref) };
whenParsed(initVOTD);
