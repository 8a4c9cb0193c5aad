import { onceEach } from '../basics/once-each';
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
import { alsoRendered } from './everyday-words';
import { overlap } from './passage';
import { type BookPassage, citedIn, readPassages } from './references';
import { isQuestion, isSentence } from './text-search';
import { placesOf } from './verse-places';

/** What a query means beside its own words. */
export interface Meant {
  /** Other queries for the same: the passage that it quotes, or what a question is about. */
  others: string[];
  otherWords?: OtherWords | undefined;
  /** How well each verse of the Bible answers it, by its place, for where nobody has written its words: "rapture". */
  relevance?: Relevance | undefined;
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

/** By the places of the Bible's verses. Those that have nothing to do with it have 0, and the first answers more than 1. */
export type Relevance = Float32Array;

/** Tells what a query means; nothing before that is known. */
export type MeaningOf = (query: string) => Meant | undefined;

const asWritten: MeaningOf = () => ({ others: [], areSpelt: false });

/** Nothing is taken for a slip before it is known to be one. */
const NOT_YET: Meant = { others: [], areSpelt: true };

/** What else is found counts so much: own words as much as the best verse, and those of a mere verse less. */
const COUNTS = { words: 3, ofVerse: 1, name: 0.7, verse: 3, most: 0.5, far: 0.2 };
/** A verse that counts less may answer by chance, and so does one that counts little beside the Bible's best answer. */
const RELEVANT = 0.2;
const NEAR_BEST = 0.08;
/** Where something has the very words, or what is meant by them, only sure answers come after that. */
const SURELY = 0.4;

/**
 * The search of somebody's own work. Where the query names a passage, it also finds whatever touches that: "lk 15:20" finds a sermon on
 * "Luke 15:11-32", and a note with "Lk 15:11-32" among its words. Any other query finds first what has it as it was typed, and then
 * what has its words, or a passage that answers it, the best first. `wordsOf` gives a text whose first line is the name that it has.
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
  const { others, otherWords: { spelt, name } = {}, relevance, areSpelt } = meaning ?? NOT_YET;
  const meant = [...new Set(others.flatMap((other) => withWhole(other, list, wordsOf, refsOf)))];
  const written = patternOf(query);
  // Whoever types "maried" means no form of "Mary".
  const asTyped = spelt ? found.asTyped.filter((one) => written.test(wordsOf(one))) : found.asTyped;
  const asSpelt = spelt && asTyped.length === 0 ? withWhole(spelt, list, wordsOf, refsOf) : [];
  const counts = new Map(asTyped.map((one) => [one, Number.POSITIVE_INFINITY]));
  const count = (one: One, worth: number) => counts.set(one, (counts.get(one) ?? 0) + worth);
  const isVerse = (one: One) => {
    const [ref = ''] = refsOf(one);
    return wordsOf(one).startsWith(asSearched(ref)) && readPassages(ref).length > 0;
  };
  for (const one of [...found.near, ...asSpelt, ...meant, ...namedBy(query, found, list, wordsOf)])
    count(one, isVerse(one) ? COUNTS.ofVerse : COUNTS.words);
  // Who has often written a word calls it so.
  const called = name && asTyped.length <= FEW ? withName(name, list, wordsOf) : [];
  for (const one of called) count(one, COUNTS.name);
  const isKnown = asTyped.length + meant.length > 0;
  // A sentence may say more than its few telling words.
  if (!isKnown && called.length === 0 && (found.near.length === 0 || isSentence(query)))
    for (const one of withMostWords(list, subjectOf(query), wordsOf, areSpelt)) count(one, COUNTS.most);
  for (const one of found.far) if (!counts.has(one)) count(one, COUNTS.far);
  const weights = relevance
    ? list.map((one) => relevanceOf(passagesIn(one, wordsOf, refsOf), relevance))
    : [];
  const best = relevance ? bestInBible(relevance) : 0;
  const least = Math.max(isKnown ? SURELY : RELEVANT, best * NEAR_BEST);
  for (const [place, one] of list.entries()) {
    const weight = weights[place] ?? 0;
    if (weight >= least || counts.has(one)) count(one, Math.min(weight, COUNTS.verse));
  }
  return [...counts].sort(([, one], [, other]) => (one === other ? 0 : other - one)).map(([one]) => one);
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

/** The best weight between two places. It is asked for each passage of thousands of records, at every key. */
function bestOf(relevance: Relevance, first = 0, last = relevance.length - 1): number {
  let best = 0;
  for (let place = first; place <= last; place++) best = Math.max(best, relevance[place] ?? 0);
  return best;
}
const bestInBible = onceEach((relevance: Relevance) => bestOf(relevance));

/** A longer passage may treat of something else, too. */
const LONG = 12;

/**
 * How well the best verse of some passages answers a query. The long ones count as a single one: somewhere in a list of chapters,
 * there is a verse on anything.
 */
function relevanceOf(passages: BookPassage[], relevance: Relevance): number {
  let [best, bestOfLong, length] = [0, 0, 0];
  for (const passage of passages) {
    const [first, last] = placesOf(passage);
    const weight = bestOf(relevance, first, last);
    if (last - first < LONG) best = Math.max(best, weight);
    else {
      bestOfLong = Math.max(bestOfLong, weight);
      length += last - first + 1;
    }
  }
  return Math.max(best, bestOfLong * Math.sqrt(LONG / Math.max(LONG, length)));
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

/** They are read once of each record, and each is there once: a list may have thousands, and is searched at every key. */
const passagesRead = new WeakMap<object, BookPassage[]>();

function passagesIn<One extends object>(
  one: One,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): BookPassage[] {
  const known = passagesRead.get(one);
  if (known) return known;
  const refs = refsOf(one);
  const all = [...refs, ...citedIn(withoutOwn(refs, wordsOf(one)))].flatMap(readPassages);
  const passages = [...new Map(all.map((passage) => [placesOf(passage).join(), passage])).values()];
  passagesRead.set(one, passages);
  return passages;
}

/** The words of a mark behind its own reference. Without that, most have no number, and needn't be searched for others. */
function withoutOwn([first = '']: string[], words: string): string {
  const own = asSearched(first);
  let rest = words;
  while (own && rest.startsWith(own) && /^\s/.test(rest.slice(own.length)))
    rest = rest.slice(own.length).trimStart();
  return rest;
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
  const { others, otherWords: { spelt, name } = {}, relevance } = meaningOf(query) ?? NOT_YET;
  // It has what is meant, in other words.
  if ([spelt, name].some((one) => one && withWhole(one, [first], wordsOf, refsOf).length > 0))
    return undefined;
  if (touchingAny(others.flatMap(readPassages), [first], wordsOf, refsOf).length > 0) return undefined;
  const weight = relevance ? relevanceOf(passagesIn(first, wordsOf, refsOf), relevance) : 0;
  // One of the words may only happen to stand beside the passage.
  if (part && weight < SURELY) return phrase`Nothing has all these words. Shown is what has “${part}”.`;
  return weight > 0 ? phrase('Nothing has these words. Shown is what cites a passage on them.') : undefined;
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
