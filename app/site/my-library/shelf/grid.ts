/*
 * Draws the library's cards, or a loading or empty message in their place, into one element. The
 * items, choices and selection are read from the shelf's state at each drawing; only the loading
 * flag and the id last toggled are kept here. Presses and ticks go back through the shelf's
 * select, and the growing list gets the drawing function so that it can ask for more cards.
 * Rewinding doesn't draw, so a drawing has to follow it.
 */
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { monthDayAndYear } from '../../lib/basics/dates';
import { asTime, toggled } from '../../lib/basics/values';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { growingList } from '../../lib/ui/growing-list';
import { emptyState, loadingState } from '../../lib/ui/states';
import { oneTabStopInRows } from '../../lib/ui/tab-stop';
import { typedView } from '../../lib/writing/turning';
import { notesElsewhere } from '../../notebook/core/views/labels';
import type { UnifiedItem } from '../data/types';
import { badgeView, pluralOf } from './kinds';
import type { Choices, Shelf } from './shelf';

const CARDS_AT_ONCE = 36;

/** Two tools may use one id. */
const keyOf = ({ source, id }: UnifiedItem) => `${source}/${id}`;

export function createGrid(shelf: Shelf) {
  const [content, grid] = [elementById('mlContent'), elementById('mlGrid')];
  const growing = growingList(CARDS_AT_ONCE, content, draw);
  oneTabStopInRows(grid, { rows: '.ml-card', main: '.ml-card', more: '.ml-card-check input' });
  let isLoading = false;
  // Where a stretch chosen with Shift begins. It is set by deselecting too, so toggle has to check
  // that this item is still selected.
  let lastToggled = '';

  /** Selects an item, or no longer; or with Shift also all between the last one and this. */
  function toggle(id: string, withShift: boolean): void {
    const { allItems, selected } = shelf.state;
    const ids = allItems.map((item) => item.id);
    // An id that isn't listed gives -1, which sorts to the front, so a from of 0 or more means
    // that both were found. The comparison has to be numeric: as texts, 10 would come before 2.
    const [from = -1, to = -1] = [ids.indexOf(lastToggled), ids.indexOf(id)].sort((a, b) => a - b);
    // If the last item has been deselected or has left the list, Shift does no more than a plain
    // toggle.
    const isStretch = withShift && selected.has(lastToggled) && from >= 0;
    // A stretch only adds, and includes both ends: from index 5 back to 2, the slice is (2, 6),
    // which is four items. Those already selected stay so.
    shelf.select(isStretch ? [...selected, ...ids.slice(from, to + 1)] : toggled(selected, id));
    lastToggled = id;
  }

  function draw(): void {
    const { allItems, view, sort } = shelf.state;
    // The newest are there first. In any other order, what arrives would push the cards away under the mouse.
    const hasCards = allItems.length > 0 && !(isLoading && sort !== 'newest');
    grid.className = hasCards ? `hub-cards ml-${view}` : '';
    // Null takes the attribute away, so a loading or empty message isn't announced as a list.
    grid.role = hasCards ? 'list' : null;
    const shown = hasCards ? growing.begin(allItems) : [];
    // Both views are functions, so that only the one to be shown is built.
    const cards = () => repeat(shown, keyOf, (item) => cardView(item, shelf, toggle));
    const noCards = () => (isLoading ? loadingState('Loading your library…') : emptyView(shelf.state));
    render(hasCards ? cards() : noCards(), grid);
    growing.followEnd(hasCards ? grid : undefined);
    // Marked verses have theirs when somebody has asked for them.
    requestIdleCallback(() =>
      shown.find(({ source, preview }) => source === 'library' && !preview)?.words?.(),
    );
  }

  return {
    render: draw,
    /** Begins at the top again, with the next drawing. */
    rewind(): void {
      growing.rewind();
      content.scrollTop = 0;
    },
    // Draws at once to show that something is loading, and again when it is there. Sorted by
    // newest, cards that are already listed stay visible meanwhile; in the other orders the
    // loading message replaces them until the end.
    async waitFor(loaded: Promise<unknown>): Promise<void> {
      isLoading = true;
      draw();
      await loaded;
      isLoading = false;
      draw();
    },
  };
}

function cardView(item: UnifiedItem, shelf: Shelf, toggle: (id: string, withShift: boolean) => void) {
  const { id, kind, title, tags } = item;
  const isSelected = shelf.state.selected.has(id);
  const time = asTime(item.at);

  function press({ shiftKey }: MouseEvent | KeyboardEvent): void {
    const address = shelf.data.addressOf(item, 'library');
    // While anything is selected, a press selects or deselects instead of leaving the page. The
    // size is read at the press, not at the drawing, and also counts selected ids that aren't
    // listed. With nothing selected, an item without an address does nothing.
    if (shelf.state.selected.size > 0) toggle(id, shiftKey);
    else if (address) location.assign(address);
  }
  function onKey(event: KeyboardEvent): void {
    // Keys pressed in the checkbox bubble up to the card. They are left alone here, so that Space
    // still ticks the box.
    if (event.target !== event.currentTarget || (event.key !== 'Enter' && event.key !== ' ')) return;
    // Space would otherwise scroll the page.
    event.preventDefault();
    press(event);
  }

  return html`<div class="hub-card ml-card ${isSelected ? 'selected' : ''}" role="listitem" tabindex="0" data-id=${id}
    data-kind=${kind} @click=${press} @keydown=${onKey}>
    <label class="ml-card-check" @click=${(event: Event) => event.stopPropagation()}>
      <input type="checkbox" aria-label="Select ${title}" .checked=${live(isSelected)}
        @click=${({ shiftKey }: MouseEvent) => toggle(id, shiftKey)}>
    </label>
    ${badgeView(kind, item.raw)}
    <div class="hub-title hub-excerpt">${typedView(title)}</div>
    <p class="ml-card-preview hub-excerpt">${typedView(shelf.data.previewOf(item, shelf.state.query))}</p>
    <footer class="hub-chips">
      ${time ? html`<time>${monthDayAndYear(time)}</time>` : nothing}
      ${tags.map((tag) => html`<span class="hub-chip">${tag}</span>`)}
    </footer>
  </div>`;
}

/**
 * The order matters: a search disregards kind and collection, so its message comes first. With
 * both a kind and a collection chosen, the message names the kind.
 */
function emptyView({ query, kind, collId }: Choices) {
  const mark = '📚';
  if (query) return emptyState(phrase`No results for ‘${query}’`, { mark });
  // Compares the whole choice, so 'note,verse_note' gets no actions. Its message names both kinds,
  // joined by 'or'.
  const actions = kind === 'note' && notesElsewhere;
  if (kind)
    return emptyState(phrase`No ${kind.split(',').map(pluralOf).join(' or ')} saved yet`, { mark, actions });
  if (collId) return emptyState('This collection is empty', { mark });
  return emptyState(
    html`Save a sermon in <a href="/builder/">Builder</a>, take notes in <a href="/notebook/">Notebook</a>, or
      highlight a verse in the <a href="/read/">Reader</a>`,
    { mark, title: 'Your library is empty' },
  );
}
