import { searchIn } from '../basics/searched';
import { overlap } from './passage';
import { readPassages } from './references';

/**
 * `searchIn`, for what is about passages. Where the query names one, it also finds whatever touches that: "lk 15:20" finds
 * a sermon on "Luke 15:11-32".
 */
export function searchWithPassages<One>(
  list: One[],
  query: string,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): One[] {
  const found = searchIn(list, query, wordsOf);
  const wanted = readPassages(query);
  if (wanted.length === 0) return found;
  const isWanted = (ref: string) =>
    readPassages(ref).some((one) => wanted.some((other) => one.book === other.book && overlap(one, other)));
  const known = new Set(found);
  return list.filter((one) => known.has(one) || refsOf(one).some(isWanted));
}
