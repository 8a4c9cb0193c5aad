import type { SupabaseClient } from '@supabase/supabase-js';
import { debounced } from '../basics/timing';
import { OWNER_KEY } from './account';
import { sameJson } from './json';
import { randomTail } from './record-id';
import { readJson, readText, recordIn, removeKey, writeJson } from './storage';

/** Rows of the service in which others read what a store's records say. */
export interface SharedRows {
  table: string;
  /** The columns that tell whose a row is, and of which record. */
  owner: string;
  record: string;
  /** What else marks them. */
  only?: Record<string, string>;
  /** Given for copies that are sent to friends, who note here when they take one in: until then a lock takes it back, no deletion. */
  takenAt?: string;
}

/** Rows of the service that say what a record says now, rather than at one moment. */
export interface FollowingRows<R = unknown> extends Pick<SharedRows, 'table' | 'record'> {
  /** What their columns are to hold. */
  columnsOf(record: R): Record<string, unknown>;
}

/** A store's records once all are there. */
export interface Settled {
  /** What has become of one, as far as that is certain: one that is merely missing may still be on its way to this device. */
  fateOf(id: string): 'deleted' | 'locked' | undefined;
  find(id: string): unknown;
}

/** Tells pages that the device and the account have met, after a sign-in or an outage. */
export const ACCOUNT_MET = 'qv:account-met';

/** By duty, the last try to do it. It is there while the service may still hand out what has gone. */
const DUE_KEY = 'qv_withdrawal_due_v1';
/** A changed text reaches its readers when its writer rests for so long. */
const REST_MS = 2000;

const dueTries = () => recordIn(readJson(DUE_KEY));

/** Follows a tool's name, where its changes are to be told rather than what has gone. */
const CHANGES = '/changes';

/** The tools of which others may still read something that has gone. */
export const toolsToWithdraw = () => Object.keys(dueTries()).map((duty) => duty.replace(CHANGES, ''));

/**
 * What has to be done at the service. Where it can't be at once, it is as soon as the account can be reached, by whichever page
 * has the tool then.
 */
function createDuty(duty: string, work: (client: SupabaseClient, userId: string) => Promise<boolean>) {
  function note(): string {
    const attempt = randomTail(8);
    writeJson(DUE_KEY, { ...dueTries(), [duty]: attempt });
    return attempt;
  }

  async function run(): Promise<void> {
    if (readText(OWNER_KEY) === null) return;
    const attempt = note();
    const [client, user] = [window.CloudAccount?.getSupabaseClient(), window.CloudAccount?.getUser()];
    if (!client || !user || !(await work(client, user.id))) return;
    const { [duty]: last, ...others } = dueTries();
    // There may be more to do since.
    if (last !== attempt) return;
    if (Object.keys(others).length > 0) writeJson(DUE_KEY, others);
    else removeKey(DUE_KEY);
  }

  const goOn = () => {
    if (duty in dueTries()) void run();
  };
  window.addEventListener(ACCOUNT_MET, goOn);
  goOn();
  return { note, run };
}

/** Gives what takes back all that others can read of a tool's deleted and locked records. */
export function createWithdrawal(
  tool: string,
  places: SharedRows[],
  settled: () => Promise<Settled>,
): () => Promise<void> {
  const { run } = createDuty(tool, async (client, userId) => {
    const { fateOf } = await settled();
    const withdrawals = places.map(async ({ table, owner, record, only, takenAt }) => {
      const own = { [owner]: userId, ...only };
      const found = client.from(table).select(record).match(own);
      const { data } = await (takenAt ? found.is(takenAt, null) : found).returns<Record<string, string>[]>();
      if (!data) return false;
      const isOver = (id: string) => (takenAt ? fateOf(id) === 'locked' : fateOf(id) !== undefined);
      const over = [...new Set(data.map((row) => row[record] ?? ''))].filter(isOver);
      if (over.length === 0) return true;
      const { error } = await client.from(table).delete().match(own).in(record, over);
      return !error;
    });
    return (await Promise.all(withdrawals)).every(Boolean);
  });
  return run;
}

/** Gives what to call after each change of a tool's records, so that others read them as they are now. */
export function createFollowing(
  tool: string,
  { table, record, columnsOf }: FollowingRows,
  settled: () => Promise<Settled>,
): () => void {
  const { note, run } = createDuty(tool + CHANGES, async (client) => {
    const { fateOf, find } = await settled();
    const { data } = await client.from(table).select().returns<Record<string, unknown>[]>();
    const renewals = data?.map(async (row) => {
      const id = String(row[record]);
      const present = fateOf(id) ? undefined : find(id);
      const columns = present ? columnsOf(present) : {};
      if (Object.keys(columns).every((name) => sameJson(columns[name], row[name]))) return true;
      const { error } = await client.from(table).update(columns).eq(record, id);
      return !error;
    });
    return renewals !== undefined && (await Promise.all(renewals)).every(Boolean);
  });
  let isNoted = false;
  const runSoon = debounced(REST_MS, () => {
    isNoted = false;
    void run();
  });
  return () => {
    if (readText(OWNER_KEY) === null) return;
    // The page may close before.
    if (!isNoted) note();
    isNoted = true;
    runSoon();
  };
}
