import { DAY } from '../basics/dates';
import { changeTime, compareTexts } from './latest';
import { mergeMaps } from './merge';
import { type Found, parseMap } from './records';
import { isRecord } from './storage';
import { asWriters, joinWriters, type Writers } from './writers';

/** The marks' key in page storage, and their name in the account. */
export const REMOVALS = 'qv_removed_v1';

/** The last thing that the user did to a record: removed it, or gave it back. */
interface Mark {
  at: number;
  back?: true;
  /**
   * When the version that was removed had last changed. What was written in the record elsewhere, unseen by whoever
   * removed it, wasn't meant. Without it, the mark hides all that is older than itself.
   */
  of?: number;
  /**
   * Who had written in that version, and when. Another device's text may be older than it, and still be unseen: whoever
   * removed the record may have changed it before.
   */
  seen?: Writers;
}

/** The marks of all stores, by tool and id: "notebook/n1x7". */
export type Marks = Record<string, Mark>;

/** All devices must have heard of a removal by then: a browser forgets a page that nobody has opened for so long. */
const LASTS_MS = 400 * DAY;
/** Whoever was away for so long may have missed removals whose marks are gone. So what is merely missing stays away, too. */
export const LONG_ABSENCE = 80 * DAY;
export const wasAwayLong = (since: string | null | undefined) =>
  Date.now() - Date.parse(since ?? '') > LONG_ABSENCE;

/** More characters of JSON text wouldn't fit into one save. */
const MAX_LENGTH = 480_000;
/** So many of them tell of writers, the newest. */
const MAX_WITH_WRITERS = 1500;

export function asMarks(found: unknown): Marks {
  return parseMap(found, ({ at, back, of, seen }) =>
    typeof at === 'number'
      ? {
          at,
          ...(back === true && { back }),
          ...(typeof of === 'number' && { of }),
          ...(isRecord(seen) && { seen: asWriters(seen) }),
        }
      : undefined,
  );
}

export function mergeMarks(one: Marks, other: Marks, now = Date.now()): Marks {
  const lasting = Object.entries(mergeMaps(one, other, { time: 'at', join: joinMarks }))
    .filter(([, { at }]) => now - at <= LASTS_MS)
    .sort(([nameA, a], [nameB, b]) => b.at - a.at || compareTexts(nameA, nameB))
    .map(([name, { seen, ...mark }], place): [string, Mark] => [
      name,
      seen && place < MAX_WITH_WRITERS ? { ...mark, seen } : mark,
    ]);
  const marks = Object.fromEntries(lasting);
  return JSON.stringify(marks).length > MAX_LENGTH ? fairShare(lasting) : marks;
}

/** The later mark. Of two removals, the one may have known a later version than the other. */
function joinMarks(later: Mark, earlier: Mark): Mark {
  const hidesAll = !later.back && later.of === undefined;
  if (hidesAll || earlier.of === undefined) return later;
  const isGivenBack = later.of === undefined;
  const seen = isGivenBack
    ? earlier.seen
    : later.seen && earlier.seen && joinWriters(later.seen, earlier.seen);
  return { ...later, of: Math.max(earlier.of, later.of ?? 0), ...(seen && { seen }) };
}

/**
 * Where there are too many, the largest family loses its oldest: the marks of one tool, or of what one record holds.
 * A thousand things filed at once must not bring back a note that was deleted last week.
 */
function fairShare(newestFirst: [string, Mark][]): Marks {
  const sizes = new Map<string, number>();
  const ranked = newestFirst.map((entry) => {
    const family = entry[0].split('/').slice(0, -1).slice(0, 2).join('/');
    const rank = sizes.get(family) ?? 0;
    sizes.set(family, rank + 1);
    return { entry, rank };
  });
  let left = MAX_LENGTH - 1;
  const fitting = ranked
    .sort((a, b) => a.rank - b.rank)
    .filter(({ entry: [name, mark] }) => {
      left -= JSON.stringify({ [name]: mark }).length - 1;
      return left > 0;
    });
  return Object.fromEntries(fitting.map(({ entry }) => entry));
}

/** The marks are a store themselves. */
export const marksStore = { key: REMOVALS, tool: REMOVALS, empty: {}, parse: asMarks, merge: mergeMarks };

