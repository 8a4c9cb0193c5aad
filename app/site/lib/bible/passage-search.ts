import {
  asSearched,
  namedFirst,
  partFound,
  patternOf,
  type WithAllWords,
  withAllWords,
  withMostWords,
  withNameOrPhraseOf,
} from '../basics/searched';
import { phrase } from '../page/translate';
import type { Kinship } from './akin-words';
import { alsoRendered } from './everyday-words';
import { passagesIn, type Relevance, readAhead, worthOf } from './own-texts';
import { overlap } from './passage';
import { type BookPassage, readPassages } from './references';
import { isQuestion, isSentence } from './text-search';

/** What a query means beside its own words. */
export interface Meant {
  /** Other queries for the same: the passage that it quotes, what a question is about, or a word that is made of the same one. */
  others: string[];
  otherWords?: OtherWords | undefined;
  /** How well each verse of the Bible answers it, by its place, for where nobody has written its words: "rapture". */
  relevance?: Relevance | undefined;
  /** Words for the same things, which say that a text is about them, too. */
  akinWords?: Kinship | undefined;
  /** Whether its words are no slips for others. */
  areSpelt: boolean;
}

/** Other words for what a query asks about. */
export interface OtherWords {
  /** The same without its slips of the keys: "grief" for "greif". */
  spelt?: string | undefined;
  /** What the topics call it: "marriage" for "wedding". */
  name?: string | undefined;
}

/** Tells what a query means; nothing before that is known. */
export type MeaningOf = (query: string) => Meant | undefined;

const asWritten: MeaningOf = () => ({ others: [], areSpelt: false });

/** Nothing is taken for a slip before it is known to be one. */
const NOT_YET: Meant = { others: [], areSpelt: true };

/** What else is found counts so much: own words as much as the best verse, and those of a mere verse less. */
const COUNTS = { words: 3, ofVerse: 1, name: 0.7, verse: 3, most: 0.5, far: 0.2 };
/**
 * Verses and akin words that count less together may answer by chance: a verse on those who mourn touches marriage, too, and no answer is
 * better than that.
 */
const RELEVANT = 0.4;
/** Where something has the very words, or what is meant by them, only sure answers come after that. */
const SURELY = 0.55;

/**
 * The search of somebody's own work. Where the query names a passage, it also finds whatever touches that: "lk 15:20" finds a sermon on
 * "Luke 15:11-32", and a note with "Lk 15:11-32" among its words. Any other query finds first what has it as it was typed, and then
 * what has its words, or is about the same by its passages and words, the best first. Last comes what only has its letters within a word,
 * as "stranger" has those of "anger". `wordsOf` gives a text whose first line is the name that it has.
 */
export function searchWithPassages<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
  meaningOf = asWritten,
): One[] {
  const found = withWordsOrPassages(list, query, wordsOf, refsOf);
  if (!query.trim() || readPassages(query).length > 0) return found.asTyped;
  const meaning = meaningOf(query);
  // Until then, there is time to read them.
  if (!meaning) readAhead(list, wordsOf, refsOf);
  const meant = meaning ?? NOT_YET;
  const written = patternOf(query);
  // Whoever types "maried" means no form of "Mary".
  const asTyped = meant.otherWords?.spelt
    ? found.asTyped.filter((one) => written.test(wordsOf(one)))
    : found.asTyped;
  if (asTyped.length === list.length) return asTyped;
  const typed = new Set(asTyped);
  const rest = typed.size > 0 ? list.filter((one) => !typed.has(one)) : list;
  const others = withMeant(rest, query, wordsOf, refsOf, meant, { ...found, asTyped });
  const amongLetters = found.withLetters.filter((one) => !typed.has(one) && written.test(wordsOf(one)));
  return [...asTyped, ...new Set([...others, ...amongLetters])];
}

/** What hasn't got a query as it was typed, but its words, what is meant by it, or something on the same subject; the best first. */
function withMeant<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
  { others, otherWords: { spelt, name } = {}, relevance, akinWords, areSpelt }: Meant,
  found: WithAllWords<One>,
): One[] {
  const { asTyped, near, far } = found;
  const meant = [...new Set(others.flatMap((other) => withWhole(other, list, wordsOf, refsOf)))];
  const asSpelt = spelt && asTyped.length === 0 ? withWhole(spelt, list, wordsOf, refsOf) : [];
  const counts = new Map<One, number>();
  const count = (one: One, worth: number) => counts.set(one, (counts.get(one) ?? 0) + worth);
  const isVerse = (one: One) => {
    const [ref = ''] = refsOf(one);
    return wordsOf(one).startsWith(asSearched(ref)) && readPassages(ref).length > 0;
  };
  for (const one of [...near, ...asSpelt, ...meant, ...namedBy(query, found, list, wordsOf)])
    count(one, isVerse(one) ? COUNTS.ofVerse : COUNTS.words);
  // Who has often written a word calls it so.
  const called = name && asTyped.length <= FEW ? withName(name, list, wordsOf) : [];
  for (const one of called) count(one, COUNTS.name);
  const isKnown = asTyped.length + meant.length > 0;
  // A sentence may say more than its few telling words.
  if (!isKnown && called.length === 0 && (near.length === 0 || isSentence(query)))
    for (const one of withMostWords(list, subjectOf(query), wordsOf, areSpelt)) count(one, COUNTS.most);
  for (const one of far) if (!counts.has(one)) count(one, COUNTS.far);
  if (relevance || akinWords) {
    const least = isKnown ? SURELY : RELEVANT;
    const worth = worthOf(list, wordsOf, refsOf, { relevance, akinWords }, COUNTS.verse);
    for (const [place, one] of list.entries()) {
      const own = worth[place] ?? 0;
      if (own >= least || counts.has(one)) count(one, own);
    }
  }
  return [...counts].sort(([, one], [, other]) => other - one).map(([one]) => one);
}

