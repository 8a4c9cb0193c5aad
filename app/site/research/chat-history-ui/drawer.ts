/*
 * Builds the library's drawer and keeps three things in step: what the library holds, how the user
 * views it, and the rows that are drawn. A full refresh goes from renderAll through renderList to
 * draw; a change of the view enters at change, and goes through renderList only if it makes
 * another list. Each draw plans the next in idle time, until all rows are there and the library's
 * size is known. The view is replaced by a new object at each change, never altered in place.
 */
import { waitAtMost } from '../../lib/basics/timing';
import { addStyle, render } from '../../lib/page/page';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { redraw } from '../../lib/ui/overlays/layers';
import { createMenu, menuRows } from '../../lib/ui/overlays/menu';
import type { ChatHistoryUI } from '../../shared/chat-history-ui';
import css from './chat-history-ui.css';
import { drawerView, TITLE } from './drawer-view';
import { filtersOf, listed, UNFILED } from './listing';
import { narrowWindow } from './rail-view';
import { type Contents, type Drawer, firstViewState, type ViewState } from './state';

/** The rows drawn at once: enough to fill a window. The others follow by as many at a time, between the user's keys. */
const ROWS_AT_ONCE = 12;
const LONGEST_PAUSE_MS = 100;
const OPEN_CLASS = 'exp-lib-open';
/** The changes of the view that make another list, which is shown from its top. */
const NARROWINGS = ['query', 'tab', 'sort', 'rail', 'filters'];

const NO_CONTENTS: Contents = { entries: [], folders: [], activeIds: new Set() };

function readContents(): Contents {
  const library = window.ChatHistory;
  if (!library) return NO_CONTENTS;
  const { currentByMode, currentId } = library.load();
  return {
    entries: library.listItems(),
    folders: library.listFolders(),
    activeIds: new Set([...Object.values(currentByMode), currentId]),
  };
}

/**
 * At least 1, so that a small library doesn't show as 0: 300 characters round to 0 and give 1,
 * while 2560 give 2.5 and so 3.
 */
const kilobytesOf = (library: unknown) => Math.max(1, Math.round(JSON.stringify(library).length / 1024));

