import {
  closestFirst,
  namedFirst,
  partFound,
  patternOf,
  type WithAllWords,
  withAllWords,
  withMostWords,
  withNameOrPhraseOf,
} from '../basics/searched';
import { phrase } from '../page/translate';
import { alsoRendered } from './everyday-words';
import { overlap } from './passage';
import { type BookPassage, citedIn, readPassages } from './references';
import { isQuestion, isSentence } from './text-search';

/** What a query means beside its own words. */
export interface Meant {
  /** Other queries for the same: the passage that it quotes, or what a question is about. */
  others: string[];
  /** The passages on its subject, for where nobody has written its words: "rapture". */
  passages: string[];
  /** Whether its words are no slips for others. */
  areSpelt: boolean;
}

/** Tells what a query means. Where something has it as it was typed, less is meant beside that. */
export type MeaningOf = (query: string, isFound: boolean) => Meant;

const asWritten: MeaningOf = () => ({ others: [], passages: [], areSpelt: false });

/**
 * The search of somebody's own work. Where the query names a passage, it also finds whatever touches that: "lk 15:20" finds a sermon on
 * "Luke 15:11-32", and a note with "Lk 15:11-32" among its words. Any other query finds what has all its words, or what else is
 * meant; and only if there is neither, what has most of them, or cites a passage on its subject. `wordsOf` gives a text whose first
 * line is the name that it has.
 */
export function searchWithPassages<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
  meaningOf = asWritten,
): One[] {
  const { asTyped, near, far } = withWordsOrPassages(list, query, wordsOf, refsOf);
  if (readPassages(query).length > 0) return asTyped;
  const { others, passages, areSpelt } = meaningOf(query, asTyped.length > 0);
  const found = new Set([...asTyped, ...near]);
  const meant = new Set(others.flatMap((other) => withWhole(other, list, wordsOf, refsOf)));
  // How old Methuselah was may stand in the note on him, though that says neither "old" nor "died". But where others have all words,
  // one alone is no name for them.
  const mayBeNamed = asTyped.length === 0 || isQuestion(query);
  const least = found.size === 0 || isQuestion(query) ? 1 : 2;
  const named = mayBeNamed ? withNameOrPhraseOf(list, query, wordsOf, least) : [];
  if (meant.size === 0 && asTyped.length > 0) return [...new Set([...asTyped, ...named])];
  if (meant.size === 0) {
    const isSettled = near.length > 0 && !isSentence(query);
    const most = isSettled ? [] : withMostWords(list, subjectOf(query), wordsOf, areSpelt);
    const close = closestFirst([...new Set([...near, ...most, ...named, ...far])], query, wordsOf);
    return close.length > 0 ? close : touchingAny(passages.flatMap(readPassages), list, wordsOf, refsOf);
  }
  // A long text has all words of a sentence anyway, here and there.
  const written = patternOf(query);
  const quoting = [...found].filter((one) => written.test(wordsOf(one)));
  const both = [...meant].filter((one) => found.has(one));
  return [...new Set([...quoting, ...both, ...meant, ...found, ...named, ...far])];
}

const KIND_OF_WORK =
  /\b(?:sermons?|notes?|study|studies|messages?|devotions?|devotionals?|talks?|lessons?|outlines?)\b/gi;

/** Who looks for a "sermon about worry" hasn't written that it is one. */
const subjectOf = (query: string) => query.replace(KIND_OF_WORK, ' ').trim() || query;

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
  return { asTyped, near: [], far: [] };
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

/** They are read once of each record: a list may have thousands, and is searched at every key. */
const passagesRead = new WeakMap<object, BookPassage[]>();

function passagesIn<One extends object>(
  one: One,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): BookPassage[] {
  const known = passagesRead.get(one) ?? [...refsOf(one), ...citedIn(wordsOf(one))].flatMap(readPassages);
  passagesRead.set(one, known);
  return known;
}

/**
 * Reads the passages of a list between other work, to be called when a search of it may begin. All at once, those of many years
 * would hold up whoever is typing when it turns out that they quote a verse.
 */
export function readAhead<One extends object>(
  list: One[],
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): void {
  const left = list.filter((one) => !passagesRead.has(one));
  function goOn(idle: IdleDeadline): void {
    do {
      const next = left.pop();
      if (!next) return;
      passagesIn(next, wordsOf, refsOf);
    } while (idle.timeRemaining() > 1);
    requestIdleCallback(goOn);
  }
  if (left.length > 0) requestIdleCallback(goOn);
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
  const { others, passages } = meaningOf(query, false);
  const touches = (refs: string[]) =>
    touchingAny(refs.flatMap(readPassages), [first], wordsOf, refsOf).length > 0;
  if (touches(others)) return undefined;
  if (part) return phrase`Nothing has all these words. Shown is what has “${part}”.`;
  return touches(passages)
    ? phrase('Nothing has these words. Shown is what cites a passage on them.')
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
