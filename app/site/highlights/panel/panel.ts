import { onceEach } from '../../lib/basics/once-each';
import { asSearched } from '../../lib/basics/searched';
import { badgeCount } from '../../lib/basics/wording';
import { addStyle, html, isSplitPane, render, whenParsed } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { addToDock } from '../../lib/ui/dock';
import { growingList } from '../../lib/ui/growing-list';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { redraw } from '../../lib/ui/overlays/layers';
import { oneTabStopInRows } from '../../lib/ui/tab-stop';
import { createMeaning } from '../../topics/core/own-work';
import type { LibraryItem } from '../core/items';
import { createVerseWords } from '../core/verse-words';
import css from './panel.css';
import { panelView, type Shelves, type Tab } from './panel-view';

export interface Panel {
  /** Without a shelf, the one that was shown last. */
  open(shelf?: Tab): void;
  close(): void;
  toggle(): void;
  /** Brings the star's count up to date, and the list while it is in sight. */
  refresh(): void;
}

const ROWS_AT_ONCE = 40;
/** The star's badge has room for two digits. */
const MORE_THAN_BADGE = 100;

/** The star button in the page's corner, and the side panel "My Library" that it opens. */
export function createPanel(shelves: Shelves): Panel {
  let tab: Tab = 'highlight';
  let filter = '';
  let star: HTMLElement | undefined;
  const drawer = createDrawer({ className: 'zan-lib-panel', label: 'My Library' });
  const meaningOf = createMeaning('.zan-lib-search', refresh);
  const growing = growingList(ROWS_AT_ONCE, null, drawList);
  const { close } = drawer;
  const verses = createVerseWords(
    // These lists are there already; one of all marks would be made for this alone.
    () => [...shelves.list('highlight'), ...shelves.list('bookmark')].map(({ ref }) => ref),
    () => {
      wordsOf = readWords();
      refresh();
    },
  );
  const readWords = () =>
    onceEach(({ ref, note }: LibraryItem) => asSearched([ref, note, verses.withTitles(ref)].join('\n')));
  let wordsOf = readWords();
  const rows = { rows: '.zan-lib-item', main: '.zan-lib-item a', more: '.zan-lib-x' };
  oneTabStopInRows(drawer.element, { ...rows, way: 'column' });

  function refresh(): void {
    if (star) render(starView(shelves.count(MORE_THAN_BADGE)), star);
    if (drawer.isOpen()) drawList();
  }

  function drawList(): void {
    const chooseTab = (name: Tab) => {
      tab = name;
      growing.rewind();
      drawList();
    };
    const search = (text: string) => {
      filter = text;
      growing.rewind();
      drawList();
    };
    const { begin } = growing;
    const sources = { shelves, versesOf: verses.verses, wordsOf, meaningOf };
    const view = { tab, filter, ...sources, begin, chooseTab, search, close };
    redraw(panelView(view), drawer.element);
    growing.followEnd(drawer.element.querySelector('.zan-lib-list'));
  }

  function open(shelf = tab): void {
    tab = shelf;
    // The star counts bookmarks, too: whoever has nothing else isn't met by "No highlights yet".
    const isEmpty = (type: Tab) => shelves.list(type).length === 0;
    if (tab === 'highlight' && isEmpty('highlight') && !isEmpty('bookmark')) tab = 'bookmark';
    growing.rewind();
    drawList();
    drawer.open();
    verses.fetch();
  }

  addStyle('zan-lib-style', css);
  if (!isSplitPane()) {
    whenParsed(() => {
      star = addStar(() => open());
      refresh();
    });
  }
  return { open, close, refresh, toggle: () => (drawer.isOpen() ? close() : open()) };
}

function addStar(open: () => void): HTMLElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.className = 'zan-lib-fab hub-icon-btn';
  button.title = button.ariaLabel = phrase('My Library — highlights & bookmarks');
  button.addEventListener('click', open);
  addToDock('library', button);
  return button;
}

function starView(count: number) {
  return html`★<span class="zan-lib-badge hub-count corner" ?hidden=${count === 0}>${badgeCount(count)}</span>`;
}
