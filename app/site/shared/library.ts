import {
  countMarks,
  type LibraryItem,
  type LibraryState,
  libraryStore,
  type Mark,
  normalRef,
  visibleItems,
  withItem,
  withNarrowed,
  withoutMarks,
  withRecent,
  withRecoloured,
  withRestored,
} from '../highlights/core/items';
import { withJoined } from '../highlights/core/joining';
import { withSeenVerses } from '../highlights/core/layers';
import { createPanel } from '../highlights/panel/panel';
import { tellAll } from '../lib/basics/listeners';
import { escapeRegExp } from '../lib/basics/markup';
import { onceEach } from '../lib/basics/once-each';
import { writingsOf } from '../lib/bible/references';
import { phrase } from '../lib/page/translate';
import { randomTail } from '../lib/store/record-id';
import { createStore } from '../lib/store/synced-store';
import { showNotice, toastAction } from '../lib/ui/overlays/notice';
import { whenKept } from '../lib/ui/overlays/storage-full';
import { tellMissing } from '../lib/ui/tell-missing';

/** The user's highlights, bookmarks and recent verses, the same in all tools. */
export interface ZanLibrary {
  /** Takes the place of a mark of the same type on the verse. Null when no verse is named. */
  add(item?: Partial<LibraryItem>): LibraryItem | null;
  /** Removes the items, and any other marks of their type on their verses. Returns what takes that back. */
  remove(...ids: string[]): () => void;
  /** Removes marks of one type; each goes on covering what is left of it. The user is told, and can take that back. */
  unmark(marks: Mark[], leftOf?: (mark: Mark) => string): void;
  /**
   * Newest first; all of them without a type ('highlight' or 'bookmark'). Each highlight names the verses that are seen in its
   * colour.
   */
  list(type?: string): LibraryItem[];
  /** The marks of a book, by all its names, as they were made. */
  inBook(names: string[]): LibraryItem[];
  has(ref: string, type?: string): boolean;
  /** Whether all changes are kept, once that is certain. */
  isKept(): Promise<boolean>;
  /** Removes the verse's highlight, whatever its colour, or adds one; returns whether it has one now. */
  toggleHighlight(ref: string, color?: string, note?: string): boolean;
  /** Gives a verse's highlight another colour. It stays the same item, in the collections that have it. */
  recolour(ref: string, color: string): void;
  toggleBookmark(ref: string): boolean;
  recordRecent(ref: string, tool?: string): void;
  /** Calls back at once, and after every change; returns what unregisters it. */
  onChange(listener: (library: LibraryState) => void): () => void;
  toast(text: string): void;
  /** The side panel, on a shelf of its own or on the last one. */
  open(shelf?: 'highlight' | 'bookmark' | 'recent'): void;
  close(): void;
  toggle(): void;
}

declare global {
  interface Window {
    ZanLibrary?: ZanLibrary;
  }
}

const TOAST_MS = 2200;

const toast = (text: string) => showNotice(text, TOAST_MS);

const removalOf = (type: string) => (type === 'bookmark' ? 'Bookmark removed' : 'Highlight removed');
const markingOf = ({ type, ref }: LibraryItem) =>
  type === 'bookmark' ? phrase`Bookmarked ${ref}` : phrase`Highlighted ${ref}`;