export function createLibraryDrawer(): ChatHistoryUI {
  addStyle('exp-lib-css', css);
  const shell = createDrawer({
    id: 'expLibDrawer',
    className: 'exp-lib',
    label: TITLE,
    scrim: { className: 'exp-lib-scrim' },
    onClose() {
      document.documentElement.classList.remove(OPEN_CLASS);
      // A batch still waiting would otherwise go on drawing into a closed drawer. The view is then
      // set directly, not through change, as nothing needs drawing now.
      cancelIdleCallback(next);
      drawer.view = { ...drawer.view, selectMode: false, selected: new Set() };
    },
  });
  const menu = createMenu({ className: 'exp-lib-menu', closesOnMove: true });
  const narrow = narrowWindow();
  let rowCount = ROWS_AT_ONCE;
  let next = 0;
  let isBatching = false;
  let isWeighed = false;

  const drawer: Drawer = {
    view: firstViewState(),
    contents: NO_CONTENTS,
    hits: undefined,
    change,
    // Many changes with one redraw: the listener at the end of createLibraryDrawer holds still
    // while isBatching is set. Should the changes throw, the flag is still reset, but the redraw
    // is skipped.
    batch(changes) {
      isBatching = true;
      try {
        changes();
      } finally {
        isBatching = false;
      }
      renderAll();
    },
    toggleMenu(button, rows) {
      // Read before the menu closes, so that a second press on the same button only closes it.
      const wasOpenHere = button.ariaExpanded === 'true';
      menu.close();
      if (wasOpenHere) return;
      render(menuRows(rows), menu.element);
      menu.open(button);
    },
    close: shell.close,
  };

  function draw(): void {
    redraw(drawerView(drawer, rowCount), shell.element);
    drawRest();
  }

  function drawRest(): void {
    cancelIdleCallback(next);
    const { hits } = drawer;
    // With 30 hits the draws show up to 12, 24 and 36 rows, and then the chain ends. Even a short
    // list gets one more round, to be weighed.
    if (shell.isOpen() && hits && (rowCount < hits.length || !isWeighed))
      next = requestIdleCallback(drawMore, { timeout: LONGEST_PAUSE_MS });
  }

  function drawMore(): void {
    rowCount += ROWS_AT_ONCE;
    // Weighing writes out the whole library, so it is done once after each renderAll, and not on
    // the way to the first rows.
    if (!isWeighed) drawer.contents.kilobytes = kilobytesOf(window.ChatHistory?.exportLibrary() ?? {});
    isWeighed = true;
    draw();
  }

  function renderList(): void {
    const { view, contents } = drawer;
    const query = view.query.trim();
    const hits = query
      ? (window.ChatHistory?.searchLibrary(query, filtersOf(view.filters)) ?? [])
      : contents.entries.map((item) => ({ item, matches: [] }));
    drawer.hits = listed(hits, view);
    menu.close();
    draw();
  }

  function change(part: Partial<ViewState>): void {
    drawer.view = { ...drawer.view, ...part };
    // It is the presence of a key that counts, not whether its value differs. A new selection,
    // say, redraws the same hits and keeps the rows and the scroll position.
    if (!NARROWINGS.some((name) => name in part)) {
      draw();
      return;
    }
    rowCount = ROWS_AT_ONCE;
    renderList();
    shell.element.querySelector('.exp-lib-list')?.scrollTo(0, 0);
  }

  function renderAll(): void {
    // The old size stays on show until the library is weighed again. The contents must be new
    // before the view is checked for lost folders, and the view before the list is made from it.
    drawer.contents = { ...readContents(), kilobytes: drawer.contents.kilobytes };
    isWeighed = false;
    drawer.view = withoutLostFolders(drawer.view, drawer.contents);
    renderList();
  }

  async function drawWhole(): Promise<void> {
    await window.ChatHistory?.whole();
    renderAll();
  }

  async function open(): Promise<void> {
    if (shell.isOpen()) return;
    drawer.view = { ...drawer.view, filtersOpen: false, railCollapsed: narrow.matches };
    // Undefined hits mean that no list is ready yet; drawWhole fills them through renderAll.
    drawer.hits = undefined;
    rowCount = ROWS_AT_ONCE;
    // Mostly all is there. Then the drawer opens with its list, and is laid out only once.
    await waitAtMost(0, drawWhole());
    // Asked again, since another call may have opened the drawer during the wait.
    if (shell.isOpen()) return;
    if (!drawer.hits) draw();
    document.documentElement.classList.add(OPEN_CLASS);
    shell.open();
    // The draws before this found the drawer closed, and so planned no further rows.
    drawRest();
    if (document.activeElement === shell.element)
      shell.element.querySelector<HTMLElement>('.exp-lib-close')?.focus();
  }

  // What changes while the drawer is closed can be passed over, because open reads everything
  // anew.
  window.ChatHistory?.onChange(() => shell.isOpen() && !isBatching && renderAll());
  narrow.addEventListener('change', () => change({ filtersOpen: false, railCollapsed: narrow.matches }));
  return { open, close: shell.close, render: renderAll };
}

/** The view without a folder that is gone, here or on another device: it must not go on hiding everything. */
function withoutLostFolders(view: ViewState, { folders }: Contents): ViewState {
  const { rail, filters } = view;
  const isLost = (wanted?: string) => !folders.some(({ id }) => id === wanted);
  return {
    ...view,
    ...(rail.type === 'folder' && isLost(rail.id) && { rail: { type: 'all' } }),
    ...(filters.folder !== UNFILED && isLost(filters.folder) && { filters: { ...filters, folder: '' } }),
  };
}
