import type { StoreForm } from './synced-store';

/** By its id, whether each folder holds anything; `used` are the ids that records name. */
export function holdersAmong(ids: string[], used: unknown[]): Map<string, boolean> {
  const inUse = new Set(used);
  return new Map(ids.map((id) => [id, inUse.has(id)]));
}

/** An earlier value for recovery, with nothing in a folder that was deleted then, and stands again by now. */
export function asFiledThen<T>(
  { holders, unfiled }: StoreForm<T>,
  earlier: T,
  present: T,
  laterFolders?: string[],
): T {
  if (!unfiled) return earlier;
  const then = holders?.(earlier);
  const others = laterFolders ?? [...(holders?.(present).keys() ?? [])].filter((id) => !then?.has(id));
  return others.length > 0 ? unfiled(earlier, new Set(others)) : earlier;
}

/** The folders of another time that recovery has emptied, since all that they held is back where it was. */
export function emptiedFolders<T>(
  { holders, spelledAs }: StoreForm<T>,
  { before, restored, earlier }: Record<'before' | 'restored' | 'earlier', T>,
  heldBefore?: Map<string, unknown>,
): string[] {
  if (!holders) return [];
  const [held, then] = [holders(before, heldBefore), holders(spelledAs?.(earlier, restored) ?? earlier)];
  return [...holders(restored)]
    .filter(([id, isHolding]) => !isHolding && held.get(id) && !then.has(id))
    .map(([id]) => id);
}
