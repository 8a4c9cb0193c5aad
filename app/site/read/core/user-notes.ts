import { DAY } from '../../lib/basics/dates';
import { sameJson } from '../../lib/store/json';
import { changeTime, latest } from '../../lib/store/latest';
import {
  asOrigin,
  isByGuest,
  joinTexts,
  type Origin,
  originAfter,
  originOfRecovered,
  signedBy,
} from '../../lib/store/origin';
import { lastingMap } from '../../lib/store/parts';
import { isRecord, recordIn } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';
import { lastWriting, writersAt } from '../../lib/store/writers';

/** The user's note on one verse. */
export interface UserNoteEntry extends Origin {
  t: string;
  /** When text or tags were last changed; 0 for a note from before times were kept. */
  m: number;
  tags?: string[];
}

/**
 * What the store holds, by verse ("JHN.3.16"). The oldest notes are plain texts. A deleted one leaves an entry
 * without text, or it would come back from a device that still has it.
 */
export type UserNotes = Record<string, UserNoteEntry | string>;

const KEEP_DELETED_MS = 90 * DAY;
const MAX_TAG_LENGTH = 40;

export const userNotesStore: StoreParts<UserNotes> = {
  key: 'bible_user_notes_v1',
  tool: 'bible_notes',
  empty: {},
  parse: asNotes,
  merge: mergeNotes,
  renew: renewNotes,
  written: 't',
  signed: (notes) => signedBy(mapped(notes), ({ m }) => m),
  lasting: lastingMap<UserNoteEntry | string>(
    (note) => (typeof note === 'string' ? 0 : note.m),
    (note) => typeof note !== 'string' && isDeleted(note),
  ),
};

/**
 * Entries in their clean form, but for the oldest texts, with whatever else they hold. So a merge can hand on the very
 * ones that it was given.
 */
function asNotes(value: unknown): UserNotes {
  const notes: UserNotes = {};
  for (const [key, found] of Object.entries(recordIn(value))) {
    if (typeof found === 'string') notes[key] = found;
    else if (isRecord(found)) notes[key] = { ...found, ...(asEntry(found) as UserNoteEntry) };
  }
  return notes;
}

/** All entries, the oldest texts too. */
function mapped(notes: UserNotes): Record<string, UserNoteEntry> {
  const entries = Object.keys(notes).map((key) => [key, asEntry(notes[key])] as const);
  return Object.fromEntries(entries.filter((entry): entry is [string, UserNoteEntry] => entry[1] !== null));
}

/** The note on a verse; null when there is none, or none any more. */
export function noteOn(notes: UserNotes, key: string): UserNoteEntry | null {
  const entry = asEntry(notes[key]);
  return entry && !isDeleted(entry) ? entry : null;
}

/** The notes with a new text on a verse. It keeps the tags; an empty one deletes both. */
export function withText(notes: UserNotes, key: string, text: string, now: number): UserNotes {
  const previous = noteOn(notes, key);
  const t = text.trim();
  if (!t && !previous) return notes;
  return withEntry(notes, key, t ? { ...previous, t } : { t }, now);
}

/** The notes with new tags on a verse. Only a note can have tags. */
export function withTags(notes: UserNotes, key: string, tags: unknown[], now: number): UserNotes {
  const previous = noteOn(notes, key);
  return previous ? withEntry(notes, key, { ...previous, tags }, now) : notes;
}

/** The notes with a changed one, which gets a later time than it had, also where another device's clock is ahead. */
function withEntry(
  notes: UserNotes,
  key: string,
  { t, tags = [] }: { t: string; tags?: unknown[] },
  now: number,
): UserNotes {
  const previous = asEntry(notes[key]);
  const cleaned = cleanTags(tags);
  const entry: UserNoteEntry = {
    t,
    m: changeTime(previous?.m, now),
    ...(cleaned.length > 0 && { tags: cleaned }),
    ...originAfter(previous ? textOf(previous) : undefined, t, now),
  };
  return { ...notes, [key]: entry };
}

