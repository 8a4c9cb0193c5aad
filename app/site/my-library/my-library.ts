/*
 * Wires up the library page: one shared state object, the parts that draw from it, and the
 * handlers that change it. Filter and search choices go through `choose`, selections through
 * `select`, and both update the state before redrawing. A data or account change enters at
 * `renderAll`, which leads on to `renderChosen` and then `renderSelection`, so each step redraws
 * what depends on the one before. Bulk actions run through a wrapper that may first wait for items
 * still loading.
 */
import { noteInAddress } from '../lib/links/parameters';
import { elementById, render, whenParsed } from '../lib/page/page';
import { allPrepared } from '../lib/ui/prepared';
import { closeRails, railOf, toggleRail } from '../lib/ui/rails';
import { createMeaning } from '../topics/core/own-work';
import { openAddCollDialog } from './collections/add-dialog';
import { createSidebar } from './collections/sidebar';
import type { MyLibraryData } from './data/types';
import { createInbox, type Inbox } from './sharing/inbox';
import { createSharePanel } from './sharing/share-panel';
import { actionBarView } from './shelf/action-bar';
import { createGrid } from './shelf/grid';
import { kindChips } from './shelf/kinds';
import { chosenItems } from './shelf/listing';
import { removeSelected } from './shelf/remove';
import { collectionIn, isSignedIn, narrowedTo, newState, type Shelf, type ShelfState } from './shelf/shelf';
import { createToolbar } from './toolbar';

function initApp(data: MyLibraryData): void {
  const state = newState();
  let hasSelectedAll = false;
  const shelf: Shelf = {
    data,
    state,
    choose(choices) {
      hasSelectedAll = false;
      Object.assign(state, choices);
      // Runs after the assign, so a query passed along with a kind or collection is dropped too: a
      // new filter starts with an empty search.
      if ('kind' in choices || 'collId' in choices) {
        state.query = '';
        (elementById('mlSearch') as HTMLInputElement).value = '';
      }
      noteInAddress({ kind: narrowedTo(state).kind, q: state.query, coll: state.collId });
      grid.rewind();
      renderChosen();
    },
    select(ids) {
      hasSelectedAll = ids === 'all';
      // This is a snapshot of the ids listed now; the flag is what lets `renderAll` extend it when
      // more items arrive.
      state.selected = new Set(hasSelectedAll ? idsOf(state) : ids);
      renderSelection();
    },
    selectedItems: () => state.allItems.filter(({ id }) => state.selected.has(id)),
  };
  const meaningOf = createMeaning('#mlSearch', () => renderAll());
  const grid = createGrid(shelf);
  const sidebar = createSidebar(shelf);
  const sharePanel = createSharePanel(shelf);
  // `renderToolbar` is a const set just below, so it is wrapped in a function; naming it directly
  // here would throw.
  const inbox = createInbox({ onCount: () => renderToolbar(), onImport: renderAll });
  const renderToolbar = createToolbar(shelf, {
    chips: () => kindChips(data.sources()),
    inbox,
    toggleSidebar: () => toggleRail('left'),
  });
  /** Whoever has selected all means also what is still on its way. They may have let go of it by then. */
  const withSelected = (run: () => unknown, isAnyComing?: () => boolean) => async () => {
    // With three cards picked by hand and nothing coming, this is true at once. After select all,
    // it waits, and a false answer cancels the action.
    const isPrepared = !(hasSelectedAll || isAnyComing?.()) || (await allPrepared({ thenOpens: true }));
    if (isPrepared && state.selected.size > 0) await run();
  };
  const actions = {
    share: withSelected(sharePanel.open),
    addToCollection: withSelected(() => openAddCollDialog(shelf), data.areCollectionsComing),
    remove: withSelected(() => removeSelected(shelf)),
  };

  function renderAll(): void {
    state.collId = collectionIn(data);
    sidebar.recount();
    renderChosen();
    // Must follow `renderChosen`, which refreshes `allItems`: if 40 were selected and the list
    // grows to 50, all 50 are selected now.
    if (hasSelectedAll) shelf.select('all');
  }

  function renderChosen(): void {
    // Comes first, because the hint and the selected items are worked out from this list.
    state.allItems = chosenItems(data, state, meaningOf);
    renderHint();
    sidebar.render();
    renderToolbar();
    renderSelection();
  }

  function renderHint(): void {
    const { allItems, query } = state;
    const hint = data.hintFor(allItems, query, meaningOf);
    Object.assign(elementById('mlHint'), { hidden: !hint, textContent: hint ?? '' });
  }

  function renderSelection(): void {
    grid.render();
    const bar = elementById('mlActionBar');
    // Read before the bar is hidden, since a hidden element can't keep the focus.
    const hadFocus = bar.contains(document.activeElement);
    bar.hidden = state.selected.size === 0;
    // Whoever has gone by the Tab key stands among the cards again.
    if (hadFocus && bar.hidden) document.querySelector<HTMLElement>('.ml-card[tabindex="0"]')?.focus();
    render(actionBarView(shelf, actions), bar);
  }

  data.onChange(renderAll);
  elementById('mlSidebarClose').addEventListener('click', closeRails);
  // On the document, the key is heard after dialogs and menus have taken theirs, and before it closes the sidebar.
  document.addEventListener('keydown', ({ key }) => {
    if (key === 'Escape' && !railOf('left')?.classList.contains('open')) shelf.select([]);
  });

  followAccount(renderAll, inbox);
  void grid.waitFor(data.whole());
}

const idsOf = ({ allItems }: ShelfState) => allItems.map(({ id }) => id);

/** Draws the page again for whoever signs in or out, and counts what waits in the inbox. */
function followAccount(renderAll: () => void, inbox: Inbox): void {
  const account = window.CloudAccount;
  // A notification of something shared leads here, also from this page, and however often.
  const openIfAsked = () => {
    if (location.hash !== '#inbox') return;
    // Replacing the entry fires no hashchange, and with the hash gone the same link can trigger
    // one again.
    history.replaceState(history.state, '', location.pathname + location.search);
    inbox.open();
  };
  void (account?.ready ?? Promise.resolve()).then(openIfAsked);
  window.addEventListener('hashchange', openIfAsked);
  if (!account) return;
  const wasSignedIn = isSignedIn();
  function updateAuthUI(): void {
    renderAll();
    inbox.loadBadge();
  }
  account.onAuthChange(updateAuthUI);
  // Someone signed out both before and after gets no second drawing; a change either way, or
  // staying signed in, does.
  void account.ready.then(() => (isSignedIn() || wasSignedIn) && updateAuthUI());
}

whenParsed(() => window.MyLibraryData && initApp(window.MyLibraryData));
