/*
 * Draws the library panel: its head, the tabs, the filter box and the rows of the chosen shelf. It
 * keeps no state; everything comes in through one PanelView, and clicks and typing go back out
 * through that object's functions. The chosen shelf is read, narrowed by the filter, cut to the
 * rows that are to be drawn, and turned into markup. Marks and recent verses part ways in
 * listView, as only marks have notes, verse words and a button for removal.
 */
import { yearIfOther } from '../../lib/basics/dates';
import { asSearched } from '../../lib/basics/searched';
import { type MeaningOf, partlyFound, searchWithPassages } from '../../lib/bible/passage-search';
import type { NumberedVerse } from '../../lib/bible/verse-text';
import { followInReader } from '../../lib/links/open';
import { readerLink } from '../../lib/links/resource';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneYet } from '../../lib/ui/none-yet';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { toastAction } from '../../lib/ui/overlays/notice';
import { hintAbove } from '../../lib/ui/states';
import { tabList } from '../../lib/ui/tabs';
import { versesView } from '../../lib/ui/verses-view';
import { typedDirection, typedView } from '../../lib/writing/turning';
import type { LibraryItem, RecentVerse } from '../core/items';

/**
 * The first two are also the values of an item's `type`, and listView passes them to list() as
 * they are; 'recent' must never get there.
 */
export type Tab = 'highlight' | 'bookmark' | 'recent';

/** What the panel shows of the library, and what can be done there. */
export interface Shelves {
  list(type?: string): LibraryItem[];
  /** How many marks there are; no more are counted than `limit`. */
  count(limit: number): number;
  /**
   * Must give the newest first, because listView keeps only the beginning.
   */
  recent(): RecentVerse[];
  /** Returns what takes that back. */
  remove(id: string): () => void;
}

/**
 * Several of these functions, and those of `shelves`, are taken off their object before they are
 * called, so none may rely on `this`.
 */
interface PanelView {
  tab: Tab;
  /**
   * As typed, with any spaces at its ends; listView trims it before searching.
   */
  filter: string;
  shelves: Shelves;
  /** What a mark stands on, once the words have come. */
  versesOf(ref: string): NumberedVerse[];
  /** What is searched of a mark. */
  wordsOf(item: LibraryItem): string;
  /** What the filter's text means beside its words. */
  meaningOf: MeaningOf;
  /** The rows to draw of those that are wanted. */
  begin<T>(rows: T[]): T[];
  chooseTab(tab: Tab): void;
  search(text: string): void;
  close(): void;
}

/**
 * The same number as in core/items.ts, which stores no more than that: raising it here alone would
 * show nothing further.
 */
const MAX_RECENT = 50;

/** This panel has verses alone. */
const elsewhere = html`<a href="/my-library/">Your notes, and all else that you keep</a>`;

const tabs: { name: Tab; label: string; empty: string }[] = [
  {
    name: 'highlight',
    label: '✦ Highlights',
    empty: 'No highlights yet. Select a verse in the Study Bible: its colours are under “More”.',
  },
  {
    name: 'bookmark',
    label: '❋ Bookmarks',
    empty: 'No bookmarks yet. Select a verse in the Study Bible, and press “Save”.',
  },
  { name: 'recent', label: '◷ Recent', empty: 'No recent verses yet.' },
];

export function panelView(view: PanelView) {
  const search = (event: Event) => view.search(fieldValue(event));
  return html`<header class="zan-lib-head hub-drawer-head">
      <h2>My Library</h2>
      ${closeButtonView(view.close, { className: 'zan-lib-close' })}
    </header>
    ${tabList({ tabs, selected: view.tab, onSelect: view.chooseTab, label: 'Shelves', className: 'zan-lib-tabs', tabClass: 'zan-lib-tab' })}
    <div class="zan-lib-body">
      <input type="search" class="zan-lib-search" placeholder="Filter…" aria-label="Filter" @input=${search}>
      ${listView(view)}
    </div>`;
}

