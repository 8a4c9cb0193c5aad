import type { ContentString, Item, Text as SharedText, Transaction } from 'yjs';
import { hash32 } from '../basics/hash';

type Library = typeof import('yjs');

// In a shared text, each page writes under a number of its own. What two pages wrote under one would keep the words of
// one of them from arriving, for good. So a number also tells whose page it is: its upper bits are made of the user's id.

const PAGES = 2 ** 32;
/** A number has 53 bits. Those below `PAGES` are nobody's: texts begin under them. */
const MOST_USERS = 2 ** 21 - 1;

const userPart = (userId: string) => (Number.parseInt(hash32(userId), 36) % MOST_USERS) + 1;

/** A number for a new page of the user's. */
export function newWriterNumber(userId: string): number {
  const [page = 0] = crypto.getRandomValues(new Uint32Array(1));
  return userPart(userId) * PAGES + page;
}

/** A number for some words of the user's, which several of their pages may bring in: the same words count once. */
export const numberOfWords = (userId: string, words: string) =>
  userPart(userId) * PAGES + Number.parseInt(hash32(words), 36);

export const isNumberOf = (userId: string, number: number) => Math.floor(number / PAGES) === userPart(userId);

export const areOfOne = (number: number, other: number) =>
  Math.floor(number / PAGES) === Math.floor(other / PAGES);

/** Whether words under this number are nobody's: a text begins under it. */
export const isBeginning = (number: number) => number < PAGES;

export const numbersIn = (Y: Library, update: Uint8Array) => [...Y.parseUpdateMeta(update).from.keys()];

/** An update without the words under some numbers. All that it deletes stays in it. */
export function withoutWords(Y: Library, update: Uint8Array, numbers: number[]): Uint8Array {
  if (numbers.length === 0) return update;
  const allOfThem = new Map(numbers.map((number) => [number, Number.MAX_SAFE_INTEGER]));
  return Y.diffUpdate(update, Y.encodeStateVector(allOfThem));
}

/** What an update has of one user's own words. */
export function wordsBy(Y: Library, userId: string, update: Uint8Array): Uint8Array {
  const isOthers = (number: number) => !isNumberOf(userId, number);
  return withoutWords(Y, update, numbersIn(Y, update).filter(isOthers));
}

/** What an update deletes of the user's own words, and of others' as far as a text went. */
export function deletionsBy(Y: Library, userId: string, update: Uint8Array, extent: Map<number, number>) {
  const deletions = Y.createDeleteSet();
  for (const [number, ranges] of Y.decodeUpdate(update).ds.clients) {
    const end = isNumberOf(userId, number) ? Number.MAX_SAFE_INTEGER : (extent.get(number) ?? 0);
    const within = ranges
      .filter(({ clock }) => clock < end)
      .map(({ clock, len }) => ({ clock, len: Math.min(len, end - clock) }));
    if (within.length > 0) deletions.clients.set(number, within);
  }
  return deletions;
}

/** What a change has deleted of a text; with a user, of their own words. */
export function wordsCut(Y: Library, text: SharedText, { deleteSet }: Transaction, userId?: string): string {
  const isMeant = ({ id }: Item) => userId === undefined || isNumberOf(userId, id.client);
  let cut = '';
  for (let item = text._start; item; item = item.right) {
    const letters = (item.content as Partial<ContentString>).str;
    const isCut = item.deleted && Y.isDeleted(deleteSet, item.id);
    if (letters && (isCut || !item.deleted)) cut += isCut && isMeant(item) ? letters : '\n';
  }
  return cut;
}

/** What an update has beyond some others, deletions included. Nothing where they have all of it. */
export function newsBeyond(Y: Library, known: Uint8Array[], update: Uint8Array): Uint8Array | undefined {
  const all = Y.mergeUpdates(known);
  const extent = Y.encodeStateVectorFromUpdate(all);
  const snapshot = Y.createSnapshot(Y.decodeUpdate(all).ds, Y.decodeStateVector(extent));
  return Y.snapshotContainsUpdate(snapshot, update) ? undefined : Y.diffUpdate(update, extent);
}
