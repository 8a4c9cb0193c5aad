/*
 * Turns reading figures into markup: a tile for each book in `BOOK_ORDER`, and bars for the books
 * read most. Both views hold no state and change nothing on the page; they return templates, which
 * the caller renders again with new figures.
 */
import { percentOf } from '../lib/basics/values';
import { html, nothing } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { noneYet } from '../lib/ui/none-yet';
import { BOOK_CHAPTERS, BOOK_ORDER, nameOf } from './books';

/** The chapters read, by the book's code. */
export type Coverage = Record<string, Record<number, true>>;

export interface TopBook {
  bid: string;
  count: number;
}

/** A book with more chapters shows only its bar, without a square for each. */
const MOST_SQUARES = 50;
const SQUARES_A_ROW = 15;

function squares(total: number, read: Record<number, true>) {
  const chapters = Array.from({ length: total }, (_, index) => index + 1);
  const label = phrase`Chapters read: ${chapters.filter((chapter) => read[chapter]).join(', ') || phrase('none')}`;
  // Genesis with 50 chapters takes ceil(50 / 15) = 4 rows, the last with 5 squares.
  const shape = `--columns: ${SQUARES_A_ROW}; --rows: ${Math.ceil(total / SQUARES_A_ROW)}`;
  return html`<div class="pg-chapters" role="img" aria-label=${label} style=${shape}>${chapters.map(
    (chapter) => html`<span class=${read[chapter] ? 'is-read' : nothing} title="Ch. ${chapter}"></span>`,
  )}</div>`;
}

/**
 * A book of which nothing is read has no entry in the coverage, so `read` falls back to an empty
 * record and the tile shows 0%.
 */
function tile(bid: string, read: Record<number, true> = {}) {
  const total = BOOK_CHAPTERS[bid] ?? 1;
  const pct = percentOf(Object.keys(read).length, total);
  return html`<div class="pg-book hub-card" data-book=${bid}>
    <p><span>${nameOf(bid)}</span> <small>${pct}%</small></p>
    <progress max="100" value=${pct} aria-label=${nameOf(bid)}></progress>
    ${total <= MOST_SQUARES ? squares(total, read) : nothing}
  </div>`;
}

export function coverageView(coverage: Coverage) {
  return BOOK_ORDER.map((bid) => tile(bid, coverage[bid]));
}

export function topBooksView(topBooks: TopBook[]) {
  if (topBooks.length === 0) {
    return noneYet('No chapters read yet.', { actions: html`<a href="/read/">Start reading →</a>` });
  }
  // The first entry is the measure for the bars, so the list must come with the highest count
  // first: counts of 8 and 2 give bars of 100 and 25.
  const most = topBooks[0]?.count || 1;
  return html`<ol class="hub-bars">
    ${topBooks.map(
      ({ bid, count }) => html`<li>
        <span>${nameOf(bid)}</span>
        <progress max="100" value=${percentOf(count, most)} aria-hidden="true"></progress>
        <b>${count}</b>
      </li>`,
    )}
  </ol>`;
}