/**
 * The search takes a list of references for each entry, and a mark or a recent verse has just one.
 */
const refsOf = ({ ref }: { ref: string }) => [ref];

/**
 * A filter of spaces alone counts as none and leaves the shelf in its order. The whole shelf is
 * searched before begin() cuts it, so a match far down is found even if few rows are drawn. Recent
 * verses go by their reference only and skip begin(), being 50 at most.
 */
function listView(view: PanelView) {
  const wanted = view.filter.trim();
  const { list, recent } = view.shelves;
  const found = <One extends { ref: string }>(all: One[], wordsOf: (one: One) => string) =>
    wanted ? searchWithPassages(all, wanted, wordsOf, refsOf, view.meaningOf) : all;
  const isRecent = view.tab === 'recent';
  const items = isRecent ? [] : found(list(view.tab), view.wordsOf);
  // Works on all that was found, not just the rows drawn. On the recent tab `items` is empty, so
  // the hint is worked out from no marks at all.
  const hint = partlyFound(items, wanted, view.wordsOf, refsOf, view.meaningOf);
  const rows = isRecent
    ? found(recent().slice(0, MAX_RECENT), ({ ref }) => asSearched(ref)).map((verse) =>
        recentRow(view, verse),
      )
    : view.begin(items).map((item) => itemRow(view, item));
  // An empty result has two meanings: with a filter nothing matched, and without one the shelf
  // itself is empty and its tab's own text is shown.
  return rows.length > 0
    ? html`${hintAbove(hint)}
      <ul class="zan-lib-list hub-list">${rows}</ul>`
    : noneYet(wanted ? `Nothing here matches “${wanted}”.` : emptyText(view.tab), {
        className: 'zan-lib-empty',
        actions: elsewhere,
      });
}

const emptyText = (tab: Tab) => tabs.find(({ name }) => name === tab)?.empty ?? '';

function recentRow(view: PanelView, { ref, tool, at }: RecentVerse) {
  return html`<li class="zan-lib-item hub-edge">
    <div class="zan-lib-ref hub-row">${verseLink(view, ref)}<small>${yearIfOther(at)} · ${tool}</small></div>
  </li>`;
}

/**
 * The colour is given for highlights alone, since asLibrary fills in 'yellow' for a bookmark
 * without a colour as well. On a click, remove() runs first, and the function it returns becomes
 * the action of the Undo notice.
 */
function itemRow(view: PanelView, { id, type, ref, color, note, at }: LibraryItem) {
  // Empty until the words have come; the row is then drawn without its excerpt and can still be
  // followed or removed.
  const verses = view.versesOf(ref);
  return html`<li class="zan-lib-item hub-edge" data-highlight=${type === 'highlight' ? color : nothing}
    @click=${ignoreSecondClick}>
    <div class="zan-lib-ref hub-row">
      ${verseLink(view, ref)}<small>${yearIfOther(at)}</small>
      <button
        type="button"
        class="zan-lib-x hub-icon-btn hub-btn-small"
        data-id=${id}
        title="Remove"
        aria-label="Remove ${ref}"
        @click=${() => toastAction(phrase`${ref} removed.`, 'Undo', view.shelves.remove(id))}
      >✕</button>
    </div>
    ${verses.length > 0 ? html`<p class="hub-scripture hub-excerpt">${versesView(verses)}</p>` : nothing}
    ${note ? html`<p class="zan-lib-note hub-typed" dir=${typedDirection(note)}>${typedView(note)}</p>` : nothing}
  </li>`;
}

/**
 * A real link with its own address; the click handler is also given `close`, so that following a
 * verse can shut the panel.
 */
function verseLink({ close }: PanelView, ref: string) {
  const follow = (event: MouseEvent) => followInReader(event, close);
  return html`<span class="hub-row-main"><a class="hub-title" href=${readerLink(ref)} @click=${follow}>${ref}</a></span>`;
}