/**
 * What is called by a word of the query, or quotes a few of them. How old Methuselah was may stand in the note on him, though that says
 * neither "old" nor "died". But where others have all words, one alone is no name for them.
 */
function namedBy<One extends object>(
  query: string,
  { asTyped, near }: WithAllWords<One>,
  list: One[],
  wordsOf: (one: One) => string,
): One[] {
  if (asTyped.length > 0 && !isQuestion(query)) return [];
  return withNameOrPhraseOf(list, query, wordsOf, near.length === 0 || isQuestion(query) ? 1 : 2);
}

const KIND_OF_WORK =
  /\b(?!sermon on the mount\b)(?:sermons?|notes?|study|studies|messages?|devotions?|devotionals?|talks?|lessons?|outlines?)\b/gi;

/** Who looks for a "sermon about worry" hasn't written that it is one. */
export const subjectOf = (query: string): string => query.replace(KIND_OF_WORK, ' ').trim() || query;

/** What has a word or passage that is meant, and is no longer being typed: "die" has nothing to do with soldiers. */
function withWhole<One extends object>(
  other: string,
  list: One[],
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): One[] {
  const wanted = readPassages(other);
  if (wanted.length > 0) return touchingAny(wanted, list, wordsOf, refsOf);
  const { asTyped, near } = withAllWords(list, other, wordsOf, true);
  return namedFirst([...asTyped, ...near], other, (one) => wordsOf(one).split('\n', 1)[0] ?? '');
}

/** So many may have a word, and still be about it. */
const FEW = 10;

/** What is about the name of a subject. A word that many have says little: then it has to stand in what a text is called. */
function withName<One extends object>(name: string, list: One[], wordsOf: (one: One) => string): One[] {
  const { asTyped, near } = withAllWords(list, name, wordsOf, true);
  const found = [...asTyped, ...near];
  if (found.length <= FEW) return found;
  return withAllWords(found, name, (one) => wordsOf(one).split('\n', 1)[0] ?? '', true).asTyped;
}

function withWordsOrPassages<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): WithAllWords<One> {
  const wanted = readPassages(query);
  if (wanted.length === 0) {
    const found = withAllWords(list, query, wordsOf);
    const other = alsoRendered(query);
    return other
      ? { ...found, asTyped: withPassagesSaying(other, found.asTyped, list, wordsOf, refsOf) }
      : found;
  }
  const written = patternOf(query);
  const touching = new Set(touchingAny(wanted, list, wordsOf, refsOf));
  const asTyped = list.filter((one) => touching.has(one) || written.test(wordsOf(one)));
  return { asTyped, withLetters: asTyped, near: [], far: [] };
}

function touchingAny<One extends object>(
  wanted: BookPassage[],
  list: One[],
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): One[] {
  const isWanted = (one: BookPassage) =>
    wanted.some((other) => one.book === other.book && overlap(one, other));
  return list.filter((one) => passagesIn(one, wordsOf, refsOf).some(isWanted));
}

/**
 * What a field says where all that it has found is a part of what is meant: else every note on armor would seem to be one on the
 * armor of God. And so it does where nothing has any of the words.
 */
export function partlyFound<One extends object>(
  [first]: One[],
  query: string,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
  meaningOf = asWritten,
): string | undefined {
  if (!first || !query.trim() || readPassages(query).length > 0) return undefined;
  const part = partFound([first], query, wordsOf);
  if (part === undefined) return undefined;
  const meant = meaningOf(query) ?? NOT_YET;
  const { others, otherWords: { spelt, name } = {} } = meant;
  // It has what is meant, in other words.
  if ([spelt, name].some((one) => one && withWhole(one, [first], wordsOf, refsOf).length > 0))
    return undefined;
  if (touchingAny(others.flatMap(readPassages), [first], wordsOf, refsOf).length > 0) return undefined;
  const [worth = 0] = worthOf([first], wordsOf, refsOf, meant, COUNTS.verse);
  // One of the words may only happen to stand beside the passage.
  if (part && worth < SURELY) return phrase`Nothing has all these words. Shown is what has “${part}”.`;
  return worth > 0
    ? phrase('Nothing has these words. Shown is what comes closest to their subject.')
    : undefined;
}

/** A note on a gift to charity is no passage on love. */
function withPassagesSaying<One extends object>(
  word: string,
  found: One[],
  list: One[],
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): One[] {
  const written = patternOf(word);
  const isPassage = (one: One) => refsOf(one).some((ref) => readPassages(ref).length > 0);
  const saying = list.filter((one) => written.test(wordsOf(one)) && isPassage(one));
  if (saying.length === 0) return found;
  const all = new Set([...found, ...saying]);
  return list.filter((one) => all.has(one));
}
