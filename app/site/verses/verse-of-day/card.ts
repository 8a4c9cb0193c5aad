/*
 * Builds a card with a cleaned verse and a link to the reader, and puts it into an element that
 * the caller chooses.
 */
import { readerLink } from '../../lib/links/resource';
import { addStyle, html, render } from '../../lib/page/page';
import { cleanText } from '../core/clean-text';
import type { VotdVerse } from '../core/votd-verses';
import css from './verse-of-day.css';

/** Shows a verse's card in place of what the element holds. */
export function showCard(element: Element, verse: VotdVerse): void {
  addStyle('zan-votd-style', css);
  const card = document.createElement('div');
  card.className = 'zan-votd-card hub-card';
  render(
    html`<div class="zan-votd-label hub-eyebrow hub-accent">✦ Verse of the Day</div>
      <p class="zan-votd-text">"<span data-passage=${verse.ref}>${cleanText(verse.text)}</span>"</p>
      <a class="zan-votd-ref" href=${readerLink(verse.ref)}>${verse.ref} (KJV) →</a>`,
    card,
  );
  // The card is filled before it goes in, so the old content stays until the new one is complete.
  element.replaceChildren(card);
}
