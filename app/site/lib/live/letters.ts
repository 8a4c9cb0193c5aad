import type { ContentString, ID, Item, Text as SharedText, Transaction } from 'yjs';

type Library = typeof import('yjs');

// Each letter of a shared text has a name of its own for good: the number of its writer's page, and which of that page's letters it is.

/** Letters that were written one after the other, by the name of the first. */
export interface Letters {
  client: number;
  clock: number;
  length: number;
}

export const lettersIn = ({ id, length }: Item): Letters => ({ client: id.client, clock: id.clock, length });

export const firstOf = ({ client, clock }: Letters): ID => ({ client, clock });
export const lastOf = ({ client, clock, length }: Letters): ID => ({ client, clock: clock + length - 1 });

export const holds = ({ client, clock, length }: Letters, id?: ID | null) =>
  id?.client === client && id.clock >= clock && id.clock < clock + length;

/** The letter of that name, also one that was deleted. A strange page may tell of letters that there are not. */
export function letterOf(Y: Library, { doc }: SharedText, id: ID): string {
  if (!doc || id.clock >= Y.getState(doc.store, id.client)) return '';
  const item = Y.getItem(doc.store, id);
  return (item.content as Partial<ContentString>).str?.[id.clock - item.id.clock] ?? '';
}

/** The letter before another, or the one that was there. */
export function letterBefore(Y: Library, { doc }: SharedText, { client, clock }: ID): ID | undefined {
  if (!doc || clock >= Y.getState(doc.store, client)) return undefined;
  const item = Y.getItem(doc.store, { client, clock }) as Item;
  if (clock > item.id.clock) return { client, clock: clock - 1 };
  let last = item.left;
  while (last && !('str' in last.content)) last = last.left;
  return last ? lastOf(lettersIn(last)) : undefined;
}

/** Letters of a text as a change has found or brought them. */
export interface Piece extends Letters {
  words: string;
  state: 'there' | 'cut' | 'new';
  item: Item;
}

/** What is deleted and written at once. */
export type Change = Pick<Transaction, 'beforeState' | 'deleteSet'>;

/**
 * What a text said before a change, with what that has brought. The library joins what is deleted to what had been deleted beside it, so each letter
 * is asked for.
 */
export function piecesOf(text: SharedText, change: Change): Piece[] {
  const pieces: Piece[] = [];
  for (let item = text._start; item; item = item.right) {
    const { str: words } = item.content as Partial<ContentString>;
    const { id, deleted } = item;
    const known = change.beforeState.get(id.client) ?? 0;
    if (!words) continue;
    if (!deleted) {
      pieces.push({ ...lettersIn(item), words, state: id.clock >= known ? 'new' : 'there', item });
      continue;
    }
    for (const { clock, len } of change.deleteSet.clients.get(id.client) ?? []) {
      const from = Math.max(clock, id.clock);
      const length = Math.min(clock + len, id.clock + item.length, known) - from;
      const at = from - id.clock;
      const cut = { client: id.client, clock: from, length, words: words.slice(at, at + length) };
      if (length > 0) pieces.push({ ...cut, state: 'cut', item });
    }
  }
  return pieces;
}

/** Whether letters were written behind some of these. Between the two may be what nobody sees. */
export function goesOnWith(Y: Library, { item }: Piece, some: Set<Item>): boolean {
  const store = item.parent instanceof Y.Text ? item.parent.doc?.store : undefined;
  const behind = ({ origin }: Item) => (store && origin ? (Y.getItem(store, origin) as Item) : null);
  let last = behind(item);
  while (last && (last.deleted || !last.countable) && !some.has(last))
    last = 'str' in last.content ? last.left : behind(last);
  return last !== null && some.has(last);
}

/** The letters of a change that were just cut. */
export const cutIn = (pieces: Piece[]) =>
  new Set(pieces.filter(({ state }) => state === 'cut').map(({ item }) => item));

/** A stretch of a text, the letters that it has, and the one behind them. */
export interface Stretch {
  words: string;
  letters: Letters[];
  next?: ID;
}

/** The stretches of a change that were cut, or written, each as a whole. */
export function stretchesOf(pieces: Piece[], state: Piece['state']): Stretch[] {
  const stretches: Stretch[] = [];
  let open: Stretch | undefined;
  for (const piece of pieces) {
    if (piece.state !== state) {
      if (open) open.next = firstOf(piece);
      open = undefined;
      continue;
    }
    if (!open) {
      open = { words: '', letters: [] };
      stretches.push(open);
    }
    open.words += piece.words;
    open.letters.push(piece);
  }
  return stretches;
}

/** The letters of a part of a stretch. */
export function lettersAt({ letters }: Stretch, at: number, length: number): Letters[] {
  let begin = 0;
  return letters.flatMap((own) => {
    const from = Math.max(at - begin, 0);
    const to = Math.min(at + length - begin, own.length);
    begin += own.length;
    return from < to ? { client: own.client, clock: own.clock + from, length: to - from } : [];
  });
}

/** Letters without some of them. */
export function without(letters: Letters[], some: Letters[]): Letters[] {
  return some.reduce(
    (all, { client, clock, length }) =>
      all.flatMap((one) => {
        if (one.client !== client) return one;
        const end = one.clock + one.length;
        const [to, from] = [Math.min(end, clock), Math.max(one.clock, clock + length)];
        return [
          { client, clock: one.clock, length: to - one.clock },
          { client, clock: from, length: end - from },
        ].filter((rest) => rest.length > 0);
      }),
    letters,
  );
}

/** Where letters stand in a text, from the last to the first. */
export function placesOf(text: SharedText, letters: Letters[]): { at: number; length: number }[] {
  const places: { at: number; length: number }[] = [];
  let at = 0;
  for (let item = text._start; item; item = item.right) {
    if (item.deleted || !item.countable) continue;
    const { client, clock } = item.id;
    for (const own of letters) {
      const from = Math.max(own.clock, clock);
      const to = Math.min(own.clock + own.length, clock + item.length);
      if (own.client === client && from < to) places.push({ at: at + from - clock, length: to - from });
    }
    at += item.length;
  }
  return places.sort((one, other) => other.at - one.at);
}
