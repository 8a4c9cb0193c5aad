/*
 * Fills the home page's place with the day's verse and handles its share and copy buttons. The
 * card is drawn by one function, which runs again whenever the copy label has to change; the label
 * follows from whether a timer is pending. Both buttons build their text in the same way, so a
 * copied and a shared verse read alike.
 */
import { copyPassage } from '../../lib/export/clipboard';
import { readerLink } from '../../lib/links/resource';
import { addStyle, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { cleanText } from '../core/clean-text';
import { verseOfDay } from '../core/votd';
import type { VotdVerse } from '../core/votd-verses';
import css from './verse-of-the-day.css';

const COPIED_MS = 1400;

/**
 * Pending while the label says "Copied", undefined otherwise. It serves as the label's state as
 * well as the timer's handle.
 */
let copied: ReturnType<typeof setTimeout> | undefined;

/** Shows the day's verse where the page has a place for it. */
export function initVOTD(): void {
  const place = document.querySelector<HTMLElement>('.home-hero-verse');
  const verse = verseOfDay();
  if (!place || !verse) return;
  addStyle('votd-home-style', css);
  // Emptied once, before the first rendering. Later ones go into the same place without this step.
  place.replaceChildren();
  showCard(place, verse);
}

function showCard(place: HTMLElement, verse: VotdVerse): void {
  const today = new Date().toLocaleDateString([], { weekday: 'long', month: 'long', day: 'numeric' });
  render(
    html`<p class="votd-eyebrow hub-hint">Verse of the Day · ${today}</p>
      <p class="home-hero-verse-text">"<span data-passage=${verse.ref}>${cleanText(verse.text)}</span>"</p>
      <p class="home-hero-verse-ref">${verse.ref} <span class="votd-kjv">KJV</span></p>
      <div class="votd-actions hub-actions">
        <a class="votd-btn votd-btn-primary hub-btn-primary" href=${readerLink(verse.ref)}>
          Read in context <span class="votd-arrow">→</span>
        </a>
        <button
          type="button"
          id="votdShare"
          class="votd-btn votd-btn-secondary"
          aria-label="Share verse"
          @click=${() => share(verse)}
        >${icon(icons.share)} Share</button>
        <button
          type="button"
          id="votdCopy"
          class="votd-btn votd-btn-secondary"
          aria-label="Copy verse"
          @click=${() => copy(place, verse)}
        >${icon(icons.copy)} <span class="votd-copy-label">${phrase(copied ? 'Copied' : 'Copy')}</span></button>
      </div>`,
    place,
  );
}

function shareText({ ref, text }: VotdVerse): string {
  return `"${cleanText(text)}" — ${phrase(ref)} (KJV)`;
}

async function copy(place: HTMLElement, verse: VotdVerse): Promise<void> {
  // After a failed copy the label stays as it is.
  if (!(await copyPassage({ ref: verse.ref, text: cleanText(verse.text) }, shareText(verse), ''))) return;
  // A second press starts the time afresh: with presses at 0 and 1000 ms, the label goes back at
  // 2400 ms, not at 1400.
  clearTimeout(copied);
  copied = setTimeout(() => {
    // This must come before the card is drawn, or the label would stay "Copied".
    copied = undefined;
    showCard(place, verse);
  }, COPIED_MS);
  showCard(place, verse);
}

function share(verse: VotdVerse): void {
  const text = shareText(verse);
  const url = WEBSITE_URL + readerLink(verse.ref);
  if (navigator.share !== undefined) {
    // Whoever closes the sheet without sharing needs no message.
    navigator.share({ title: phrase`Verse of the Day — ${verse.ref}`, text, url }).catch(() => {});
  } else {
    // The link is encoded a second time within the text: its "%20" becomes "%2520", and decoding
    // the parameter once gives the working link back.
    const post = `https://twitter.com/intent/tweet?text=${encodeURIComponent(`${text} ${url}`)}`;
    window.open(post, '_blank', 'noopener,noreferrer,width=550,height=420');
  }
}
