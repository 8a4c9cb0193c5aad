import type { PartRow, PartsAccount } from '../archive';
import { isSameTime } from '../latest';
import { recordsOfIds, tooMany } from '../parts';
import { partsDatabase } from '../parts-database';
import type { Contents } from './contents';
import type { Part, Shelf } from './shelf';

/** Other devices may come between so often. */
const MAX_TRIES = 8;

/**
 * So many parts travel at once. On a slow line each try then gets further than the last: what has come or gone stays, however
 * the rest fares.
 */
const AT_ONCE = 4;
/** Those that are here sooner have a fast line, and the rest comes at once: to take in a few costs as much as all. */
const FAST_MS = 1000;

function* inLots<Entry>(all: Entry[]): Generator<Entry[]> {
  for (let start = 0; start < all.length; start += AT_ONCE) yield all.slice(start, start + AT_ONCE);
}

/** Brings the parts here and in the account together. `settle` takes in what came from there, as far as it is awaited. */
export async function exchangeParts<T>(
  account: PartsAccount,
  shelf: Shelf,
  { valueWith, changedAt }: Contents<T>,
  settle: (rows?: Map<string, PartRow>, isAwaited?: (name: string) => boolean) => Promise<void>,
): Promise<void> {
  /** Others may yet go on from earlier versions. After a change of all, these would be as much as the parts themselves. */
  function newest(before: Part['before'] = {}): Part['before'] {
    const known = recordsOfIds(Object.keys(before), (id) => before[id] ?? undefined);
    const leaving = new Set(tooMany(known, changedAt));
    return Object.fromEntries([...known].filter(([id]) => !leaving.has(id)));
  }

  for (let tries = 0; tries < MAX_TRIES; tries++) {
    await settle();
    const times = await account.times();
    const rowOf = (name: string) => shelf.parts().get(name)?.follows;
    const news = new Map(
      [...times]
        .filter(([name, time]) => !isSameTime(rowOf(name), time))
        .map(([name]) => [name, rowOf(name)]),
    );
    // Another page may have taken in or saved a later row than the one that is on its way here.
    const isAwaited = (name: string) => rowOf(name) === news.get(name);
    const coming = [...news.keys()];
    let [areAllKnown, isFast] = [true, false];
    while (coming.length > 0) {
      const start = Date.now();
      const rows = await account.read(coming.splice(0, isFast ? coming.length : AT_ONCE));
      isFast = Date.now() - start < FAST_MS;
      await settle(rows, isAwaited);
      areAllKnown &&= [...rows].every(([name, { updated_at }]) => isSameTime(rowOf(name), updated_at));
    }
    if (!areAllKnown) continue;
    const save = async (part: Part, packed: string) => {
      if (!(await shelf.noteSending(part, packed))) return false;
      const follows = await account.save(part.name, packed, times.has(part.name) ? part.follows : null);
      const { sent: _, ...saved } = { ...part, before: newest(part.before), isChanged: false };
      return follows !== undefined && shelf.write({ ...saved, follows }, false);
    };
    const unsaved = [...shelf.parts().values()].filter(
      ({ name, isChanged }) => isChanged || !times.has(name),
    );
    let areAllSaved = true;
    for (const parts of inLots(unsaved)) {
      const packed: [Part, string][] = [];
      // One after the other: all at once, years of work would hold up the page.
      for (const part of parts)
        packed.push([part, await partsDatabase().pack(JSON.stringify(valueWith(part.records)))]);
      areAllSaved = (await Promise.all(packed.map((each) => save(...each)))).every(Boolean) && areAllSaved;
    }
    if (areAllSaved) return;
  }
  throw new Error('Other devices went on saving parts.');
}
