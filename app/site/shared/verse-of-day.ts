import { readerLink } from '../lib/links/resource';
import { addStyle, html, render } from '../lib/page/page';
import { cleanText, verseOfDay } from '../verses/core/votd';
import type { VotdVerse } from '../verses/core/votd-verses';
import css from '../verses/verse-of-day/verse-of-day.css';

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
    /** The home page's own verse of the day, which comes first where a page has both. */
    ZanVOTD365?: { pick?(): VotdVerse | null };
  }
}

const todayVerse = () => window.ZanVOTD365?.pick?.() ?? verseOfDay();

const refUrl: ZanVOTD['refUrl'] = (verse) => readerLink(typeof verse === 'string' ? verse : verse.ref);

function showCard(element: Element): void {
  const verse = todayVerse();
  if (!verse) return;
  addStyle('zan-votd-style', css);
  const card = document.createElement('div');
  card.className = 'zan-votd-card';
  render(
    html`<div class="zan-votd-label">✦ Verse of the Day</div>
      <p class="zan-votd-text">"${cleanText(verse.text)}"</p>
      <a class="zan-votd-ref" href=${refUrl(verse)}>${verse.ref} (KJV) →</a>`,
    card,
  );
  element.replaceChildren(card);
}

window.ZanVOTD = {
  today: () => todayVerse()?.ref ?? null,
  todayVerse,
  refUrl,
  render: showCard,
};
