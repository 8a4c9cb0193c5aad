import { partFound, patternOf, withAllWords, withMostWords, withNameOrPhraseOf } from '../basics/searched';
import { phrase } from '../page/translate';
import { alsoRendered } from './everyday-words';
import { overlap } from './passage';
import { type BookPassage, citedIn, readPassages } from './references';
import { isQuestion } from './text-search';

/** What a query means beside its own words. */
export interface Meant {
  /** Other queries for the same: the passage that it quotes, or what a question is about. */
  others: string[];
  /** Whether its words are no slips for others. */
  areSpelt: boolean;
}

/** Tells what a query means. Where something has all its words, less is meant beside them. */
export type MeaningOf = (query: string, isFound: boolean) => Meant;

const asWritten: MeaningOf = () => ({ others: [], areSpelt: false });

/**
 * The search of somebody's own work. Where the query names a passage, it also finds whatever touches that: "lk 15:20" finds a sermon on
 * "Luke 15:11-32", and a note with "Lk 15:11-32" among its words. Any other query finds what has all its words, or what else is
 * meant; and only if there is neither, what has most of them. `wordsOf` gives a text whose first line is the name that it has.
 */
export function searchWithPassages<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
  meaningOf = asWritten,
): One[] {
  const found = withWordsOrPassages(list, query, wordsOf, refsOf);
  if (readPassages(query).length > 0) return found;
  const { others, areSpelt } = meaningOf(query, found.length > 0);
  // How old Methuselah was may stand in the note on him, though that says neither "old" nor "died".
  const named = found.length === 0 || isQuestion(query) ? withNameOrPhraseOf(list, query, wordsOf) : [];
  const meant = new Set([
    ...named,
    ...others.flatMap((other) => withWordsOrPassages(list, other, wordsOf, refsOf)),
  ]);
  if (found.length + meant.size === named.length)
    return [...new Set([...withMostWords(list, query, wordsOf, areSpelt), ...named])];
  if (meant.size === 0) return found;
  // A long text has all words of a sentence anyway, here and there.
  const written = patternOf(query);
  const first = found.filter((one) => meant.has(one) || written.test(wordsOf(one)));
  return [...new Set([...first, ...meant, ...found])];
}

function withWordsOrPassages<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): One[] {
  const wanted = readPassages(query);
  if (wanted.length === 0) {
    const found = withAllWords(list, query, wordsOf);
    const other = alsoRendered(query);
    return other ? withPassagesSaying(other, found, list, wordsOf, refsOf) : found;
  }
  const written = patternOf(query);
  const isWanted = (one: BookPassage) =>
    wanted.some((other) => one.book === other.book && overlap(one, other));
  return list.filter((one) => written.test(wordsOf(one)) || passagesIn(one, wordsOf, refsOf).some(isWanted));
}

/** They are read once of each record: a list may have thousands, and is searched at every key. */
const passages = new WeakMap<object, BookPassage[]>();

function passagesIn<One extends object>(
  one: One,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): BookPassage[] {
  const known = passages.get(one) ?? [...refsOf(one), ...citedIn(wordsOf(one))].flatMap(readPassages);
  passages.set(one, known);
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
  const left = list.filter((one) => !passages.has(one));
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
 * armor of God.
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
  const passages = part
    ? meaningOf(query, false).others.filter((other) => readPassages(other).length > 0)
    : [];
  const isMeant = passages.some((ref) => withWordsOrPassages([first], ref, wordsOf, refsOf).length > 0);
  return part && !isMeant ? phrase`Nothing has all these words. Shown is what has “${part}”.` : undefined;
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