/** When the user removed a record; nothing where they didn't, gave it back, or wrote what the removal didn't know. */
export function removedAt(
  marks: Marks,
  tool: string,
  id: string,
  { record, changedAt = 0, standing }: Found,
): number | undefined {
  const mark = marks[`${tool}/${id}`];
  if (!mark || mark.back || standing === 'needed') return undefined;
  const last = standing === 'begun' && mark.seen ? mark.at : (mark.of ?? mark.at);
  const isMeant = last >= changedAt;
  return isMeant && !holdsUnseen(record, mark.seen) ? mark.at : undefined;
}

/** When a thing was given, where that was after its holder had been begun anew: whoever gave it may not have heard of that. */
export function givenSince(marks: Marks, tool: string, id: string, holder: string): number | undefined {
  const [given, removal] = [marks[`${tool}/${id}`], marks[`${tool}/${holder}`]];
  const isBegunAnew = removal && !removal.back && removal.of === undefined;
  return given?.back && isBegunAnew && given.at > removal.at ? given.at : undefined;
}

/** Whether a thing went with its holder alone, which stands after all. */
export function isBackWith(
  marks: Marks,
  tool: string,
  id: string,
  holder: string,
  changedAt: number | undefined,
): boolean {
  const [removal, deletion] = [marks[`${tool}/${id}`], marks[`${tool}/${holder}`]];
  if (!removal || !deletion || deletion.back || removal.at > deletion.at) return false;
  return removedAt(marks, tool, holder, { record: undefined, changedAt }) === undefined;
}

function holdsUnseen(record: unknown, seen: Writers | undefined): boolean {
  const writers = seen && writersIn(record);
  return writers !== undefined && Object.entries(writers).some(([by, ts]) => ts > (seen?.[by] ?? -1));
}

const writersIn = (record: unknown) =>
  isRecord(record) && isRecord(record.writers) ? asWriters(record.writers) : undefined;

/** Whether a removed record was begun anew: then the removal goes for all that anybody still has of the former one. */
const isBegunAnew = (mark: Mark | undefined, { standing, changedAt = 0 }: Found) =>
  standing === 'begun' && mark?.of !== undefined && !mark.back && mark.at + 1 < changedAt;

/** One change of a store: its records before and after, and which of them the user has removed. */
interface Change {
  before: Map<string, Found>;
  after: Map<string, Found>;
  removed: string[];
  /** Records hold nothing that whoever removes them might not have seen. */
  onlyAdded?: boolean;
}

/** The marks after a change; the very same where it needs none. What is merely missing afterwards gets no mark. */
export function withChange(marks: Marks, tool: string, { before, after, removed, onlyAdded }: Change): Marks {
  const added: Marks = {};
  const lastMarked = (id: string) => marks[`${tool}/${id}`]?.at ?? 0;
  for (const [id, found] of after) {
    // What was there before, no mark hides.
    if (before.get(id)?.record === found.record) continue;
    const mark = marks[`${tool}/${id}`];
    const isRemoved = mark !== undefined && !mark.back;
    // What has no time needs the mark to outlast a removal that this device hasn't heard of yet. One that hadn't seen all of it
    // is taken back: an older Quorvel would go by that.
    const isGiven = found.changedAt === undefined && (!before.has(id) || isRemoved);
    // What it is needed by may go later.
    const alone = found.standing === 'needed' ? { ...found, standing: undefined } : found;
    if (isGiven || removedAt(marks, tool, id, alone) !== undefined) {
      added[`${tool}/${id}`] = { at: changeTime(lastMarked(id)), back: true };
    } else if (!before.has(id) && isBegunAnew(mark, found)) {
      const at = lastMarked(id) + 1;
      added[`${tool}/${id}`] = { at };
      // What this device has seen in the former one goes with it, though a clock that is ahead has given it later.
      for (const [name, inner] of Object.entries(marks)) {
        if (name.startsWith(`${tool}/${id}/`) && inner.back && inner.at > at)
          added[name] ??= { at: inner.at + 1 };
      }
    }
  }
  for (const id of removed) {
    const versions = [before, after].flatMap((records) => records.get(id) ?? []);
    const times = versions.flatMap(({ changedAt }) => changedAt ?? []);
    const seen = versions.map(({ record }) => writersIn(record)).find((writers) => writers);
    const at = changeTime(Math.max(lastMarked(id), ...times));
    const isTold = (times.length > 0 || seen) && !onlyAdded;
    added[`${tool}/${id}`] = isTold ? { at, of: Math.max(0, ...times), ...(seen && { seen }) } : { at };
  }
  return Object.keys(added).length > 0 ? mergeMarks(marks, added) : marks;
}
