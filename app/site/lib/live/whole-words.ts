import type { ContentString, ID, Item, Text as SharedText, Transaction } from 'yjs';
import type { TextEdit } from './text-edit';

type Library = typeof import('yjs');

// Two who write at one place of a shared text in the same moment come one behind the other, by their numbers. What somebody
// goes on with is to stay beside its beginning all the same.

/**
 * Where something was deleted behind the user's own words, puts what goes on with them before that, and tells whether it was
 * so. The library would put it behind, and what others write in between would part a word. Behind others' words it stays in
 * their line, also when what followed that is brought back.
 */
export function goOn(
  Y: Library,
  isOwn: (letter: ID) => boolean,
  target: SharedText,
  { at, removed, inserted }: TextEdit,
): boolean {
  const { doc } = target;
  if (!doc || removed > 0 || !inserted || inserted.includes('\n')) return false;
  let end = 0;
  for (let item: Item | null = target._start; item && end < at; item = item.right) {
    const letters = (item.content as Partial<ContentString>).str;
    if (item.deleted || !letters) continue;
    end += letters.length;
    const { right, id } = item;
    if (end !== at || !right?.deleted || LINE_END.test(letters.slice(-1))) continue;
    return doc.transact((transaction) => {
      const lineEnd = cutLineEnd(Y, transaction, right);
      const next = isOwn(Y.createID(id.client, id.clock + letters.length - 1)) ? right : lineEnd;
      const last = next?.left;
      if (!last) return false;
      const words = insert(Y, transaction, target, last, new Y.ContentString(inserted));
      // Whoever else goes on here comes before the end of the line, too.
      if (next === lineEnd) insert(Y, transaction, target, words, new Y.ContentDeleted(1));
      return true;
    });
  }
  return false;
}

/**
 * Puts behind the new words of each line an end that nobody sees. Whoever goes on with them later writes before it, and others who begin there
 * in the same moment behind it: else they could stand in the midst of a word.
 */
export function endWords(Y: Library, target: SharedText, { at, inserted }: TextEdit): void {
  target.doc?.transact((transaction) => {
    for (const { 0: words, index } of inserted.matchAll(/[^\n\u2028]+/g)) {
      const letter = Y.createRelativePositionFromTypeIndex(target, at + index + words.length - 1).item;
      const last = letter && Y.getItemCleanEnd(transaction, transaction.doc.store, letter);
      if (last && !last.right?.deleted) insert(Y, transaction, target, last, new Y.ContentDeleted(1));
    }
  });
}

/** Puts a line's end right behind a letter. The library would put it behind what was deleted there, and so amid that where it comes back. */
export function endLine(Y: Library, target: SharedText, at: number, looks: object): void {
  let end = 0;
  for (let item: Item | null = target._start; item && end < at; item = item.right) {
    if (item.deleted || !item.countable) continue;
    end += item.length;
    const last = item;
    if (end < at) continue;
    target.doc?.transact((transaction) => {
      insert(Y, transaction, target, last, new Y.ContentString('\n'));
      target.format(at, 1, looks);
    });
  }
}

/**
 * Puts the ends of lines right behind what stands there. The library would put them behind what makes the next end look so, too, and whoever
 * else begins in that line in the same moment would have their lines among these.
 */
export function insertEnds(Y: Library, target: SharedText, at: number, ends: string, looks: object): void {
  const before = at > 0 ? Y.createRelativePositionFromTypeIndex(target, at - 1).item : null;
  target.doc?.transact((transaction) => {
    let last = before && Y.getItemCleanEnd(transaction, transaction.doc.store, before);
    for (let next = last ? last.right : target._start; next && isNothing(next); next = next.right)
      last = next;
    const format = (isOn: boolean) => {
      for (const [name, value] of Object.entries(looks))
        last = insert(Y, transaction, target, last, new Y.ContentFormat(name, isOn ? value : null));
    };
    format(true);
    last = insert(Y, transaction, target, last, new Y.ContentString(ends));
    format(false);
  });
}

/**
 * Gives the end of a line other looks, right before and behind it. The library would begin them before all that stands there and nobody sees, and
 * whoever begins that line then would come to stand there, parted from its end by others' lines.
 */
export function formatEnd(Y: Library, target: SharedText, at: number, looks: object, before: object): void {
  const letter = Y.createRelativePositionFromTypeIndex(target, at).item;
  if (!letter) return;
  target.doc?.transact((transaction) => {
    const end = Y.getItemCleanEnd(transaction, transaction.doc.store, letter);
    const { left } = Y.getItemCleanStart(transaction, letter);
    for (const [name, value] of Object.entries(looks)) {
      insert(Y, transaction, target, end, new Y.ContentFormat(name, Reflect.get(before, name) ?? null));
      insert(Y, transaction, target, left, new Y.ContentFormat(name, value));
    }
  });
}

/** Whether an entry was deleted, or only ends looks that begin before it. */
const isNothing = ({ deleted, content }: Item) => deleted || Reflect.get(content, 'value') === null;

/**
 * Writes right behind a letter, or `isAhead` of it. The library would do so behind all that was deleted there, and so behind the end of words,
 * too.
 */
export function insertBeside(
  Y: Library,
  transaction: Transaction,
  target: SharedText,
  letter: ID,
  words: string,
  isAhead: boolean,
): void {
  const last = isAhead
    ? Y.getItemCleanStart(transaction, letter).left
    : Y.getItemCleanEnd(transaction, transaction.doc.store, letter);
  insert(Y, transaction, target, last, new Y.ContentString(words));
}

function insert(
  Y: Library,
  transaction: Transaction,
  target: SharedText,
  last: Item | null,
  content: Item['content'],
): Item {
  const { clientID, store } = transaction.doc;
  const own = Y.createID(clientID, Y.getState(store, clientID));
  const right = last ? last.right : target._start;
  const item = new Y.Item(own, last, last?.lastId ?? null, right, right?.id ?? null, target, null, content);
  item.integrate(transaction, 0);
  // There the library notes where words stand.
  target._searchMarker?.splice(0);
  return item;
}

const LINE_END = /[\n\u2028]/;

/** The end of a line in what was deleted from an item on. */
function cutLineEnd(Y: Library, transaction: Transaction, from: Item): Item | undefined {
  for (let item: Item | null = from; item?.deleted; item = item.right) {
    const at = ((item.content as Partial<ContentString>).str ?? '').search(LINE_END);
    const { client, clock } = item.id;
    if (at >= 0) return Y.getItemCleanStart(transaction, Y.createID(client, clock + at));
  }
  return undefined;
}
