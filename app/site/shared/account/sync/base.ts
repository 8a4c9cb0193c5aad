import { sameJson } from '../../../lib/store/json';
import { isSameTime } from '../../../lib/store/latest';
import { asOrigin } from '../../../lib/store/origin';
import { isRecord, recordIn } from '../../../lib/store/storage';
import { joinWriters, type Writers } from '../../../lib/store/writers';
import { isUnsaved } from './queue';
import { currentUser, getLocalTs, timeOf, wasSentHere } from './stamps';
import type { Binding, SavedRow, Sync } from './state';
import type { VaultRecord } from './vault';

/** This device's copy of what the account held, or of what was sent since without an answer. */
export async function readCopy(
  sync: Sync,
  tool: string,
  which: 'read' | 'readSent' = 'read',
): Promise<VaultRecord | null> {
  const copy = await sync.vault[which](tool);
  return copy?.userId === currentUser(sync) ? copy : null;
}

/**
 * The row that the tool's value has met last. It may have done so in another window, or before this one was opened. Full
 * storage may have had no room for the row's time: then the device's copy tells.
 */
async function rowMet(sync: Sync, tool: string): Promise<SavedRow | undefined> {
  const stamp = getLocalTs(sync, tool);
  const isMet = (row: SavedRow | undefined) => stamp !== null && isSameTime(stamp, row?.updated_at);
  const known = [sync.met.get(tool), sync.rows.get(tool)].find(isMet);
  if (known) return known;
  const copy = await readCopy(sync, tool);
  if (stamp === null)
    return copy?.data ? { data: copy.data, updated_at: new Date(copy.savedAt).toISOString() } : undefined;
  if (copy?.savedAt !== timeOf(stamp)) return undefined;
  const row = { data: copy.data, updated_at: stamp };
  sync.met.set(tool, row);
  return row;
}

/** What the account had of a tool when this device last met it, as far as that is known. */
export async function dataMet(sync: Sync, tool: string): Promise<unknown> {
  return ((await rowMet(sync, tool)) ?? sync.met.get(tool) ?? sync.rows.get(tool))?.data;
}

/** What the device's unsent changes were made to, if there are any, so that they can be joined with the account's. */
export async function baseOf(
  sync: Sync,
  tool: string,
  binding: Binding,
  row: SavedRow | undefined,
): Promise<unknown> {
  if (!row || !binding.alwaysMerges || !isUnsaved(sync, tool)) return undefined;
  if (wasSentHere(sync, tool, row)) return row.data;
  const time = timeOf(getLocalTs(sync, tool));
  const last = await rowMet(sync, tool);
  // Another window may have met this very row a moment ago, and nothing here began from that.
  const met = time === 0 && timeOf(last?.updated_at) === timeOf(row.updated_at) ? undefined : last;
  // Before the first save there was nothing.
  const sent = met || time === 0 ? await readCopy(sync, tool, 'readSent') : null;
  if (sent?.savedAt !== time) return met?.data;
  // What was in a part alone isn't in the row before.
  const before = (await binding.parts?.inAccount(met?.data ?? null, row.data)) ?? met?.data ?? null;
  if (goesOnFrom(row.data, sent.data, before)) return sent.data;
  return met && withShared(before, sent.data, row.data);
}

/**
 * The base, but for what the row has just as it was sent: another device may have changed something beside it since, and with
 * that the time by which the save would be known.
 */
function withShared(base: unknown, sent: unknown, row: unknown): unknown {
  if (sent === undefined || row === undefined) return base;
  if (sameJson(sent, row)) return row;
  if (isRecord(sent) && isRecord(row)) {
    const was = recordIn(base);
    const members = Object.keys({ ...was, ...sent }).map((name) => [
      name,
      withShared(was[name], sent[name], row[name]),
    ]);
    return Object.fromEntries(members.filter(([, member]) => member !== undefined));
  }
  if (!Array.isArray(sent) || !Array.isArray(row)) return base;
  const [was, here, there] = [base, sent, row].map(byId);
  if (!was || !here || !there) return base;
  return [...new Set([...was.keys(), ...here.keys()])].flatMap(
    (id) => withShared(was.get(id), here.get(id), there.get(id)) ?? [],
  );
}

/** The records of a list; nothing for one whose entries can't be told apart. */
function byId(list: unknown): Map<unknown, unknown> | undefined {
  const records = Array.isArray(list) ? list.filter(isRecord) : [];
  const found = new Map(records.map((record) => [record.id, record]));
  const areNamed = !found.has(undefined) && found.size === (Array.isArray(list) ? list.length : 0);
  return areNamed ? found : undefined;
}

/**
 * Whether a row goes on from what was sent, though nobody has heard that it arrived: it has the time of a change then, under
 * each name that has it, or a later one. Another device may have saved in the same millisecond, but under its own name.
 */
function goesOnFrom(row: unknown, sent: unknown, base: unknown): boolean {
  const last = timesIn(base).reduce((latest, { time }) => Math.max(latest, time), 0);
  const latest = new Map<string, number>();
  const times = new Map<number, number>();
  for (const { name, time } of timesIn(row)) {
    times.set(time, (times.get(time) ?? 0) + 1);
    latest.set(name, Math.max(latest.get(name) ?? 0, time));
  }
  const shared = timesIn(sent).filter(({ time }) => time > last && times.has(time));
  const others = new Set(
    shared.filter(({ name, time }) => (latest.get(name) ?? 0) < time).map(({ time }) => time),
  );
  // A change that names no writer has its time once. Where the row has that more often, it is another device's.
  const isNamed = (wanted: number) =>
    times.get(wanted) === 1 || shared.filter(({ time }) => time === wanted).length > 1;
  const wanted = new Set(shared.map(({ time }) => time).filter((time) => !others.has(time) && isNamed(time)));
  const [own, theirs] = [sent, row].map((data) => recordsOf(wanted, data)) as [Dated[], Dated[]];
  return own.some((one) =>
    theirs.some((other) => other.time === one.time && holds(other.record, one.record)),
  );
}

interface Dated {
  time: number;
  record: Record<string, unknown>;
}

/** The records in a value that have one of these times. */
function recordsOf(times: Set<number>, value: unknown): Dated[] {
  if (times.size === 0 || typeof value !== 'object' || value === null) return [];
  const members: unknown[] = Object.values(value);
  const own = isRecord(value) ? [...times].filter((time) => members.includes(time)) : [];
  return [
    ...own.map((time) => ({ time, record: value as Dated['record'] })),
    ...members.flatMap((member) => recordsOf(times, member)),
  ];
}

/**
 * Whether a record is the other one, of the same time, or was joined with it. After a time that is ahead of all clocks, the
 * next change has the same one on each device: then the two differ.
 */
function holds(record: Dated['record'], other: Dated['record']): boolean {
  const [writers, known] = [writersIn(record), writersIn(other)];
  return sameJson(writers, known) ? sameJson(record, other) : sameJson(joinWriters(writers, known), writers);
}

/** A record's writers, which may be the record itself. */
function writersIn(record: Dated['record']): Writers {
  const isOfTimes = Object.values(record).every((member) => typeof member === 'number');
  return isOfTimes ? (record as Writers) : (asOrigin(record).writers ?? {});
}

/** All times in a value, with the names of the members that hold them. */
const timesIn = (data: unknown) =>
  [...JSON.stringify(data).matchAll(/(?:"([^"]*)":)?\b(\d{13})\b/g)].map(([, name = '', time]) => ({
    name,
    time: Number(time),
  }));