/** Merges two devices' notes, verse by verse. Deletions that all must have seen by now are dropped. */
export function mergeNotes(one: UserNotes, other: UserNotes, now = Date.now()): UserNotes {
  const merged: UserNotes = {};
  const dated = (note: UserNotes[string] | undefined) => (typeof note === 'string' ? asEntry(note) : note);
  for (const key of new Set([...Object.keys(one), ...Object.keys(other)])) {
    const [first, second] = [dated(one[key]), dated(other[key])];
    const entry = first && second ? mergeEntries(first, second) : (first ?? second);
    if (entry && !(isDeleted(entry) && entry.m < now - KEEP_DELETED_MS)) merged[key] = entry;
  }
  return merged;
}

const textOf = (note: UserNoteEntry) => ({ ...note, text: note.t, time: note.m });

/**
 * The later tags with the later text. A verse has no History: where two devices wrote without knowing of each other, it
 * has both texts. And a deletion takes only those along that it knew.
 */
function mergeEntries(one: UserNoteEntry, other: UserNoteEntry): UserNoteEntry {
  const later = latest(one, other, ({ m }) => m);
  const earlier = later === one ? other : one;
  if (isDeleted(later) && isByGuest(earlier)) return later;
  const both = joinTexts(textOf(one), textOf(other));
  if (!both || (!both.text && later.m > earlier.m && isTaggedLast(later))) return later;
  const { text: t, ...origin } = both;
  const { m, tags } = later;
  return { t, m, ...(t && tags && { tags }), ...origin };
}

/** Whether its tags were changed after its text. */
const isTaggedLast = (note: UserNoteEntry) =>
  !isDeleted(note) && note.m > lastWriting(note.writers ?? writersAt(note.m)).ts;

/** The earlier notes that read otherwise today, each as a new change, to bring them back. */
function renewNotes(earlier: UserNotes, present: UserNotes, until: number): UserNotes {
  const renewed: UserNotes = {};
  for (const key of Object.keys(earlier)) {
    const [note, rival] = [noteOn(earlier, key), asEntry(present[key])];
    const m = rival?.m ?? 0;
    const isSame = note?.t === rival?.t && sameJson(note?.tags, rival?.tags);
    if (!note || m > until || isSame) continue;
    renewed[key] = {
      t: note.t,
      m: changeTime(m),
      ...(note.tags && { tags: note.tags }),
      ...(rival && originOfRecovered(note, { ...rival, time: m })),
    };
  }
  return renewed;
}

function asEntry(found: unknown): UserNoteEntry | null {
  if (typeof found === 'string') return found ? { t: found, m: 0 } : null;
  if (!isRecord(found)) return null;
  const { t, m, tags } = found;
  return {
    t: String(t ?? ''),
    m: Number(m) || 0,
    ...(Array.isArray(tags) && tags.length > 0 && { tags }),
    ...asOrigin(found),
  };
}

function isDeleted({ t, tags }: UserNoteEntry): boolean {
  return !t && !tags;
}

/** Tags as they are kept: short, without "#", each one once. */
export function cleanTags(tags: unknown[]): string[] {
  const kept = new Map<string, string>();
  for (const tag of tags) {
    const written = String(tag ?? '').replace(/^[\s#]+/, '');
    const text = [...written].slice(0, MAX_TAG_LENGTH).join('').trimEnd();
    const name = text.toLowerCase();
    if (text && !kept.has(name)) kept.set(name, text);
  }
  return [...kept.values()];
}

export interface VerseKey {
  bid: string;
  c: number;
  v: number;
}

export function parseKey(key: string): VerseKey | null {
  const [bid, chapter, verse] = key.split('.');
  const [c, v] = [Number.parseInt(chapter ?? '', 10), Number.parseInt(verse ?? '', 10)];
  return bid && !Number.isNaN(c) && !Number.isNaN(v) ? { bid, c, v } : null;
}
