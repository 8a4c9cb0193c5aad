import type { PartRow } from '../../../lib/store/archive';
import { isSameTime } from '../../../lib/store/latest';
import { REMOVALS } from '../../../lib/store/removals';
import { currentUser, timeOfSaving } from './stamps';
import type { Binding, Sync } from './state';
import { refreshTool } from './stores';

/**
 * Brings the removal marks up to date, before another device's row is judged by them. Older ones would let pass what
 * that device has removed, and take out what it has given back.
 */
export async function catchUpOnRemovals(sync: Sync, { holdsRemoved }: Binding): Promise<void> {
  const marks = sync.bindings.get(REMOVALS);
  if (!holdsRemoved || !marks) return;
  const userId = currentUser(sync);
  const row = await sync.service.read(REMOVALS);
  if (!row || currentUser(sync) !== userId) return;
  marks.setLocal(marks.mergeLocal?.(marks.getLocal(), row.data));
  refreshTool(marks, REMOVALS);
}

/**
 * Brings the parts in which a tool's older records lie together with their rows. The tool's own row comes
 * after them: what has left it is in a part. A device that has no room for them goes on without: what was written there is safe
 * only in the account.
 */
export async function exchangeParts(sync: Sync, tool: string, binding: Binding): Promise<void> {
  const userId = currentUser(sync);
  if (!binding.parts || !userId) return;
  /** Once the user has left, their parts are nobody's here, and nobody else's there. */
  const stillOurs = async <Answer>(answer: Promise<Answer>): Promise<Answer> => {
    const given = await answer;
    if (currentUser(sync) !== userId) throw new Error('the user has left');
    return given;
  };
  let times = new Map<string, string>();
  let areMarksNew = false;
  const exchange = binding.parts.exchange({
    async times() {
      times = await stillOurs(sync.service.partTimes(tool));
      areMarksNew = false;
      return times;
    },
    async read(names) {
      const rows = await stillOurs(Promise.all(names.map((name) => sync.service.read(name))));
      const found = names.map((name, index): [string, PartRow | undefined] => [name, rows[index]]);
      const parts = new Map(found.filter((entry): entry is [string, PartRow] => entry[1] !== undefined));
      // A part that was saved since may go with later marks.
      areMarksNew &&= [...parts].every(([name, { updated_at }]) => isSameTime(times.get(name), updated_at));
      if (!areMarksNew) await stillOurs(catchUpOnRemovals(sync, binding));
      areMarksNew = true;
      return parts;
    },
    async save(name, data, seen) {
      const updated_at = timeOfSaving();
      const entry = { tool: name, data, updated_at, seen };
      return (await stillOurs(sync.service.save(userId, entry))) ? updated_at : undefined;
    },
  });
  try {
    await exchange;
    sync.withoutRoom.delete(tool);
  } catch (error) {
    if (!(error instanceof Error) || error.name !== 'QuotaExceededError') throw error;
    console.warn('[Account] no room on this device for older records of', tool);
    sync.withoutRoom.add(tool);
  }
}
