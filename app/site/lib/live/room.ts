import type { Doc } from 'yjs';
import { isNumberOf } from './writers';

type Library = typeof import('yjs');
type Entry = ReturnType<Library['decodeUpdate']>['structs'][0];

/** So many bytes one person may write in a text in which all do: a book's worth. More would leave the others no room. */
const MOST_WRITTEN = 200_000;
/** And so many a text may have in all, before it takes no more of what people pass on of others. */
const MOST_IN_ALL = 500_000;

/** Sees to it that nobody fills a text. */
export function createRoom(Y: Library, doc: Doc) {
  /** No more than that was heard of each. Much of it may have come several times. */
  const heard = new Map<string, number>();

  /** What somebody has written, be it in the text or on its way there. */
  function writtenBy(userId: string, news: Entry[]): number {
    const written = [...doc.store.clients].filter(([number]) => isNumberOf(userId, number));
    const entries = written.flatMap(([, entries]): Entry[] => entries);
    const own = news.filter(({ id }) => isNumberOf(userId, id.client));
    return bytesOf(JSON.stringify([...entries, ...own].flatMap(valuesOf)));
  }

  /** What an update has beyond the text, with all that waits for words which are missing. */
  function newsIn(update: Uint8Array): Entry[] {
    const waiting = doc.store.pendingStructs;
    const all = waiting ? Y.mergeUpdates([update, Y.convertUpdateFormatV2ToV1(waiting.update)]) : update;
    return Y.decodeUpdate(Y.diffUpdate(all, Y.encodeStateVector(doc))).structs;
  }

  return {
    /** Whether what somebody has sent still finds room. */
    admits(userId: string, update: Uint8Array): boolean {
      let size = (heard.get(userId) ?? 0) + update.length;
      if (size > MOST_WRITTEN) size = writtenBy(userId, newsIn(update));
      if (size <= MOST_WRITTEN) heard.set(userId, size);
      return size <= MOST_WRITTEN;
    },
    /** Whether a text has room for words whose writer nobody knows. */
    admitsAnybodys: (update: Uint8Array): boolean =>
      Y.encodeStateAsUpdate(doc).length + Y.diffUpdate(update, Y.encodeStateVector(doc)).length <=
      MOST_IN_ALL,
    /** Whether the others would take in these further words. */
    fits: (userId: string, words: string) => writtenBy(userId, []) + bytesOf(words) <= MOST_WRITTEN,
  };
}

const bytesOf = (text: string) => new TextEncoder().encode(text).length;

/** All that an entry says, whatever a strange page has put there. */
function valuesOf(entry: Entry): unknown[] {
  const { str, key, value, arr, embed, opts, type, content } = Object(Reflect.get(entry, 'content'));
  const place = Reflect.get(entry, 'parentSub');
  const values = [place, str, key, value, arr, embed, opts, type?.nodeName, content];
  return values.filter((found) => found !== undefined && found !== null);
}
