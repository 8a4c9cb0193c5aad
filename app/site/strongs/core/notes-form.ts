/*
 * Tells the synced store how to read, merge, sign and renew the user's notes on words and verses.
 * The notes lie in two buckets of the same shape, and each operation runs over both through
 * `eachBucket`, so a rule for one holds for the other. A note's `updatedAt` is the time by which
 * the store's helpers compare versions.
 */
import { changeTime } from '../../lib/store/latest';
import { mergeMaps } from '../../lib/store/merge';
import {
  asOrigin,
  originAfter,
  signedBy,
  type WithText,
  withBothTexts,
  withRenewedText,
} from '../../lib/store/origin';
import { lastingInEach, lastingMap } from '../../lib/store/parts';
import { parseMap } from '../../lib/store/records';
import { isRecord } from '../../lib/store/storage';
import type { StoreForm, StoreParts } from '../../lib/store/synced-store';

/** Its text is trimmed, and never empty. */
export interface StrongsNote extends WithText {
  /**
   * It is 0 when the stored value is missing or not a number.
   */
  updatedAt: number;
}

export interface StrongsNotes {
  v: 1;
  /** By Strong's id. */
  lemmas: Record<string, StrongsNote>;
  /** By the query that found the verse, a bar, and the verse's id: "love|26136". */
  occ: Record<string, StrongsNote>;
}

export type Bucket = 'lemmas' | 'occ';

/**
 * The bucket's name keeps equal keys in the two buckets apart: "lemmas/G25" is not "occ/G25".
 */
export const noteId = (bucket: Bucket, key: string) => `${bucket}/${key}`;

/**
 * A new bucket has to be added here as well as to the type, or every operation would drop it.
 */
function eachBucket(make: (bucket: Bucket) => Record<string, StrongsNote>): StrongsNotes {
  return { v: 1, lemmas: make('lemmas'), occ: make('occ') };
}

/**
 * Stored data may have any shape: an entry whose text is blank or no string is left out, and the
 * remaining fields go through `asOrigin`.
 */
function asNote({ text, updatedAt, ...found }: Record<string, unknown>): StrongsNote | undefined {
  return typeof text === 'string' && text.trim()
    ? { text, updatedAt: Number(updatedAt) || 0, ...asOrigin(found) }
    : undefined;
}

/** A note with a new text. */
export function rewritten(note: StrongsNote | undefined, text: string): StrongsNote {
  // `originAfter` gets the time under the name `time`, and undefined for a first note.
  const origin = originAfter(note && { ...note, time: note.updatedAt }, text);
  return { text, updatedAt: changeTime(note?.updatedAt), ...origin };
}

const lastingNotes = lastingMap<StrongsNote>(({ updatedAt }) => updatedAt);

export const notesForm: StoreForm<StrongsNotes> = {
  empty: eachBucket(() => ({})),
  // Anything but a record hands `parseMap` false in place of a bucket.
  parse: (found) => eachBucket((bucket) => parseMap(isRecord(found) && found[bucket], asNote)),
  merge: (one, other) =>
    eachBucket((bucket) =>
      mergeMaps(one[bucket], other[bucket], { time: 'updatedAt', join: withBothTexts('updatedAt') }),
    ),
  records: (notes, sieve) =>
    eachBucket((bucket) => sieve.map(notes[bucket], (key) => noteId(bucket, key), 'updatedAt')),
  written: 'text',
  signed: (notes) => eachBucket((bucket) => signedBy(notes[bucket], ({ updatedAt }) => updatedAt)),
  lasting: lastingInEach<StrongsNotes>({ lemmas: lastingNotes, occ: lastingNotes }),
  // Goes by the keys of the earlier notes: one that exists only in the present is not in the
  // result, and one that is gone from the present is renewed against undefined.
  renew: (earlier, present) =>
    eachBucket((bucket) =>
      Object.fromEntries(
        Object.entries(earlier[bucket]).map(([key, note]) => [
          key,
          withRenewedText(note, present[bucket][key], 'updatedAt'),
        ]),
      ),
    ),
};

/**
 * Saved notes are found by this key, so a changed key would leave them behind.
 */
const KEY = 'zan_strongs_notes_v1';

export const strongsNotesStore: StoreParts<StrongsNotes> = { key: KEY, tool: KEY, ...notesForm };
