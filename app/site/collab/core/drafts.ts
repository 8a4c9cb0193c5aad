import { asText } from '../../lib/basics/values';
import { askBeforeLeaving } from '../../lib/page/leaving';
import { randomTail } from '../../lib/store/record-id';
import {
  keepJson,
  parseJson,
  readJson,
  readSession,
  recordIn,
  removeKey,
  writeJson,
  writeSession,
} from '../../lib/store/storage';

const KEY = 'qv_collab_drafts_v1';
const WINDOW_KEY = 'qv_collab_window';
/** Stands between a place and the window in which the user writes there. */
const IN = ' @';

type Texts = Record<string, unknown>;

declare global {
  interface Window {
    /** What a full storage has refused. It lasts as long as the page, each of whose scripts carries its own copy of this code. */
    __qvUnstoredDrafts?: { session: string | undefined; texts: Texts };
  }
}

type Field = Pick<HTMLInputElement, 'value'>;

interface Place {
  window: string;
  /** Empty outside the split view. */
  pane: string;
}

/** Where the user writes: the same through all pages that are opened there. */
function here(): Place {
  const name = asText(readSession(WINDOW_KEY)) || randomTail(8);
  writeSession(WINDOW_KEY, name);
  // A session's split screen has the places of the page under it.
  return { window: name, pane: window.frameElement?.id || window.parent.frameElement?.id || '' };
}

const lockOf = (name: string) => `${WINDOW_KEY}:${name}`;

/** Tells the other windows, for as long as the page is open, that what was begun in this one isn't left. */
export function holdWindow({ window: name }: Pick<Place, 'window'> = here()): void {
  askBeforeLeaving(isAnyUnstored);
  void navigator.locks.request(lockOf(name), { mode: 'shared' }, () => new Promise(() => {}));
}

function textsIn(found: unknown, session: string | undefined): Texts {
  const kept = recordIn(found);
  return kept.session === session ? recordIn(kept.texts) : {};
}

const allOf = (session: string | undefined): Texts => ({
  ...textsIn(readJson(KEY), session),
  ...textsIn(window.__qvUnstoredDrafts, session),
});

/** Whether the page has the only copy of what was typed, because storage has no room for it now, either. */
function isAnyUnstored(): boolean {
  const { session, texts = {} } = window.__qvUnstoredDrafts ?? {};
  if (!Object.values(texts).some(Boolean)) return false;
  if (!writeJson(KEY, { session, texts: allOf(session) })) return true;
  window.__qvUnstoredDrafts = undefined;
  return false;
}

/**
 * What the user has typed for a session and not sent yet, by the place to which it belongs: "discussion", or a verse's key.
 * It outlasts the page, and the session's end, after which it can only be kept. Each window has its own.
 */
export function createDrafts(session: string | undefined, { window: name, pane }: Place = here()) {
  const all = () => allOf(session);
  const keyOf = (place: string) => `${place}${IN}${name}/${pane}`;
  const placeIn = (key: string) => key.split(IN)[0];
  const fields = new Map<string, Field>();

  function change(texts: Texts): void {
    const unstored = { session, texts: { ...textsIn(window.__qvUnstoredDrafts, session), ...texts } };
    window.__qvUnstoredDrafts = unstored;
    if (keepJson(KEY, { session, texts: all() })) window.__qvUnstoredDrafts = undefined;
  }

  /** Whether the user may still be writing there: in another window, or in the pane beside this one. */
  function isInUse(key: string, held: LockInfo[]): boolean {
    const [writer = '', itsPane] = key.split(IN)[1]?.split('/') ?? [];
    if (writer === name) return pane !== '' && itsPane !== '';
    return held.some((lock) => lock.name === lockOf(writer));
  }

  /** What the user writes or sends in the session's split screen is written or sent on the page under it, too. */
  function follow({ key, oldValue, newValue }: StorageEvent): void {
    if (key !== KEY) return;
    const textOf = (stored: string | null, own: string) => asText(textsIn(parseJson(stored), session)[own]);
    // What a full storage has refused stands in its field alone.
    for (const [own, field] of fields)
      if (field.value === textOf(oldValue, own)) field.value = textOf(newValue, own);
  }

  return {
    /** Has the field go on with what was begun in its place, also in a window that is gone. */
    async show(place: string, field: Field): Promise<void> {
      const { held = [] } = await navigator.locks.query();
      const texts = all();
      const own = keyOf(place);
      const isLeft = (key: string) => placeIn(key) === place && !isInUse(key, held);
      const found = own in texts ? own : Object.keys(texts).find(isLeft);
      if (found) {
        const text = asText(texts[found]);
        if (found !== own) change({ [found]: undefined, [own]: text });
        field.value = text;
      }
      fields.set(own, field);
      window.addEventListener('storage', follow);
    },
    texts: () => [...new Set(Object.values(all()).map(asText).filter(Boolean))],
    keep(place: string, text: string): void {
      change({ [keyOf(place)]: text.trim() ? text : undefined });
    },
    /** What was kept of a place has come back to it, for all windows. */
    drop(place: string): void {
      const known = Object.keys(all()).filter((key) => placeIn(key) === place);
      if (known.length > 0) change(Object.fromEntries(known.map((key) => [key, undefined])));
    },
    /** The user has them elsewhere by now, or doesn't want them. */
    forget(): void {
      if (recordIn(readJson(KEY)).session === session) removeKey(KEY);
      if (window.__qvUnstoredDrafts?.session === session) window.__qvUnstoredDrafts = undefined;
    },
  };
}
