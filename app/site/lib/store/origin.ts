/**
 * For records with a text and without a History, such as the note on a verse. Where two devices write in one without
 * knowing of each other, both texts stay in it, one below the other.
 */

import { hash32 } from '../basics/hash';
import { sameJson } from './json';
import { changeTime, compareTexts } from './latest';
import { type TimeMember, timeIn } from './merge';
import { parseList } from './records';
import { isRecord } from './storage';
import {
  type Authored,
  asWriters,
  asWriting,
  deviceName,
  haveSeen,
  lastWriting,
  mergeTexts,
  RECOVERY,
  type Writers,
  type Writing,
  writersAfter,
  writersAt,
} from './writers';

/** What a record says of where its text comes from. */
export interface Origin {
  /** By device, when it last changed the text. Without it, the record's own time tells. */
  writers?: Writers;
  /**
   * The texts of devices that didn't know of each other. The record shows them together, until somebody changes it. One stands
   * here alone where the last writer has left none beside it.
   */
  texts?: Writing[];
}

export interface WithText extends Origin {
  text: string;
}

/** A text with the time of its record, which tells of its writers where they aren't noted. */
type Dated = WithText & { time: number };

/** The origin that a record from storage or from outside names. */
export function asOrigin({ writers, texts }: Record<string, unknown>): Origin {
  return {
    ...(isRecord(writers) && { writers: asWriters(writers) }),
    ...(Array.isArray(texts) && { texts: parseList(texts, asWriting) }),
  };
}

/** The origin of a record's text after any change of the record, whose last one was at `time`. */
export function originAfter(before: Dated | undefined, text: string, now = Date.now()): Origin {
  const isRewritten = text !== before?.text;
  const writers = writersAfter({ writers: before?.writers, time: before?.time }, isRewritten, now);
  return { ...(writers && { writers }), ...(!isRewritten && before?.texts && { texts: before.texts }) };
}

/** How the writer is called of whom only this much is known. */
const GUEST = 'guest ';

/** Whether nothing tells that a text was written beside another one, rather than before it. */
export const isByGuest = ({ writers = {} }: Origin): boolean => {
  const names = Object.keys(writers);
  return names.length > 0 && names.every((name) => name.startsWith(GUEST));
};

/**
 * A map's records, with this device as the writer of those that name nobody, as an older Quorvel left them. `time` tells
 * when each was written.
 */
export function signedBy<R extends Origin>(
  records: Record<string, R>,
  time: (record: R) => number,
): Record<string, R> {
  const name = `${GUEST}${deviceName()}`;
  return Object.fromEntries(
    Object.entries(records).map(([key, record]) => [
      key,
      record.writers ? record : { ...record, writers: { [name]: time(record) } },
    ]),
  );
}

/** Whether none of the others has all of the text. */
export const standsAlone = (text: string, _: number, all: string[]) =>
  !all.some((other) => other !== text && other.includes(text));

/** What two versions of a record have as their text; nothing where the later one says it all. */
export function joinTexts(one: Dated, other: Dated): WithText | undefined {
  if ((!one.writers && !other.writers) || sameJson(writersOf(one), writersOf(other))) return undefined;
  const { writers, texts: all } = mergeTexts(authored(one), authored(other));
  const bodies = all.map(({ body }) => body);
  const texts = all.filter(({ body }, place) => standsAlone(body, place, bodies));
  const text = texts.map(({ body }) => body).join('\n\n');
  const last = lastWriting(writers);
  const isByLast = texts.length === 1 && texts.every(({ by, ts }) => by === last.by && ts === last.ts);
  return { text, writers, ...(text && !isByLast && { texts }) };
}

const writersOf = ({ writers, time }: Dated) => writers ?? writersAt(time);

function authored(dated: Dated): Authored {
  const writers = writersOf(dated);
  return { writers, texts: dated.texts ?? [{ ...lastWriting(writers), body: dated.text }] };
}

/** Whether two versions of a record each have a text that the other's writer never saw. */
export function areApart({ writers: one }: Origin, { writers: other }: Origin): boolean {
  if (!one || !other) return false;
  return !haveSeen(one, lastWriting(other)) && !haveSeen(other, lastWriting(one));
}

/**
 * The origin of a text that was joined from all that these writers have written. Every device that joins the same names it
 * the same, and no other text is taken for an earlier one of it.
 */
export function originOfJoined(writers: Writers): Origin {
  const known = Object.entries(writers).sort(([one], [other]) => compareTexts(one, other));
  return {
    writers: { ...writers, [`joined ${hash32(JSON.stringify(known))}`]: lastWriting(writers).ts + 1 },
  };
}

/** The `join` of a merge: the later version of a record, with what the earlier one says that its writer never saw. */
export function withBothTexts<R extends WithText>(time: TimeMember<R>): (later: R, earlier: R) => R {
  return (later, earlier) => {
    const [one, other] = [later, earlier].map((version) => ({ ...version, time: timeIn(version, time) }));
    const both = one && other && joinTexts(one, other);
    return both ? withOrigin({ ...later, text: both.text }, both) : later;
  };
}

/**
 * The origin of a text that recovery brings back. It knows of none that was written since: what the present one says besides
 * stays with it.
 */
export function originOfRecovered({ writers }: Origin, present: Origin & { time: number }): Origin {
  const { ts } = lastWriting(present.writers ?? writersAt(present.time));
  return { writers: { ...writers, [RECOVERY]: changeTime(ts) } };
}

/** A record for recovery. Where it is to prevail over the present one, which its time tells, so does its text. */
export function withRenewedText<R extends Origin>(record: R, present: R | undefined, time: TimeMember<R>): R {
  const isRenewed = present && timeIn(record, time) > timeIn(present, time);
  if (!isRenewed) return record;
  return withOrigin(record, originOfRecovered(record, { ...present, time: timeIn(present, time) }));
}

/** The record with this origin in the place of its own. */
export function withOrigin<R extends Origin>(record: R, { writers, texts }: Origin): R {
  const { writers: _, texts: __, ...rest } = record;
  return { ...rest, ...(writers && { writers }), ...(texts && { texts }) } as R;
}
