import { DAY, MINUTE } from '../../lib/basics/dates';
import { sameJson } from '../../lib/store/json';
import { listIn, recordIn } from '../../lib/store/storage';
import { deviceName, isThisDevice } from '../../lib/store/writers';
import { isChanged } from './sync/queue';
import { currentUser, timeOfSaving } from './sync/stamps';
import type { Sync, SyncStatus } from './sync/state';

/** The row in which each device says, by its name, which tools it couldn't send, and since when. */
const ROW = 'unsent_changes';
const CHECK_MS = 5 * MINUTE;
/** What couldn't be sent often goes as soon as the connection is back. */
const PATIENCE_MS = 15_000;
/** A device that has been silent for so long won't send anything any more. */
const LASTS_MS = 90 * DAY;

/** What devices couldn't send. Without it the others would show old work as if it were all there is. */
export interface Unsent {
  /** Tools of which another device has newer work. */
  elsewhere: string[];
  /** This device gives up what it couldn't send. */
  withdraw(): Promise<void>;
}

export function followUnsent(sync: Sync, onNews: () => void): Unsent {
  const unsent: Unsent = { elsewhere: [], withdraw: () => exchange(() => []) };
  let known = { tools: '', at: 0 };
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function exchange(change: (said: string[]) => string[]): Promise<void> {
    const [userId, device] = [currentUser(sync), deviceName()];
    if (!userId || !device) return;
    const row = await sync.service.read(ROW);
    const all = Object.entries(recordIn(row?.data)).map(([name, said]) => [name, recordIn(said)] as const);
    const others = all.filter(([name]) => !isThisDevice(name));
    const fresh = others.map(([, said]) => said).filter(({ at }) => Date.now() - Number(at) < LASTS_MS);
    unsent.elsewhere = [...new Set(fresh.flatMap(({ tools }) => listIn(tools).map(String)))];
    onNews();

    const own = all.filter(([name]) => isThisDevice(name));
    const said = [...new Set(own.flatMap(([, { tools }]) => listIn(tools).map(String)))];
    const tools = change(said);
    if (sameJson(tools, said) || currentUser(sync) !== userId) return;
    const data = {
      ...Object.fromEntries(others),
      ...(tools.length > 0 && { [device]: { at: Date.now(), tools } }),
    };
    await sync.service.save(userId, {
      tool: ROW,
      data,
      updated_at: timeOfSaving(),
      seen: row?.updated_at ?? null,
    });
  }

  function follow({ state, retryIn }: SyncStatus): void {
    if (retryIn || (state !== 'synced' && state !== 'error')) return;
    clearTimeout(timer);
    if (sync.failed.size > 0) timer = setTimeout(tell, PATIENCE_MS);
    else tell();
  }

  function tell(): void {
    const failed = [...sync.failed.keys()].sort();
    const now = Date.now();
    if (failed.join() === known.tools && now - known.at < CHECK_MS) return;
    known = { tools: failed.join(), at: now };
    // Other pages have other tools. Whichever has sent those, they wait no more.
    const waitsElsewhere = (tool: string) => !sync.bindings.has(tool) && isChanged(sync, tool);
    void exchange((said) => [...new Set([...said.filter(waitsElsewhere), ...failed])].sort()).catch(() => {});
  }

  sync.statusListeners.push(follow);
  return unsent;
}
