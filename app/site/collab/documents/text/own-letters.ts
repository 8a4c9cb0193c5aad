import type { Snapshot } from 'yjs';
import { isNumberOf } from '../../../lib/live/writers';

type Library = typeof import('yjs');

/** Letters that one page has written one after the other, by their count. */
interface Letters {
  client: number;
  from: number;
  to: number;
}

/** What a user has written between two states of a text, on whichever page. */
export const lettersBy = (userId: string, then: Snapshot, now: Snapshot): Letters[] =>
  [...now.sv].flatMap(([client, to]) => {
    const from = then.sv.get(client) ?? 0;
    return from < to && isNumberOf(userId, client) ? { client, from, to } : [];
  });

export function withoutLetters(Y: Library, { sv, ds }: Snapshot, letters: Letters[]): Snapshot {
  const gone = Y.createDeleteSet();
  for (const { client, from, to } of letters) gone.clients.set(client, [{ clock: from, len: to - from }]);
  return Y.createSnapshot(Y.mergeDeleteSets([ds, gone]), sv);
}

/** A state with some letters more, and nothing else that it lacks of the same pages. */
export function withLetters(Y: Library, { sv, ds }: Snapshot, letters: Letters[]): Snapshot {
  const lacking = letters.flatMap(({ client, from: to }) => {
    const from = sv.get(client) ?? 0;
    return from < to ? { client, from, to } : [];
  });
  const extent = new Map(sv);
  for (const { client, to } of letters) extent.set(client, to);
  return withoutLetters(Y, Y.createSnapshot(ds, extent), lacking);
}

/** How far a text had come before some letters. Others that stand beside them are known. */
export function before(Y: Library, { sv, ds }: Snapshot, letters: Letters[]): Snapshot {
  const extent = new Map(sv);
  for (const { client, from } of letters) {
    if (from > 0) extent.set(client, from);
    else extent.delete(client);
  }
  return Y.createSnapshot(ds, extent);
}
