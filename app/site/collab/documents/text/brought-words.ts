import type { ContentString, Item, Text as SharedText } from 'yjs';
import { sentencesOf } from '../../../lib/live/same-words';
import { isNumberOf } from '../../../lib/live/writers';
import { compare, inOrder, sentenceRanges, textOf } from './compare';
import type { Run } from './runs';
import { cutRuns } from './shared-text';

/** The sentences of a text in which the user has written since it was in a state, on whichever page. */
export function sentencesSince(text: SharedText, since: Map<number, number>, userId: string): string[] {
  const written: [from: number, to: number][] = [];
  let length = 0;
  for (let item: Item | null = text._start; item; item = item.right) {
    const { str } = item.content as Partial<ContentString>;
    if (item.deleted || !str) continue;
    const { client, clock } = item.id;
    const known = Math.max((since.get(client) ?? 0) - clock, 0);
    if (known < str.length && isNumberOf(userId, client)) written.push([length + known, length + str.length]);
    length += str.length;
  }
  const now = text.toString();
  const isWrittenIn = ([start, end]: [number, number]) =>
    written.some(([from, to]) => now.slice(Math.max(start, from), Math.min(end, to)).trim());
  return sentenceRanges(now)
    .filter(isWrittenIn)
    .map(([from, to]) => now.slice(from, to).trim());
}

/** Whether a later version of a text has one of these sentences where it differs, or had begun it, or has gone on with it. */
export const hasSentence = (before: string, after: Run[], sentences: string[]): boolean =>
  compare(before, after, sentencesOf).changes.some(({ runs }) =>
    sentencesOf(textOf(runs)).some((found) => {
      const words = found.trim();
      return words && sentences.some((sentence) => sentence.startsWith(words) || words.startsWith(sentence));
    }),
  );

/**
 * A later version with the mere spaces that it lacks: one behind which somebody goes on may have gone as two versions were
 * joined.
 */
export function withSpacesOf(before: Run[], after: Run[]): Run[] {
  const { kept, changes } = compare(textOf(before), after);
  return inOrder([...kept, ...changes]).flatMap(({ from, to, runs }) => {
    const was = cutRuns(before, from, to);
    return runs.length === 0 && /^ +$/.test(textOf(was)) ? was : runs;
  });
}
