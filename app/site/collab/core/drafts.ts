import { asText } from '../../lib/basics/values';
import { randomTail } from '../../lib/store/record-id';
import { keepJson, readJson, readSession, recordIn, removeKey, writeSession } from '../../lib/store/storage';

const KEY = 'qv_collab_drafts_v1';
const WINDOW_KEY = 'qv_collab_window';
/** Stands between a place and the window in which the user writes there. */
const IN = ' @';

interface Place {
  window: string;
  /** Empty outside the split view. */
  pane: string;
}

/** Where the user writes: the same through all pages that are opened there. */
function here(): Place {
  const name = asText(readSession(WINDOW_KEY)) || randomTail(8);
  writeSession(WINDOW_KEY, name);
  return { window: name, pane: window.frameElement?.id ?? '' };
}

/**
 * What the user has typed for a session and not sent yet, by the place to which it belongs: "discussion", or a verse's key.
 * It outlasts the page, and the session's end, after which it can only be kept. Each window has its own.
 */
export function createDrafts(session: string | undefined, { window, pane }: Place = here()) {
  const all = () => {
    const kept = recordIn(readJson(KEY));
    return kept.session === session ? recordIn(kept.texts) : {};
  };
  const write = (texts: object) => keepJson(KEY, { session, texts });
  const keyOf = (place: string) => `${place}${IN}${window}/${pane}`;
  const isBeside = (key: string) => pane !== '' && key.includes(`${IN}${window}/`) && !key.endsWith('/');

  return {
    /** Takes over what was left in a window that may be gone, but nothing from the pane beside this one. */
    read(place: string): string {
      const texts = all();
      const own = keyOf(place);
      const isLeft = (key: string) => key.split(IN)[0] === place && !isBeside(key);
      const found = own in texts ? own : Object.keys(texts).find(isLeft);
      if (!found) return '';
      const { [found]: text, ...others } = texts;
      if (found !== own) write({ ...others, [own]: text });
      return asText(text);
    },
    texts: () => [...new Set(Object.values(all()).map(asText).filter(Boolean))],
    keep(place: string, text: string): void {
      write({ ...all(), [keyOf(place)]: text.trim() ? text : undefined });
    },
    /** The user has them elsewhere by now, or doesn't want them. */
    forget(): void {
      if (recordIn(readJson(KEY)).session === session) removeKey(KEY);
    },
  };
}
