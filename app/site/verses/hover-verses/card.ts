/*
 * Draws a card from one Preview: the reference as written, a link to read it, a bookmark if the
 * library is on the page, and below them numbered verses or a notice. The link and the bookmark
 * take the reference through inFull, so they can differ from the words in the heading.
 */
import type { Reference } from '../../lib/bible/references';
import { type NumberedVerse, numberedVerses, type VerseRow } from '../../lib/bible/verse-text';
import { linkOf } from '../../lib/links/resource';
import { html, nothing, render } from '../../lib/page/page';
import { inFull } from './references';

export interface Preview {
  /** The reference as it is written on the page. */
  text: string;
  ref: Reference;
  /** A notice stands in for verses that aren't there. */
  verses: VerseRow[] | string;
}

export function fillCard(card: HTMLElement, { text, ref, verses }: Preview): void {
  const address = linkOf({ type: 'verse', ref: inFull(ref) });
  const isNotice = typeof verses === 'string';
  render(
    html`<div class="vh-ref">
        <span>${text}</span>
        <span class="vh-actions">
          <a href=${address} target="_blank" rel="noopener" title="Open in Study Bible">read</a>
          ${window.ZanLibrary ? bookmarkLink(ref) : nothing}
        </span>
      </div>
      <div class="vh-txt ${isNotice ? 'vh-loader' : ''}">${isNotice ? verses : numberedVerses({ book: ref.book.name, rows: verses }).map(verseView)}</div>`,
    card,
  );
}

/**
 * The link's # would move the page, so its default is stopped, and the click goes no further up.
 * The library is looked up again at the click, not kept from when the card was drawn.
 */
function bookmarkLink(ref: Reference) {
  const bookmark = (event: Event) => {
    event.preventDefault();
    event.stopPropagation();
    window.ZanLibrary?.toggleBookmark(inFull(ref));
  };
  return html`<a href="#" class="vh-bm" data-lib-bm title="Bookmark verse" @click=${bookmark}>❋</a>`;
}

function verseView({ ref, number, text }: NumberedVerse) {
  // The space at the end parts this verse from the number of the next.
  return html`<sup>${number}</sup><span data-passage=${ref}>${text}</span> `;
}
