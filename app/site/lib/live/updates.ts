import type { Doc, Text } from 'yjs';
import { isShallow } from '../basics/values';

type Library = Pick<typeof import('yjs'), 'decodeUpdate' | 'Item' | 'GC'>;

/** Nothing that pages write into a shared text is nested deeper. */
const MAX_DEPTH = 20;

/** An update, and the user for whose word the service vouches. */
export interface Said {
  update: string;
  by: string;
}

/**
 * Whether a peer's update may be taken in. One that is nested without end could never be told to anybody again, and all
 * words of the text with it. One that forgets where its letters stood would take along what others have written beside
 * them: no page of ours forgets that.
 */
export function isUsualUpdate({ decodeUpdate, Item, GC }: Library, update: Uint8Array): boolean {
  return decodeUpdate(update).structs.every((struct: unknown) =>
    struct instanceof Item ? isShallow(valuesOf(struct.content), MAX_DEPTH) : !(struct instanceof GC),
  );
}

/** What an entry holds beside letters: looks, lists and objects. */
function valuesOf(content: object): unknown[] {
  return ['value', 'arr', 'embed', 'opts'].map((name) => Reflect.get(content, name));
}

/** Takes out what a peer has put among the letters. It would count as one of them, and show nowhere. */
export function removeObjects(text: Text, origin: string): void {
  if (text.length === text.toString().length) return;
  text.doc?.transact(() => {
    let at = 0;
    for (const { insert } of text.toDelta()) {
      if (typeof insert === 'string') at += insert.length;
      else text.delete(at, 1);
    }
  }, origin);
}

/** Tells what a page writes by itself. What it adds to a change at once comes along with that. */
export function followOwn(
  { mergeUpdates }: Pick<typeof import('yjs'), 'mergeUpdates'>,
  doc: Doc,
  remote: unknown,
  onWritten: (update: Uint8Array) => void,
): void {
  let written: Uint8Array[] = [];
  doc.on('update', (update: Uint8Array, origin: unknown) => {
    if (origin !== remote) written.push(update);
  });
  doc.on('afterAllTransactions', () => {
    const [first, ...others] = written;
    written = [];
    if (first) onWritten(others.length > 0 ? mergeUpdates([first, ...others]) : first);
  });
}
