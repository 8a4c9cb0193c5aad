/*
 * Offers the day's verse in the chapter that a browsing session shows first. Each call lets a
 * one-time check fill the module's banner, then returns markup only if the chapter on screen is
 * the one it was made for. Dismissing clears the banner, so later calls return nothing.
 */
import { readBookPassage } from '../../lib/bible/references';
import { html, nothing } from '../../lib/page/page';
import { readSession, writeSession } from '../../lib/store/storage';
import { type Position, positionAt } from '../core/address';
import { goTo, reader } from '../page-names';
import { focusText } from './text-focus';

const SEEN_KEY = 'qv_votd_seen_v1';

/** The banner belongs to the chapter that was shown first, and stays there until it is dismissed. */
let banner: { chapter: string; place: Position; ref: string; text: string } | undefined;

/** Greets with the day's verse, once in a browsing session. */
export function verseOfDayBanner() {
  const chapter = `${reader.state.bid}.${reader.state.c}`;
  if (isFirstChapter()) {
    const verse = window.ZanVOTD?.todayVerse();
    const passage = verse && readBookPassage(verse.ref);
    // The session already counts as greeted here, so a missing verse or unreadable reference
    // leaves it without a banner.
    if (passage) banner = { chapter, place: positionAt(passage), ref: verse.ref, text: verse.text };
  }
  if (banner?.chapter !== chapter) return nothing;
  const { place, ref, text } = banner;
  const dismiss = (event: Event) => {
    banner = undefined;
    (event.currentTarget as Element).parentElement?.remove();
    focusText();
  };
  return html`<aside class="votd-banner">
    <a class="vb-ref" role="button" tabindex="0" @click=${() => goTo(place)}>${ref}</a>
    <span class="vb-txt">${text}</span>
    <button type="button" aria-label="Dismiss" @click=${dismiss}>✕</button>
  </aside>`;
}

function isFirstChapter(): boolean {
  // While the verse's provider is absent nothing is written, so a later call can still greet.
  if (!window.ZanVOTD || readSession(SEEN_KEY)) return false;
  writeSession(SEEN_KEY, 1);
  return true;
}
