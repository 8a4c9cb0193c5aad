import { readerLink } from '../lib/links/resource';
import { verseOfDay } from '../verses/core/votd';
import type { VotdVerse } from '../verses/core/votd-verses';
import { showCard } from '../verses/verse-of-day/card';

/** One verse a day, with a way into the reader. */
export interface ZanVOTD {
  /** The reference of the day's verse. */
  today(): string | null;
  todayVerse(): VotdVerse | null;
  /** The reader's address for a verse or for a reference. */
  refUrl(verse: VotdVerse | string): string;
  /** Replaces what the element holds with a card of the day's verse. */
  render(element: Element): void;
}

declare global {
  interface Window {
    ZanVOTD?: ZanVOTD;
  }
}

/** The home page's own verse of the day comes first where a page has both. */
const todayVerse = () => window.ZanVOTD365?.pick() ?? verseOfDay();

const refUrl: ZanVOTD['refUrl'] = (verse) => readerLink(typeof verse === 'string' ? verse : verse.ref);

window.ZanVOTD = {
  today: () => todayVerse()?.ref ?? null,
  todayVerse,
  refUrl,
  render(element) {
    const verse = todayVerse();
    if (verse) showCard(element, verse);
  },
};
