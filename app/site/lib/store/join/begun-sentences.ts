import type { Three } from './places';
import { MAX_PAIRS } from './same-sentences';
import type { Line, Rules } from './types';

/**
 * The versions with each sentence cut where another of them begins one. Whoever was interrupted in the midst of a line has left words
 * there that look like one sentence with what follows them, until they are finished.
 */
export function cutWhereBegun<Word>(
  versions: Three<Line<Word>[]>,
  { textOf }: Rules<Word>,
): Three<Line<Word>[]> {
  let [was, here, there] = versions;
  // What was cut in the first round tells in the second one where others go on from the same words.
  for (let round = 0; round < 2; round++) {
    was = cutLike(was, [here, there], textOf);
    here = cutLike(here, [was, there], textOf);
    there = cutLike(there, [was, here], textOf);
  }
  return [was, here, there];
}

type TextOf<Word> = Rules<Word>['textOf'];

function cutLike<Word>(lines: Line<Word>[], others: Line<Word>[][], textOf: TextOf<Word>): Line<Word>[] {
  const textsIn = (version: Line<Word>[]) =>
    new Set(version.flatMap(({ sentences }) => sentences.map(textOf)));
  const own = textsIn(lines);
  const versions = others.map(textsIn).flatMap((all) => {
    const fresh = [...all].filter((text) => !own.has(text));
    return fresh.length * own.size > MAX_PAIRS ? [] : [{ all, fresh }];
  });
  const cut = (words: Word[]) => {
    const text = textOf(words);
    const changed = versions.flatMap(({ all, fresh }) => (all.has(text) ? [] : fresh));
    const places = changed.length > 0 ? beginningsIn(text) : [];
    const isBegun = (at: number) => areTwo(text.slice(0, at), text.slice(at), changed);
    return cutAt(places.filter(isBegun), words, textOf);
  };
  return lines.map((line) => ({ ...line, sentences: line.sentences.flatMap(cut) }));
}

/** Whether another version shows that a sentence begins behind unfinished words: it has one of both elsewhere, or more between them. */
function areTwo(unfinished: string, rest: string, others: string[]): boolean {
  if (others.some((other) => other === unfinished || beginAlike(other, rest))) return true;
  const isGoneOn = others.some((other) => other.startsWith(unfinished));
  return isGoneOn && wordsOf(rest).length > 1 && others.some((other) => other.endsWith(rest));
}

const wordsOf = (text: string): string[] => text.match(/[\p{L}\p{M}\p{N}]+/gu) ?? [];

/** Where a sentence may begin in the midst of a text. */
const beginningsIn = (text: string) =>
  [...text.matchAll(/(?<=\S\s*)\s[^\p{L}\s]*[\p{Lu}\p{Lo}]/gu)].map(({ index }) => index);

/** Whether two texts begin with one word, and the longer one with half of the words of the other. A single word tells nothing. */
function beginAlike(...texts: [string, string]): boolean {
  const [less = [], more = []] = texts.map(wordsOf).sort((one, other) => one.length - other.length);
  if (less[0] !== more[0]) return false;
  const present = new Set(more.slice(0, less.length));
  return less.length > 1 && 2 * less.filter((word) => present.has(word)).length >= less.length;
}

function cutAt<Word>(places: number[], words: Word[], textOf: TextOf<Word>): Word[][] {
  const pieces: Word[][] = [[]];
  let length = 0;
  for (const word of words) {
    if (places.includes(length)) pieces.push([]);
    pieces.at(-1)?.push(word);
    length += textOf([word]).length;
  }
  return pieces;
}
