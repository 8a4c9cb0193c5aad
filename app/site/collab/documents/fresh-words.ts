import type { RelativePosition, Text as SharedText } from 'yjs';
import type { TextEdit } from '../../lib/live/text-edit';
import { sentencesOf } from './compare';

type Library = typeof import('yjs');

/** So long somebody may think over the rest of a sentence. */
const JUST_MS = 30_000;
const REMEMBERED_MS = 10 * 60_000;

/** Knows where in a text others have written lately. */
export function createFreshWords(Y: Library, text: SharedText) {
  let places: { at: number; from: RelativePosition; to: RelativePosition }[] = [];
  const indexOf = (place: RelativePosition) =>
    text.doc ? (Y.createAbsolutePositionFromRelativePosition(place, text.doc)?.index ?? 0) : 0;

  return {
    note(edits: TextEdit[]): void {
      const now = Date.now();
      const written = edits.filter(({ inserted }) => inserted);
      places = places.filter(({ at }) => at > now - REMEMBERED_MS);
      for (const { at, inserted } of written) {
        const from = Y.createRelativePositionFromTypeIndex(text, at);
        places.push({
          at: now,
          from,
          to: Y.createRelativePositionFromTypeIndex(text, at + inserted.length, -1),
        });
      }
    },
    /** The stretches of the text without the sentences in which others have written since then, or just before. */
    withoutThoseSince(time: number): [from: number, to: number][] {
      const fresh = places
        .filter(({ at }) => at > time - JUST_MS)
        .map(({ from, to }) => [indexOf(from), indexOf(to)] as const);
      let end = 0;
      return sentencesOf(text.toString()).flatMap((sentence): [number, number][] => {
        const start = end;
        end += sentence.length;
        return fresh.some(([from, to]) => from < end && to > start) ? [] : [[start, end]];
      });
    },
  };
}
