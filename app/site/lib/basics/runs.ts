import { type Direction, directionOf, FROM_THE_RIGHT, isCountedWord } from './direction';

/** A stretch of a line that looks the same throughout. What has no text, as a break, counts as one character. */
export interface Run {
  text?: string | undefined;
}

export function runsBetween<Own extends Run>(
  runs: Own[],
  from: number,
  to = Number.POSITIVE_INFINITY,
): Own[] {
  let at = 0;
  return runs.flatMap((run) => {
    const length = run.text?.length ?? 1;
    const [start, end] = [Math.max(0, from - at), Math.min(length, to - at)];
    at += length;
    if (start >= end) return [];
    return start === 0 && end === length ? [run] : [{ ...run, text: run.text?.slice(start, end) }];
  });
}

const TURNED = FROM_THE_RIGHT.source;
/** Words that run from the right, with what stands between them. A quotation mark may stand within one: 'תנ"ך'. */
const TURNED_WORDS = new RegExp(`${TURNED}+(?:(?:[ \\t\\u00a0,.;:!?-]+|["'’”])${TURNED}+)*`, 'g');
/** No word in other letters parts them from it. */
const NUMBER_BEHIND = new RegExp(`^(?:[^\\p{L}\\d\\n]|(?=\\p{L})${TURNED})*\\d`, 'u');

/**
 * Cuts a line into stretches, of which those at the odd places are to be drawn in a `bdi`. A number behind Hebrew words joins them, with all
 * signs between: without that, it would stand before them in an English line.
 */
export function cutToIsolate<Own extends Run>(runs: Own[], direction?: Direction): Own[][] {
  const text = runs.map((run) => run.text ?? '\n').join('');
  // Only its list tells where a word with a number runs.
  const isTurned = (direction ?? (isCountedWord(text) ? 'ltr' : directionOf(text))) === 'rtl';
  if (!FROM_THE_RIGHT.test(text) || isTurned) return [runs];
  const stretches: Own[][] = [];
  let at = 0;
  for (const { 0: words, index } of text.matchAll(TURNED_WORDS)) {
    const end = index + words.length;
    if (!NUMBER_BEHIND.test(text.slice(end))) continue;
    stretches.push(runsBetween(runs, at, index), runsBetween(runs, index, end));
    at = end;
  }
  return [...stretches, runsBetween(runs, at)];
}
