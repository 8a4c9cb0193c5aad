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

/** Whether words are the better part of a sentence that had only begun here, and was gone on with elsewhere. */
const isBeginningOf = (words: string, sentence: string) =>
  words.includes(' ') && sentence.startsWith(words) && 2 * words.length > sentence.length;

/**
 * A later version of a text without what it has added in sentences that stand elsewhere already: another of the user's pages
 * may have had them, too, and brought them in. What it has taken out stays out.
 */
export function withoutBrought(before: Run[], after: Run[], brought: string[]): Run[] {
  const later = textOf(after);
  const left = [...brought];
  const isThere = sentenceRanges(later).map(([from, to]) => {
    const words = later.slice(from, to).trim();
    const at = left.findIndex((sentence) => sentence === words || isBeginningOf(words, sentence));
    if (at >= 0) left.splice(at, 1);
    return { to, is: at >= 0 };
  });
  const { kept, changes } = compare(textOf(before), after);
  let place = 0;
  return inOrder([...kept, ...changes]).flatMap((stretch) => {
    const start = place;
    place += textOf(stretch.runs).length;
    if (kept.includes(stretch)) return stretch.runs;
    // A space behind which somebody goes on may have gone as two versions were joined.
    const was = cutRuns(before, stretch.from, stretch.to);
    if (start === place && /^ +$/.test(textOf(was))) return was;
    let end = start;
    let isLeftOut = false;
    return sentencesOf(later.slice(start, place)).flatMap((words) => {
      const from = end;
      end += words.length;
      // The end of a line goes with what stands before it.
      if (words.trim()) isLeftOut = isThere.find(({ to }) => to > from)?.is === true;
      return isLeftOut ? [] : cutRuns(after, from, end);
    });
  });
}
