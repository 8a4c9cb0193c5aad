import { isWithoutAccount } from '../account';
import type { ArchiveParts } from '../archive';
import { sameJson } from '../json';
import { partOf, tooMany } from '../parts';
import type { Contents } from './contents';
import type { Shelf } from './shelf';
import type { View } from './view';

/** Updates what page storage holds, and takes the oldest records out where they are too many, and safe elsewhere. */
export function tidy<T>(
  store: ArchiveParts<T>,
  { recordsIn }: Contents<T>,
  shelf: Shelf,
  view: View<T>,
): void {
  const { tool, lasting } = store;
  const before = store.recent();
  const value = view.updated(before);
  const recent = recordsIn(value);
  const isAlone = isWithoutAccount();

  /**
   * Whether a part holds the very record, and the account has that part. The device is enough without an account, and
   * where page storage has no room for the record.
   */
  function isSafe(id: string): boolean {
    const part = shelf.parts().get(partOf(tool, id));
    const isKept = part !== undefined && (!part.isChanged || isAlone || store.isRefused());
    return isKept && sameJson(part.records.get(id), recent.get(id));
  }

  const leaving = new Set(tooMany(recent, lasting.changedAt).filter(isSafe));
  if (leaving.size === 0 && value === before) return;
  store.keepRecent(lasting.with(value, new Map([...recent].filter(([id]) => !leaving.has(id)))));
  view.replaceRecent(before, store.recent());
}
