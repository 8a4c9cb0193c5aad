import { patternOf, searchIn } from '../basics/searched';
import { alsoRendered } from './everyday-words';
import { overlap } from './passage';
import { type BookPassage, citedIn, readPassages } from './references';

/**
 * `searchIn`, for what is about passages. Where the query names one, it also finds whatever touches that: "lk 15:20" finds
 * a sermon on "Luke 15:11-32", and a note with "Lk 15:11-32" among its words. Who looks for love also finds the passages that
 * say "charity".
 */
export function searchWithPassages<One extends object>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): One[] {
  const wanted = readPassages(query);
  if (wanted.length === 0) {
    const found = searchIn(list, query, wordsOf);
    const other = alsoRendered(query);
    return other ? withPassagesSaying(other, found, list, wordsOf, refsOf) : found;
  }
  const written = patternOf(query);
  const isWanted = (one: BookPassage) =>
    wanted.some((other) => one.book === other.book && overlap(one, other));
  const passagesOf = (one: One) => {
    const known = passages.get(one) ?? [...refsOf(one), ...citedIn(wordsOf(one))].flatMap(readPassages);
    passages.set(one, known);
    return known;
  };
  return list.filter((one) => written.test(wordsOf(one)) || passagesOf(one).some(isWanted));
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

/** They are read once of each record: a list may have thousands, and is searched at every key. */
const passages = new WeakMap<object, BookPassage[]>();
