import { asText } from '../lib/basics/values';
import { nameWithin } from '../lib/basics/wording';
import { addStyle, isSplitPane, render, whenParsed } from '../lib/page/page';
import { hearPanes, postToSplitView } from '../lib/page/relay';
import { phrase } from '../lib/page/translate';
import { changeTime } from '../lib/store/latest';
import { isRecord, readJson, writeJson } from '../lib/store/storage';
import { createStore } from '../lib/store/synced-store';
import { tellNothingAdded } from '../lib/ui/confirm-on-button';
import { showNotice, toastAction, toastFailure } from '../lib/ui/overlays/notice';
import { whenKept } from '../lib/ui/overlays/storage-full';
import { tellMissing } from '../lib/ui/tell-missing';
import type { WordPayload } from '../notebook/core/types';
import { trayStore } from './core/items';
import {
  idOf,
  isSame,
  nameOf,
  type TrayDraft,
  type TrayItem,
  textDraft,
  verseDraft,
  wordDraft,
} from './items';
import { panelView } from './panel-view';
import css from './tray.css';

/** The tool that collects something, or options: `source`, and whatever is to go along as the item's `meta`. */
type Source = string | Record<string, unknown>;

/** The item's id. Null where it isn't kept, and nothing in a pane, whose split view stores the item. */
type Pushed = string | null | undefined;

/**
 * The builder's inbox: verses, words and snippets from any tool. Each change fires `buildertray:changed` on the window,
 * with the items. The three that push tell the user what became of it.
 */
export interface BuilderTray {
  /** A copy, oldest first. */
  items(): TrayItem[];
  count(): number;
  remove(id: string): void;
  /** Given what the user was asked about, it takes out no more than that: other items may have come meanwhile. */
  clear(asked?: TrayItem[]): void;
  /** Also takes options alone, with `ref` or `reference` among them. */
  pushVerse(ref: string | Record<string, unknown>, source?: Source): Pushed;
  /** Also takes options alone, with `payload` among them. */
  pushWord(word: Partial<WordPayload> | Record<string, unknown>, source?: Source): Pushed;
  /** With a `link` among the options, the item leads back to where it comes from. */
  pushText(label: string, text: string, source?: Source): Pushed;
  /** With `title` or `label`, and `text`. */
  pushText(options: Record<string, unknown>, further?: Record<string, unknown>): Pushed;
  /** The builder shows its tray, and where in it an item stands. */
  openBuilder(id?: string): void;
  updateBadge(): void;
  /** Makes a panel the container's first child, unless it has one. */
  attachPanel(container: Element | null | undefined): void;
  renderPanel(): void;
  /** The ids of the items that were last removed on this device. */
  loadTombstone(): string[];
}

declare global {
  interface Window {
    BuilderTray?: BuilderTray;
  }
  interface WindowEventMap {
    'buildertray:changed': CustomEvent<TrayItem[]>;
  }
}

const TOMBSTONES_KEY = 'builder_tray_deleted';
const MAX_TOMBSTONES = 200;
const TOAST_MS = 2000;

/** How a notice calls an item: a passage in the page's language, also among others. */
const shownName = (item: TrayDraft) => nameWithin(item.ref ? phrase(item.ref) : nameOf(item));

function loadTombstone(): string[] {
  const stored = readJson(TOMBSTONES_KEY);
  return Array.isArray(stored) ? stored.map(asText) : [];
}