function createLibrary(): ZanLibrary {
  const listeners = new Set<(library: LibraryState) => void>();
  const store = createStore({ ...libraryStore, onNews: showChange });
  /** By type, so that the bookmarks can be shown anew without a look at thousands of highlights. */
  const lists = onceEach((_: LibraryItem[]) => new Map<string | undefined, LibraryItem[]>());
  function list(type?: string): LibraryItem[] {
    const { items } = store.read();
    const known = lists(items).get(type) ?? withSeenVerses(visibleItems(items, type));
    lists(items).set(type, known);
    return [...known];
  }
  function inBook(names: string[]): LibraryItem[] {
    const beginning = new RegExp(`^(?:${names.map(escapeRegExp).join('|')}) `);
    return visibleItems(store.read().items.filter(({ ref }) => beginning.test(ref)));
  }
  const count = (limit: number) => countMarks(store.read().items, limit);
  const panel = createPanel({ list, count, recent: () => store.read().recent, remove });

  function showChange(): void {
    tellAll(listeners, store.read());
    panel.refresh();
  }

  function change(part: Partial<LibraryState>, message?: string, undo?: () => void): void {
    const isStored = store.write({ ...store.read(), ...part });
    showChange();
    if (!message) return;
    whenKept(store, isStored, () => (undo ? toastAction(message, 'Undo', undo) : toast(message)));
  }

  function itemOf(draft?: Partial<LibraryItem>): LibraryItem | null {
    const ref = normalRef(draft?.ref);
    if (!ref) return null;
    const now = Date.now();
    return {
      id: draft?.id || now.toString(36) + randomTail(5),
      type: draft?.type === 'bookmark' ? 'bookmark' : 'highlight',
      ref,
      color: draft?.color || 'yellow',
      note: draft?.note || '',
      tool: draft?.tool || (location.pathname.split('/').filter(Boolean).at(-1) ?? 'hub'),
      at: draft?.at || now,
    };
  }

  function add(draft?: Partial<LibraryItem>): LibraryItem | null {
    const item = itemOf(draft);
    if (item) change({ items: withItem(store.read().items, item, Date.now()) });
    return item;
  }

  function remove(...ids: string[]): () => void {
    const { items } = store.read();
    const unwanted = new Set(ids);
    const removed = items.filter(({ id, deleted }) => unwanted.has(id) && !deleted);
    if (removed.length === 0) return () => {};
    change({ items: withoutMarks(items, removed, Date.now()) });
    return restoring(removed);
  }

  /** Makes what brings items back as they are now. */
  function restoring(removed: LibraryItem[]): () => void {
    const restore = (present: LibraryItem[], item: LibraryItem) => withRestored(present, item, Date.now());
    return () => change({ items: removed.reduce(restore, store.read().items) });
  }

  function unmark(marks: Mark[], leftOf = (_: Mark) => ''): void {
    const [mark] = marks;
    if (!mark) return;
    const { items } = store.read();
    const now = Date.now();
    const isMarked = (item: LibraryItem) =>
      !item.deleted && marks.some((one) => one.ref === item.ref && one.type === item.type);
    const without = (present: LibraryItem[], one: Mark) => {
      const left = leftOf(one);
      return left ? withNarrowed(present, one, left, now) : withoutMarks(present, [one], now);
    };
    const undo = () => restoring(items.filter(isMarked))();
    change({ items: marks.reduce(without, items) }, removalOf(mark.type), undo);
  }

  function recolour(ref: string, color: string): void {
    const items = withRecoloured(store.read().items, normalRef(ref), color, Date.now());
    change({ items }, phrase`Highlighted ${ref}`);
  }

  /** The marks on a passage. A bookmark is one in whichever way that is written; a highlight may get another colour. */
  function marksOn(ref: string, type?: string): LibraryItem[] {
    const name = normalRef(ref);
    const wanted = type === 'bookmark' ? writingsOf(name) : [name];
    return store
      .read()
      .items.filter(
        (item) => wanted.includes(item.ref) && item.ref && !item.deleted && (!type || item.type === type),
      );
  }

  const has = (ref: string, type?: string) => marksOn(ref, type).length > 0;

  /** Returns whether the verse has the mark now. */
  function toggle(draft: Pick<LibraryItem, 'ref' | 'type'> & Partial<LibraryItem>): boolean {
    const mark = { ...draft, ref: normalRef(draft.ref) };
    const marks = marksOn(mark.ref, mark.type);
    if (marks.length > 0) {
      unmark(marks);
      return false;
    }
    if (tellMissing(mark.ref)) return false;
    const item = itemOf(mark);
    if (item) change({ items: withJoined(store.read().items, item, Date.now()) }, markingOf(item));
    return item !== null;
  }

  return {
    add,
    remove,
    unmark,
    list,
    inBook,
    has,
    isKept: store.isKept,
    toggleHighlight: (ref, color, note) => toggle({ ref, type: 'highlight', color, note }),
    recolour,
    toggleBookmark: (ref) => toggle({ ref, type: 'bookmark' }),
    recordRecent(ref, tool = 'hub') {
      const verse = { ref: normalRef(ref), tool, at: Date.now() };
      if (verse.ref) change({ recent: withRecent(store.read().recent, verse) });
    },
    onChange(listener) {
      listeners.add(listener);
      tellAll([listener], store.read());
      return () => listeners.delete(listener);
    },
    toast,
    open: panel.open,
    close: panel.close,
    toggle: panel.toggle,
  };
}

window.ZanLibrary ??= createLibrary();
