import { isWithoutAccount } from '../account';
import type { ArchiveParts } from '../archive';
import { sameJson } from '../json';
import { partOf, tooMany } from '../parts';
import type { Contents } from './contents';
import type { Shelf } from './shelf';
import type { View } from './view';

/** Gives the records in page storage what the parts know of them. */
export function update<T>(store: ArchiveParts<T>, view: View<T>): void {
  keepInstead(store, view, view.updated(store.recent()));
}

function keepInstead<T>(store: ArchiveParts<T>, view: View<T>, value: T): void {
  const before = store.recent();
  if (value === before) return;
  store.keepRecent(value);
  view.replaceRecent(before, store.recent());
}

/**
 * Updates what page storage holds. Out go the oldest records where they are too many, and those that it has no room for; all
 * that is safe elsewhere.
 */
export function tidy<T>(
  store: ArchiveParts<T>,
  { recordsIn, isSame }: Contents<T>,
  shelf: Shelf,
  view: View<T>,
): void {
  const { tool, lasting } = store;
  update(store, view);
  const value = store.recent();
  const recent = recordsIn(value);
  const isAlone = isWithoutAccount();
  const isCrowded = store.isCrowded();

  /**
   * Whether a part holds the very record, and the account has that part. The device is enough without an account, and
   * where page storage has no room for the record.
   */
  function isSafe(id: string): boolean {
    const part = shelf.parts().get(partOf(tool, id));
    const isKept = part !== undefined && (!part.isChanged || isAlone || isCrowded || store.isRefused());
    return isKept && sameJson(part.records.get(id), recent.get(id));
  }

  /** Page storage has refused what the record has become. The next window would change it as it stands there. */
  const stored = recordsIn(store.stored());
  const isOutdated = (id: string) => store.isRefused() && !isSame(recent.get(id), stored.get(id));
  const outdated = [...recent.keys()].filter(isOutdated);

  const leaving = new Set([...tooMany(recent, lasting.changedAt, isCrowded), ...outdated].filter(isSafe));
  if (leaving.size === 0) return;
  keepInstead(store, view, lasting.with(value, new Map([...recent].filter(([id]) => !leaving.has(id)))));
}
