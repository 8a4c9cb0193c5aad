import { asText, asTime } from '../../lib/basics/values';
import { parseList } from '../../lib/store/records';
import { readJson, removeKey, writeJson } from '../../lib/store/storage';
import { withRoom } from './room';

/** The copies that may lack what somebody has written last, as in an outage, by the rows of their texts. */
const KEY = 'qv_collab_awaited_v1';

export interface AwaitedCopy {
  row: string;
  copy: string;
  /** When it is worth looking again. */
  next: number;
}

export function awaitedCopies(): AwaitedCopy[] {
  return parseList(readJson(KEY), ({ row, copy, next }) => ({
    row: asText(row),
    copy: asText(copy),
    next: asTime(next),
  }));
}

/** Has documents looked after in place of what was known of their texts. */
export function addAwaited(copies: AwaitedCopy[]): void {
  const others = awaitedCopies().filter(({ row }) => copies.every((one) => one.row !== row));
  setAwaited([...others, ...copies]);
}

export function setAwaited(copies: AwaitedCopy[]): void {
  if (copies.length > 0) writeJson(KEY, copies);
  else removeKey(KEY);
}

/** To be called when a page has opened: completes what an earlier one has kept. */
export async function completeCopies(): Promise<void> {
  await window.CloudAccount?.ready;
  if (awaitedCopies().length > 0) await withRoom((room) => room.completeCopies());
}
