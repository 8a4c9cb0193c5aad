import { searchIn } from '../basics/searched';
import { type BookPassage, readBookPassage } from './references';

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
  const wanted = readBookPassage(query);
  if (!wanted) return found;
  const isWanted = (ref: string) => ref.split(';').some((part) => meet(wanted, readBookPassage(part)));
  const known = new Set(found);
  return list.filter((one) => known.has(one) || refsOf(one).some(isWanted));
}

function meet(one: BookPassage, other?: BookPassage): boolean {
  if (one.book !== other?.book || one.c !== other.c) return false;
  if (one.v === null || other.v === null) return true;
  return one.v <= (other.v2 ?? other.v) && other.v <= (one.v2 ?? one.v);
}
