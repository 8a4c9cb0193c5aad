/*
 * Draws the search field, the kinds, the sorting, the view buttons and the inbox button. Each
 * control hands its change to the shelf's choose and keeps nothing itself; the returned function
 * then draws the toolbar anew from the shelf's state. What is marked as chosen comes from
 * narrowedTo, so during a search neither the kind nor the collection shows as active, though both
 * choices are kept.
 */
import { debounced } from '../lib/basics/timing';
import { elementById, html, nothing, render } from '../lib/page/page';
import { type Choice, choiceButtons } from '../lib/ui/choices';
import { type Drawing, icon } from '../lib/ui/icon';
import * as icons from '../lib/ui/icons';
import { oneTabStop } from '../lib/ui/tab-stop';
import { dotView } from './collections/colors';
import type { Inbox } from './sharing/inbox';
import type { Chip } from './shelf/kinds';
import { type Choices, hasCollections, isSignedIn, narrowedTo, type Shelf } from './shelf/shelf';

const SEARCH_PAUSE_MS = 250;

interface ToolbarParts {
  chips(): Chip[];
  inbox: Inbox;
  toggleSidebar(): void;
}

/** Makes the page's toolbar, and returns what draws it. */
export function createToolbar({ data, state, choose }: Shelf, { chips, inbox, toggleSidebar }: ToolbarParts) {
  // The field is handed on, not its text: the value is read when the delayed call runs, and so is
  // what stands there by then.
  const searchSoon = debounced(SEARCH_PAUSE_MS, (field: HTMLInputElement) => choose({ query: field.value }));
  const onInput = ({ target }: Event) => searchSoon(target as HTMLInputElement);

  const onSort = ({ target }: Event) =>
    choose({ sort: (target as HTMLSelectElement).value as Choices['sort'] });

  const viewButton = (view: Choices['view'], id: string, label: string, drawing: Drawing) =>
    html`<button type="button" class="hub-icon-btn" id=${id} title=${label} aria-label=${label}
      aria-pressed=${view === state.view} @click=${() => choose({ view })}>${icon(drawing)}</button>`;

  /** The chosen collection's dot. Where the sidebar is shut, nothing else tells that a collection narrows the list. */
  function chosenView() {
    // During a search narrowedTo gives an empty collection id, so the dot goes until the search is
    // over. A collection that has been deleted has no dot either.
    const chosen = data.getCollections().find(({ id }) => id === narrowedTo(state).collId);
    return chosen ? dotView(chosen.color) : nothing;
  }

  // A chip is pressed if its kind is among those parted by commas: 'note,verse_note' presses two.
  // An empty choice splits into one empty text, which matches the chip 'All'.
  const view = () => html`<div class="hub-actions">
      <input type="search" id="mlSearch" placeholder="Search your library…" aria-label="Search your library"
        autocomplete="off" value=${state.query} @input=${onInput}>
      <button type="button" class="hub-mobile-menu" id="mlSidebarOpen" ?hidden=${!hasCollections()}
        @click=${toggleSidebar}>${chosenView()}Collections</button>
    </div>
    <div class="ml-toolbar-row">
      <div class="hub-chips hub-sideways" id="mlKindFilters" role="group" aria-label="Kinds">${choiceButtons(
        chips().map(({ kind, label }): Choice<string> => [kind, label]),
        (kind) => narrowedTo(state).kind.split(',').includes(kind),
        (kind) => choose({ kind }),
      )}</div>
      <div class="hub-actions">
        <select id="mlSort" aria-label="Sort" autocomplete="off" @change=${onSort}>
          <option value="newest">Newest</option>
          <option value="oldest">Oldest</option>
          <option value="az">A → Z</option>
        </select>
        ${viewButton('grid', 'mlViewGrid', 'Grid view', icons.grid)}
        ${viewButton('list', 'mlViewList', 'List view', icons.list)}
        <button type="button" id="mlInboxBtn" ?hidden=${!isSignedIn()} @click=${inbox.open}>Inbox
          <span class="hub-count corner" id="mlInboxBadge" ?hidden=${inbox.waiting() === 0}>${badgeText(inbox.waiting())}</span>
        </button>
      </div>
    </div>`;

  const toolbar = elementById('mlToolbar');
  oneTabStop(toolbar, '#mlKindFilters .hub-chip');
  // Starts as no kind, so a page opened with one in its address scrolls to that chip at the first
  // drawing.
  let shownKind = '';
  return () => {
    // Has to come before the query below, which finds the chip by the aria-pressed that this sets.
    render(view(), toolbar);
    // Whoever comes by a link to one kind sees which it is, also in a narrow window.
    const { kind } = narrowedTo(state);
    // Only a change scrolls. Otherwise each drawing would pull the row back from where the user
    // has moved it. With several kinds pressed, the first chip is brought into view.
    if (kind !== shownKind)
      toolbar
        .querySelector('#mlKindFilters [aria-pressed="true"]')
        ?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    shownKind = kind;
  };
}

/**
 * 9 stays 9, and 10 becomes '9+'. For 0 the badge is hidden where this is used.
 */
const badgeText = (count: number) => (count > 9 ? '9+' : count);
