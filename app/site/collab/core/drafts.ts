import { asText } from '../../lib/basics/values';
import { randomTail } from '../../lib/store/record-id';
import {
  keepJson,
  parseJson,
  readJson,
  readSession,
  recordIn,
  removeKey,
  writeSession,
} from '../../lib/store/storage';

const KEY = 'qv_collab_drafts_v1';
const WINDOW_KEY = 'qv_collab_window';
/** Stands between a place and the window in which the user writes there. */
const IN = ' @';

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
  void navigator.locks.request(lockOf(name), { mode: 'shared' }, () => new Promise(() => {}));
}

/**
 * What the user has typed for a session and not sent yet, by the place to which it belongs: "discussion", or a verse's key.
 * It outlasts the page, and the session's end, after which it can only be kept. Each window has its own.
 */
export function createDrafts(session: string | undefined, { window: name, pane }: Place = here()) {
  const textsIn = (stored: unknown) => {
    const kept = recordIn(stored);
    return kept.session === session ? recordIn(kept.texts) : {};
  };
  const all = () => textsIn(readJson(KEY));
  const write = (texts: object) => keepJson(KEY, { session, texts });
  const keyOf = (place: string) => `${place}${IN}${name}/${pane}`;
  const placeIn = (key: string) => key.split(IN)[0];
  const fields = new Map<string, Field>();

  /** Whether the user may still be writing there: in another window, or in the pane beside this one. */
  function isInUse(key: string, held: LockInfo[]): boolean {
    const [writer = '', itsPane] = key.split(IN)[1]?.split('/') ?? [];
    if (writer === name) return pane !== '' && itsPane !== '';
    return held.some((lock) => lock.name === lockOf(writer));
  }

  /** What the user writes or sends in the session's split screen is written or sent on the page under it, too. */
  function follow({ key, oldValue, newValue }: StorageEvent): void {
    if (key !== KEY) return;
    const textOf = (stored: string | null, own: string) => asText(textsIn(parseJson(stored))[own]);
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
        const { [found]: text, ...others } = texts;
        if (found !== own) write({ ...others, [own]: text });
        field.value = asText(text);
      }
      fields.set(own, field);
      window.addEventListener('storage', follow);
    },
    texts: () => [...new Set(Object.values(all()).map(asText).filter(Boolean))],
    keep(place: string, text: string): void {
      write({ ...all(), [keyOf(place)]: text.trim() ? text : undefined });
    },
    /** What was kept of a place has come back to it, for all windows. */
    drop(place: string): void {
      const texts = Object.entries(all());
      const others = texts.filter(([key]) => placeIn(key) !== place);
      if (others.length < texts.length) write(Object.fromEntries(others));
    },
    /** The user has them elsewhere by now, or doesn't want them. */
    forget(): void {
      if (recordIn(readJson(KEY)).session === session) removeKey(KEY);
    },
  };
}
