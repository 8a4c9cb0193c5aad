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
  /** Names what the text said when this device last looked, and since when it has known it so. */
  seen?: string;
  since?: number;
}

export function awaitedCopies(): AwaitedCopy[] {
  return parseList(readJson(KEY), ({ row, copy, next, seen, since }) => ({
    row: asText(row),
    copy: asText(copy),
    next: asTime(next),
    seen: asText(seen),
    since: asTime(since),
  }));
}

/** Has documents looked after, each in place of the one that was to have the rest of its text. */
export function addAwaited(copies: AwaitedCopy[]): void {
  const entries = new Map(awaitedCopies().map((entry) => [entry.row, entry]));
  for (const copy of copies) entries.set(copy.row, { ...entries.get(copy.row), ...copy });
  setAwaited([...entries.values()]);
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
