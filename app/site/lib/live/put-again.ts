import type { ID } from 'yjs';
import { isSentenceEnded } from '../writing/spaces';
import { type Letters, lettersAt, type Stretch } from './letters';
import { sentencesOf } from './same-words';

/** Letters that stand in another place instead, or once more. */
export interface Copy extends Letters {
  to: ID;
  /** Whether others have told of it. */
  isHeard?: boolean;
}

const PARTS = [(text: string) => text.split(/(?<=\n)|(?=\n)/), sentencesOf];

/** Where a sentence begins in what was cut, and where one ends. */
const SENTENCE_START = /(?:^|[\n\u2028]|[.!?…]["'”’)]*)\s*(?:(?:\d+[.)]|[•-])\s+)?$/;
const SENTENCE_END = /^\s*(?:$|[\n\u2028])/;

/** Where whole sentences stand in what was cut, or all of that. Who writes anew soon has a few letters in a row that were there before. */
function wholeIn(cut: string, own: string, from = 0): number {
  for (let at = cut.indexOf(own, from); at >= 0; at = cut.indexOf(own, at + 1)) {
    const isEnded = isSentenceEnded(own) || SENTENCE_END.test(cut.slice(at + own.length));
    if (isEnded && SENTENCE_START.test(cut.slice(0, at))) return at;
  }
  return -1;
}

/** Finds what was put in among what was cut: all of it, or its lines, or their sentences. */
export function findAgain(stretch: Stretch, cuts: Stretch[]): Copy[] {
  /** What was found last. The same few words may stand in several places, and what was next to them rather comes next again. */
  let [last, end] = [cuts[0], 0];
  function find(words: string, at: number, [part, ...finer] = PARTS): Copy[] {
    if (!/\p{L}/u.test(words)) return [];
    for (const own of [words, words.replace(/^\n+|\n+$/g, ''), words.trim()]) {
      const next = last ? wholeIn(last.words, own, end) : -1;
      const cut = next < 0 ? cuts.find((one) => wholeIn(one.words, own) >= 0) : last;
      if (!cut) continue;
      const from = next < 0 ? wholeIn(cut.words, own) : next;
      [last, end] = [cut, from + own.length];
      return pairs(lettersAt(cut, from, own.length), lettersAt(stretch, at + words.indexOf(own), own.length));
    }
    let begin = at;
    return (part?.(words) ?? []).flatMap((own) => {
      begin += own.length;
      return find(own, begin - own.length, finer);
    });
  }
  return find(stretch.words, 0);
}

/** Two rows of as many letters, stretch by stretch. */
export function pairs(from: Letters[], to: Letters[]): Copy[] {
  const found: Copy[] = [];
  let [index, done] = [0, 0];
  for (const { client, clock, length } of from) {
    for (let passed = 0; passed < length; ) {
      const other = to[index];
      if (!other) return found;
      const count = Math.min(length - passed, other.length - done);
      const copy = { client: other.client, clock: other.clock + done };
      found.push({ client, clock: clock + passed, length: count, to: copy });
      passed += count;
      done += count;
      if (done === other.length) [index, done] = [index + 1, 0];
    }
  }
  return found;
}
