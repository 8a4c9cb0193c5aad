import type { createDeleteSet, ID, Item, Transaction } from 'yjs';

type Library = typeof import('yjs');

/** Where a letter stands that others have moved on. */
export type MovedTo = (letter: ID, item: Item) => ID | undefined;

/**
 * Leads an undo to where the user's words are by now: others may have moved them, or somebody has taken them out and brought them back. The library
 * looks for a stretch of letters by its first one alone, and takes out whatever is one piece with that. So each part that stands somewhere by
 * itself becomes a stretch of its own, here and there.
 */
export function partStretches(
  Y: Library,
  transaction: Transaction,
  written: ReturnType<typeof createDeleteSet>,
  movedTo: MovedTo,
): void {
  const { store } = transaction.doc;
  const split = (id: ID) => void Y.getItemCleanStart(transaction, id);
  Y.iterateDeletedStructs(transaction, written, (item) => {
    if (!(item instanceof Y.Item) || !item.deleted) return;
    if (!item.redone) {
      const home = movedTo(item.id, item);
      const isNext = (at: number) => isBehind(movedTo(letterAt(Y, item.id, at), item), home, at);
      let length = 1;
      while (length < item.length && isNext(length)) length++;
      if (length < item.length) split(letterAt(Y, item.id, length));
      item.redone = home ?? null;
    }
    if (!item.redone) return;
    let { id, length } = item;
    for (let next = item; next.redone; ) {
      id = letterAt(Y, next.redone, id.clock - next.id.clock);
      next = Y.getItem(store, id) as Item;
      length = Math.min(length, next.id.clock + next.length - id.clock);
    }
    if (length < item.length) split(letterAt(Y, item.id, length));
    if (Y.getItem(store, id).length > length) {
      split(id);
      if (Y.getItem(store, id).length > length) split(letterAt(Y, id, length));
    }
  });
}

const letterAt = (Y: Library, { client, clock }: ID, at: number) => Y.createID(client, clock + at);

/** Whether two letters have gone the same way: nowhere, or to places so far apart. */
const isBehind = (letter: ID | undefined, first: ID | undefined, distance: number) =>
  letter?.client === first?.client && (letter?.clock ?? distance) === (first?.clock ?? 0) + distance;
