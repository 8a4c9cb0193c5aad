import { grouped } from '../../basics/grouped';
import { compareTexts } from '../latest';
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

/** What another version says that this one doesn't. */
interface Others {
  all: Set<string>;
  fresh: Set<string>;
  /** The words of its new sentences, by the first one. */
  begun: Map<string | undefined, string[][]>;
}

function cutLike<Word>(lines: Line<Word>[], others: Line<Word>[][], textOf: TextOf<Word>): Line<Word>[] {
  const textsIn = (version: Line<Word>[]) =>
    new Set(version.flatMap(({ sentences }) => sentences.map(textOf)));
  const own = textsIn(lines);
  const versions = others.map(textsIn).flatMap((all): Others[] => {
    const fresh = [...all].filter((text) => !own.has(text));
    if (fresh.length * own.size > MAX_PAIRS) return [];
    return [{ all, fresh: new Set(fresh), begun: grouped(fresh.map(wordsOf), ([first]) => first) }];
  });
  const cut = (words: Word[]) => {
    const text = textOf(words);
    const changed = versions.filter(({ all }) => !all.has(text));
    const places = changed.length > 0 ? beginningsIn(text) : [];
    const isBegun = (at: number) => areTwo(text.slice(0, at), text.slice(at), changed);
    return cutAt(places.filter(isBegun), words, textOf);
  };
  return lines.map((line) => ({ ...line, sentences: line.sentences.flatMap(cut) }));
}

/** Whether another version shows that a sentence begins behind unfinished words: it has one of both elsewhere, or more between them. */
function areTwo(unfinished: string, rest: string, others: Others[]): boolean {
  const words = wordsOf(rest);
  if (words.length < 2) return others.some(({ fresh }) => fresh.has(unfinished));
  const isThere = ({ fresh, begun }: Others) =>
    fresh.has(unfinished) || begun.get(words[0])?.some((other) => beginAlike(other, words));
  const has = (isLike: (text: string) => boolean) => others.some(({ fresh }) => [...fresh].some(isLike));
  return (
    others.some(isThere) || (has((text) => text.endsWith(rest)) && has((text) => text.startsWith(unfinished)))
  );
}

const wordsOf = (text: string): string[] => text.match(/[\p{L}\p{M}\p{N}]+/gu) ?? [];

/** Where a sentence may begin in the midst of a text. */
const beginningsIn = (text: string) =>
  [...text.matchAll(/(?<=\S\s*)\s[^\p{L}\s]*[\p{Lu}\p{Lo}]/gu)].map(({ index }) => index);

/** Whether the longer of two sentences with the same first word begins with half of the other's words. A single word tells nothing. */
function beginAlike(...sentences: [string[], string[]]): boolean {
  const [less = [], more = []] = sentences.sort((one, other) => one.length - other.length);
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

/**
 * The texts of sentences with which one device has begun and the other has gone on, each with the whole one: of those that have come since
 * the text before, and by three words at least. `cut` has the versions by their sentences.
 */
export function wholeSentences<Word>(
  versions: Three<Line<Word>[]>,
  cut: Three<Line<Word>[]>,
  { textOf }: Rules<Word>,
): Map<string, string> {
  const textsIn = (lines: Line<Word>[]) =>
    lines.flatMap(({ sentences }) => sentences.map((words) => textOf(words).trim()));
  const known = new Set(textsIn(cut[0]));
  const fresh = [1, 2].flatMap((version) => {
    // What stands behind other words may belong to them: "John says God is love".
    const starts = new Set(textsIn(versions[version] ?? []).map(firstWordsIn));
    const texts = textsIn(cut[version] ?? []).filter((text) => !known.has(text));
    return texts.flatMap((text) => {
      const first = firstWordsIn(text);
      return first && starts.has(first) ? [{ text, words: spoken(text) }] : [];
    });
  });
  const wholes = new Map<string, string>();
  // Those that begin with the same words come one after the other, and the shortest last.
  let whole = { text: '', words: '' };
  for (const sentence of fresh.sort((one, other) => compareTexts(other.words, one.words))) {
    if (isBegun(sentence.words, whole.words)) wholes.set(sentence.text, whole.text);
    else whole = sentence;
  }
  return wholes;
}

const firstWordsIn = (text: string) => spoken(text).match(/^\S+ \S+ \S+/)?.[0];

/** Whether a text has all words with which another begins, and more. */
export const isBegunIn = (begun: string, text: string) => isBegun(spoken(begun), spoken(text));

const isBegun = (words: string, more: string) => words.length < more.length && more.startsWith(words);

/** A text without its signs. The last word may be half typed, unless it is a number or something stands behind it. */
const spoken = (text: string) => text.replace(/[^\p{L}\p{M}\p{N}]+|(?<=\p{N})$/gu, ' ').trimStart();