export function createTray(): BuilderTray {
  const store = createStore({ ...trayStore, onNews: announce });
  /** The names of all that came at once, as from a list that was typed. */
  let news: Record<'added' | 'known', string[]> | undefined;
  const badge = Object.assign(document.createElement('span'), {
    className: 'bn-fab-tray hub-count',
    title: phrase('Builder Tray'),
  });

  const tray: BuilderTray = {
    items: () => structuredClone(store.read()),
    count: () => store.read().length,
    remove: (id) => remove([id], (item) => phrase`Removed ${shownName(item)}.`),
    clear: (asked = store.read()) =>
      remove(
        asked.map(({ id }) => id),
        () => 'Builder Tray cleared',
      ),
    pushVerse(ref, source) {
      const draft = verseDraft(ref, source);
      return tellMissing(draft.ref ?? '') ? null : push('pushVerse', draft);
    },
    pushWord: (word, source) => push('pushWord', wordDraft(word, source)),
    pushText: (first: unknown, second?: unknown, third?: unknown) =>
      push('pushText', textDraft(first, second, third)),
    openBuilder(id) {
      // Where the builder is open beside this pane, a second one would write in the same document.
      if (isSplitPane() && window.parent.QvSplit?.openTrayBeside(window)) return;
      location.assign(`/builder/index.html?tray=1${id ? `&item=${id}` : ''}`);
    },
    updateBadge,
    attachPanel(container) {
      if (!container || container.querySelector('.bt-panel')) return;
      const panel = Object.assign(document.createElement('section'), {
        className: 'bt-panel',
        ariaLabel: phrase('Builder Tray'),
      });
      container.prepend(panel);
      render(panelView(tray), panel);
    },
    renderPanel,
    loadTombstone,
  };

  function announce(): void {
    window.dispatchEvent(new CustomEvent('buildertray:changed', { detail: tray.items() }));
  }

  /** Tells of all that came at once: what was added, and what was there before. */
  function tell(what: 'added' | 'known', item: TrayDraft): void {
    if (!news) {
      news = { added: [], known: [] };
      queueMicrotask(() => {
        news = undefined;
      });
    }
    news[what].push(shownName(item));
    const [added, known] = [news.added.join('; '), news.known.join('; ')];
    const addition = added && phrase`Added ${added} to Builder Tray`;
    if (!known) {
      showNotice(addition, TOAST_MS);
      return;
    }
    const rest =
      news.known.length > 1
        ? phrase`${known} are already in the Builder Tray`
        : phrase`${known} is already in the Builder Tray`;
    // Whoever sends it may go on to say that it was sent.
    tellNothingAdded();
    toastFailure([addition, rest].filter(Boolean).join('. '));
  }

  function push(action: string, draft: TrayDraft): Pushed {
    if (isSplitPane()) {
      // That view also tells the user what became of it.
      const { kind, ...content } = draft;
      postToSplitView({ zanTray: true, action, ...content });
      return undefined;
    }
    const items = store.read();
    const known = items.find((item) => isSame(item, draft));
    if (known) {
      // Storage may have refused it before, and then hears of it again.
      const isKept = store.write(items);
      whenKept(store, isKept, () => tell('known', known));
      return isKept ? known.id : null;
    }
    const id = idOf(draft);
    // Each item is later than the last, so that several at once keep their order through a merge.
    const item = { id, ...JSON.parse(JSON.stringify(draft)), addedAt: changeTime(items.at(-1)?.addedAt) };
    const isKept = store.write([...items, item]);
    announce();
    whenKept(store, isKept, () => tell('added', draft));
    return isKept ? id : null;
  }

  function remove(ids: string[], newsOf: (first: TrayItem) => string): void {
    const items = store.read().filter(({ id }) => ids.includes(id));
    store.remove(...ids);
    writeJson(TOMBSTONES_KEY, [...new Set([...loadTombstone(), ...ids])].slice(-MAX_TOMBSTONES));
    announce();
    const [first] = items;
    if (!first) return;
    toastAction(newsOf(first), 'Undo', () => {
      const present = store.read();
      const missing = items.filter((item) => !present.some((other) => isSame(other, item)));
      store.write([...missing, ...present].sort((one, other) => one.addedAt - other.addedAt));
      announce();
    });
  }

  function updateBadge(): void {
    if (!badge.isConnected) document.querySelector('.bn-fab')?.prepend(badge);
    badge.textContent = String(tray.count());
    badge.hidden = tray.count() === 0;
    renderPanel();
  }

  function renderPanel(): void {
    for (const panel of document.querySelectorAll<HTMLElement>('.bt-panel')) render(panelView(tray), panel);
  }

  hearPanes('zanTray', ({ action, ref, payload, label, text, source, meta }) => {
    const options = { source, ...(isRecord(meta) && meta) };
    if (action === 'pushVerse') tray.pushVerse(asText(ref), options);
    else if (action === 'pushWord') tray.pushWord({ ...options, payload });
    else if (action === 'pushText') tray.pushText(asText(label), asText(text), options);
  });
  addStyle('bt-style', css);
  window.addEventListener('buildertray:changed', updateBadge);
  whenParsed(updateBadge);
  return tray;
}
