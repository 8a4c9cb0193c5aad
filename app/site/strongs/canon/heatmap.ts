/*
 * Draws a grid of buttons, one for each book, coloured by how often the book has the entry, and a
 * tooltip that tells the count. A press sets the page's book filter or, on the book already
 * chosen, clears it. The tooltip is a single element outside this view, found by its id and shared
 * by all cells, so whichever cell shows it must also hide it on leaving or losing focus.
 */
import { counted } from '../../lib/basics/wording';
import type { Book } from '../../lib/bible/books';
import { bookName } from '../../lib/bible/shown-name';
import { elementById, html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { arrowKeysAmong } from '../pieces';
import { setBookFilter } from '../results/scope-controls';
import { state } from '../state';
import { type BookCounts, CANON_SECTIONS, type CanonSection, countIn, heatLevel } from './sections';

const TOOLTIP_RIGHT = 12;
const TOOLTIP_ABOVE = 28;

const moveAmongBooks = arrowKeysAmong('.hm-cell');

/** How an entry spreads over the 66 books, whatever the scope. */
export function heatmapView(counts: BookCounts) {
  // Without any counts this is minus infinity, and every cell still comes out at level 0.
  const highest = Math.max(...counts.values());
  // Only this book's cell can be reached with Tab, so that the keyboard needn't pass through all
  // 66. Without a filter it is the first book counted.
  const tabStop = state.bookFilter ?? [...counts.keys()][0]?.id;

  function cellView(book: Book) {
    const { id, name } = book;
    const count = counts.get(book) ?? 0;
    const isFilter = state.bookFilter === id;
    const told = `${bookName(id)}: ${phrase(counted(count, 'occurrence'))}`;
    const onFocus = ({ target }: FocusEvent) => {
      const cell = target as HTMLElement;
      const { left, top } = cell.getBoundingClientRect();
      // Focus that the browser doesn't mark as visible, as after a mouse click, is passed over, so
      // the tooltip stays by the pointer. For the keyboard it goes by the cell's corner.
      if (cell.matches(':focus-visible')) showTooltip(told, left, top);
    };
    // The level is rounded up, so one occurrence is enough for colour: 3 where the highest is 40
    // gives 0.375, hence level 1.
    return html`<button type="button" class="hm-cell ${isFilter ? 'active-filter' : ''}"
      data-book=${id} data-count=${count} data-name=${name} data-level=${heatLevel(count, highest)}
      aria-label=${told} aria-pressed=${isFilter} tabindex=${id === tabStop ? 0 : -1}
      @click=${() => setBookFilter(isFilter ? '' : id)}
      @mousemove=${({ clientX, clientY }: MouseEvent) => showTooltip(told, clientX, clientY)}
      @mouseleave=${hideTooltip} @focus=${onFocus} @blur=${hideTooltip}>${id}</button>`;
  }

  const sectionView = ({ label, books }: CanonSection) =>
    html`<div class="hm-section"><span class="hub-eyebrow">${label}</span><div>${books.map(cellView)}</div></div>`;

  return html`<section class="heatmap">
    <header class="hub-head">
      <h3>Canon Distribution</h3>
      <small>Click a book to filter · ${countIn(counts).toLocaleString()} total occurrences</small>
    </header>
    <div id="heatmapGrid" role="toolbar" aria-label="Books" @keydown=${moveAmongBooks}>
      ${CANON_SECTIONS.map(sectionView)}
    </div>
  </section>`;
}

function showTooltip(text: string, x: number, y: number): void {
  const tooltip = elementById('hmTooltip');
  tooltip.textContent = text;
  // The tooltip must have its text and be visible before it is measured, as a hidden element has a
  // width of 0.
  tooltip.hidden = false;
  // Keeps the right edge in the window: at x 300 in a window of 400, a tooltip 150 wide starts at
  // 250 and not at 312.
  tooltip.style.left = `${Math.min(x + TOOLTIP_RIGHT, innerWidth - tooltip.offsetWidth)}px`;
  tooltip.style.top = `${y - TOOLTIP_ABOVE}px`;
}

function hideTooltip(): void {
  elementById('hmTooltip').hidden = true;
}
