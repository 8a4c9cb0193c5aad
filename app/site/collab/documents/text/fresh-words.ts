import type { RelativePosition, Text as SharedText, Transaction } from 'yjs';
import { indexOf } from '../../../lib/live/places';
import type { TextEdit } from '../../../lib/live/text-edit';
import { sentenceRanges } from './compare';

type Library = typeof import('yjs');
type Deletions = Transaction['deleteSet'];
type Range = [from: number, to: number];

/** So long somebody may think over the rest of a sentence. */
const JUST_MS = 30_000;
const REMEMBERED_MS = 10 * 60_000;

/** Knows what other pages have lately written in a text, and deleted from it. */
export function createFreshWords(Y: Library, text: SharedText) {
  interface Place {
    at: number;
    from: RelativePosition;
    to: RelativePosition;
  }
  let written: Place[] = [];
  let deleted: { at: number; deletions: Deletions }[] = [];
  /** What an earlier version has brought back. It may stand in one sentence with what somebody is writing. */
  const restored: Place[] = [];

  const placeOf = (at: number, { length }: string): Place => ({
    at: Date.now(),
    from: Y.createRelativePositionFromTypeIndex(text, at),
    to: Y.createRelativePositionFromTypeIndex(text, at + length, -1),
  });
  const rangeOf = ({ from, to }: Place): Range => [indexOf(Y, text.doc, from), indexOf(Y, text.doc, to)];

  return {
    note(edits: TextEdit[], deletions: Deletions): void {
      const isRemembered = ({ at }: { at: number }) => at > Date.now() - REMEMBERED_MS;
      written = written.filter(isRemembered);
      deleted = deleted.filter(isRemembered);
      for (const { at, inserted } of edits) if (inserted) written.push(placeOf(at, inserted));
      if (edits.some(({ removed }) => removed > 0)) deleted.push({ at: Date.now(), deletions });
    },
    noteRestored(at: number, words: string): void {
      restored.push(placeOf(at, words));
    },
    /** What others have deleted since a time, or just before. */
    deletedSince(time: number): Deletions {
      const since = deleted.filter(({ at }) => at > time - JUST_MS);
      return Y.mergeDeleteSets(since.map(({ deletions }) => deletions));
    },
    /** The stretches of the text without the sentences in which others have written since a time, or just before. */
    withoutThoseSince(time: number): Range[] {
      const fresh = written.filter(({ at }) => at > time - JUST_MS).map(rangeOf);
      const back = restored.map(rangeOf);
      return sentenceRanges(text.toString()).flatMap(([start, end]): Range[] => {
        const inside = fresh.filter(([from, to]) => from < end && to > start);
        if (inside.length === 0) return [[start, end]];
        const letters = Array.from({ length: end - start }, (_, index) => start + index);
        const isIn = (ranges: Range[], at: number) => ranges.some(([from, to]) => from <= at && at < to);
        return letters.filter((at) => isIn(back, at) && !isIn(inside, at)).map((at): Range => [at, at + 1]);
      });
    },
  };
}
