import { isWithoutAccount } from '../account';
import type { ArchiveParts, PartRow } from '../archive';
import { type ById, coveredOf, outdatedParts, recordsOfIds, sameRecords, tooMany } from '../parts';
import { partsDatabase } from '../parts-database';
import { randomTail } from '../record-id';
import { wasAwayLong } from '../removals';
import { LONGEST_RECENT } from '../sizes';
import { isRecord, recordIn } from '../storage';
import type { Contents } from './contents';
import type { Meeting } from './meetings';
import type { Part, Shelf } from './shelf';

type Find = (id: string) => unknown;

/**
 * Writes the parts that have to change: for rows that came from the account, for records that move in, have changed or
 * are gone. False where another page was quicker. `met` has what the recent records have joined of the tool's own row: a
 * part may have earlier versions of the same.
 */
export type Renew = (rows: Map<string, PartRow>, inAccount: Find, met: ById) => Promise<boolean>;

/**
 * `show` is given all parts as they are to be, and `meet` the records that are here and were changed there. Both come before
 * anything is written: another page would send what the store has yet to join, and what somebody gives back while its part
 * is written without it would be taken for safe there.
 */
export function createRenewal<T>(
  store: ArchiveParts<T>,
  contents: Contents<T>,
  shelf: Shelf,
  show: (parts: Map<string, ById>) => void,
  meet: (meetings: Map<string, Meeting>) => void,
): Renew {
  const { tool, lasting } = store;
  const { recordsIn, valueWith, isSame } = contents;

  /** What a row holds; nothing where it can't be read, and then this device's part takes its place. */
  async function unpack({ data }: PartRow): Promise<ById | undefined> {
    try {
      return recordsIn(store.parse(JSON.parse(await partsDatabase().unpack(String(data)))));
    } catch (error) {
      console.error('[Store] unreadable part of', tool, error);
      return undefined;
    }
  }

  /** All records that the device would have with these parts. Merged anew: a writer may have left something out. */
  const allWith = (parts: Map<string, ById>): ById =>
    recordsIn(
      store.merge(store.recent(), valueWith(new Map([...parts.values()].flatMap((part) => [...part])))),
    );

  /** What a part holds after another device has saved it: that, with what was changed here. */
  function joined(own: Part | undefined, received: ById, here: ById, inAccount: Find): ById {
    // What was removed there so long ago has no mark any more.
    const isGone = (id: string) => wasAwayLong(own?.follows) && isSame(here.get(id), inAccount(id));
    const others = [...(own?.records.keys() ?? [])].filter((id) => !received.has(id) && !isGone(id));
    const ids = [...received.keys(), ...others];
    const [ours, base] = [(id: string) => here.get(id), inAccount].map((find) =>
      valueWith(recordsOfIds(ids, find)),
    );
    const both = recordsIn(store.merge(valueWith(received), ours as T, base));
    const recent = recordsIn(store.recent());
    // What was changed only here goes by the tool's row, as long as it is among the recent ones.
    const isOnlyOurs = (id: string, record: unknown) =>
      recent.has(id) &&
      !lasting.isClosed?.(record) &&
      received.has(id) &&
      isSame(received.get(id), inAccount(id));
    return new Map([...both].map(([id, record]) => [id, isOnlyOurs(id, record) ? received.get(id) : record]));
  }

  function meetingsOf(
    received: Map<string, ById>,
    here: ById,
    present: ById,
    inAccount: Find,
  ): Map<string, Meeting> {
    const meetings = new Map<string, Meeting>();
    for (const [id, record] of [...received.values()].flatMap((records) => [...records])) {
      const meeting = {
        own: here.get(id),
        received: record,
        present: present.get(id),
        base: inAccount(id),
      };
      const isNews = !isSame(record, meeting.base) && !isSame(record, meeting.own);
      if (isNews && meeting.own !== undefined && meeting.present !== undefined) meetings.set(id, meeting);
    }
    return meetings;
  }

  /** The account's version of a record that is deleted or locked here: none of its text is to stay. */
  function closedBefore(record: unknown, version: unknown): unknown {
    const covered = isRecord(record) && coveredOf(lasting, record);
    return covered && isRecord(version) ? { ...version, ...covered } : null;
  }

  /** Of each record that differs from the account's part, what the account has: of one that moves in, in the tool's own row. */
  function before(records: ById, inPart: Find, met: ById): Part['before'] {
    const changed = [...records].filter(([id, record]) => !isSame(record, inPart(id)));
    return Object.fromEntries(
      changed.map(([id, record]) => {
        const version = inPart(id) ?? (isSame(record, met.get(id)) ? null : met.get(id)) ?? null;
        return [id, lasting.isClosed?.(record) ? closedBefore(record, version) : version];
      }),
    );
  }

  function write(name: string, records: ById, met: ById, row?: PartRow, received?: ById): Promise<boolean> {
    const last = shelf.parts().get(name);
    const follows = (row ? row.updated_at : last?.follows) ?? null;
    const isChanged = !received || !sameRecords(records, received);
    const noted = {
      name,
      follows,
      isChanged,
      ...(!row && last?.sent && { sent: last.sent }),
      ...(isChanged && {
        before: before(records, received ? (id) => received.get(id) : shelf.inAccount, met),
      }),
    };
    return last && sameRecords(records, last.records)
      ? shelf.write({ ...noted, version: last.version, records: last.records }, false)
      : shelf.write({ ...noted, version: randomTail(10), records }, true);
  }

  /**
   * What the account has of a record that is in a part and in the tool's own row, too; nothing once it is removed. `base` is
   * what the part had before: each has changed members since. Of a text that both have anew, the later one stands alone, since it
   * may go on from the other.
   */
  function latestOf(id: string, inPart: unknown, inRow: unknown, base?: unknown): unknown {
    if (inPart === undefined || inRow === undefined) return inPart ?? inRow;
    const alone = (record: unknown) => valueWith(new Map([[id, record]]));
    const merged = (since?: T) => recordsIn(store.merge(alone(inPart), alone(inRow), since)).get(id);
    const latest = merged();
    const both = base === undefined ? latest : merged(alone(base));
    if (!isRecord(latest) || !isRecord(both) || both === latest) return latest;
    const isOfOne = (name: string) =>
      [inPart, inRow].some((version) => recordIn(version)[name] === both[name]);
    const texts = Object.entries(latest).filter(
      ([name, value]) => typeof value === 'string' && !isOfOne(name),
    );
    return { ...both, ...Object.fromEntries(texts) };
  }

  /**
   * All records, but those that stay among the recent ones as their parts have them: a change goes to the account by one row
   * alone. By two, each of two devices could save its own version, and neither would hear of the other's. What a part has yet
   * to send, since page storage had no room for it, goes as the account has it by now; and as it is here, as long as there is still
   * no room, or nothing in the account.
   */
  function asPartsHave(
    parts: Map<string, ById>,
    all: ById,
    recent: ById,
    moving: string[],
    inAccount: Find,
  ): ById {
    const leaving = new Set(moving);
    const inParts = new Map([...parts.values()].flatMap((records) => [...records]));
    const stays = (id: string, record: unknown) =>
      recent.has(id) && !leaving.has(id) && inParts.has(id) && !lasting.isClosed?.(record);
    const hasRoom = !store.isRefused();
    const inPart = (id: string) => (shelf.isUnsent(id) ? hasRoom && inAccount(id) : inParts.get(id));
    return new Map([...all].map(([id, record]) => [id, (stays(id, record) && inPart(id)) || record]));
  }

  /** The recent records that page storage has refused, or has an earlier version of. */
  function unstored(recent: ById): string[] {
    const stored = recordsIn(store.stored());
    return [...recent.keys()].filter((id) => !isSame(recent.get(id), stored.get(id)));
  }

  /**
   * The recent records that leave for their parts: the oldest. But a change reaches the account by the tool's own row first,
   * where it meets those of other devices. Only of more than that takes, the account gets some by their parts: at first those
   * that the row has never had.
   */
  function leaving(recent: ById, met: ById): string[] {
    const oldest = tooMany(recent, lasting.changedAt, store.isCrowded());
    if (store.isCrowded()) return [...new Set([...oldest, ...unstored(recent)])];
    if (isWithoutAccount() || store.isRefused()) return oldest;
    const isSaved = (id: string) => isSame(recent.get(id), met.get(id));
    const hasRoom = (going: string[]) => {
      const staying = new Map(recent);
      for (const id of going) staying.delete(id);
      return JSON.stringify([...staying]).length <= LONGEST_RECENT;
    };
    const choices = [oldest.filter(isSaved), oldest.filter((id) => isSaved(id) || !met.has(id))];
    return choices.find(hasRoom) ?? oldest;
  }

  return async (rows, known, met) => {
    const [saved, received] = [new Map<string, ById>(), new Map<string, ById>()];
    const sentHere: ById = new Map();
    const inAccount: Find = (id) => latestOf(id, sentHere.get(id) ?? known(id), met.get(id));
    for (const [name, row] of rows) {
      const records = await unpack(row);
      saved.set(name, records ?? new Map());
      if (!records) continue;
      if (shelf.wasSentHere(name, row.data)) for (const [id, record] of records) sentHere.set(id, record);
      received.set(
        name,
        recordsOfIds(records.keys(), (id) => latestOf(id, records.get(id), met.get(id), known(id))),
      );
    }
    const parts = shelf.parts();
    const present = new Map([...parts].map(([name, { records }]) => [name, records]));
    const here = allWith(present);
    for (const [name, records] of received)
      present.set(name, joined(parts.get(name), records, here, inAccount));
    const next = received.size > 0 ? allWith(present) : here;
    const meetings = meetingsOf(received, here, next, inAccount);
    if (meetings.size > 0) {
      // What the store then joins has to be later than both versions.
      show(present);
      meet(meetings);
    }
    const all = meetings.size > 0 ? allWith(present) : next;

    const recent = recordsIn(store.recent());
    const moving = leaving(recent, met);
    const news: ById = new Map([...saved.values()].flatMap((records) => [...records]));
    const outdated = outdatedParts(
      tool,
      present,
      asPartsHave(present, all, recent, moving, (id) => news.get(id) ?? inAccount(id)),
      moving,
    );
    show(new Map([...present, ...outdated]));
    const written = [...new Set([...outdated.keys(), ...rows.keys()])].map((name) => {
      const records = outdated.get(name) ?? present.get(name) ?? new Map();
      return write(name, records, met, rows.get(name), saved.get(name));
    });
    return (await Promise.all(written)).every(Boolean);
  };
}
