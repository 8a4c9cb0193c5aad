import { asSearched } from '../basics/searched';
import { kinshipOf, type TellingWords, tellingWordsIn } from './akin-texts';
import type { Kinship } from './akin-words';
import { type BookPassage, citedIn, readPassages } from './references';
import { placesOf } from './verse-places';

/** By the places of the Bible's verses. Those that have nothing to do with a subject have 0, and the first answers more than 1. */
export type Relevance = Float32Array;

/** What a search reads of a record, each passage once. */
interface Read {
  passages: BookPassage[];
  /** Where the first and last verse of each stand among all those of the Bible. */
  places: Int32Array;
  telling?: TellingWords;
}

/** Each record is read once: a list may have thousands, and is searched at every key. */
const alreadyRead = new WeakMap<object, Read>();

function readOnce<One extends object>(
  one: One,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): Read {
  const known = alreadyRead.get(one);
  if (known) return known;
  const refs = refsOf(one);
  const all = [...refs, ...citedIn(withoutOwn(refs, wordsOf(one)))].flatMap(readPassages);
  const passages = [...new Map(all.map((passage) => [placesOf(passage).join(), passage])).values()];
  const read = { passages, places: Int32Array.from(passages.flatMap(placesOf)) };
  alreadyRead.set(one, read);
  return read;
}

function tellingIn<One extends object>(one: One, read: Read, wordsOf: (one: One) => string): TellingWords {
  read.telling ??= tellingWordsIn(wordsOf(one));
  return read.telling;
}

/** The passages that a record cites. */
export const passagesIn = <One extends object>(
  one: One,
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): BookPassage[] => readOnce(one, wordsOf, refsOf).passages;

/** The words of a mark behind its own reference. Without that, most have no number, and needn't be searched for others. */
function withoutOwn([first = '']: string[], words: string): string {
  const own = asSearched(first);
  let rest = words;
  while (own && rest.startsWith(own) && /^\s/.test(rest.slice(own.length)))
    rest = rest.slice(own.length).trimStart();
  return rest;
}

/**
 * Reads a list between other work, to be called when a search of it may begin. All at once, the passages of many years
 * would hold up whoever is typing when it turns out that they quote a verse.
 */
export function readAhead<One extends object>(
  list: One[],
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
): void {
  const left = [...list];
  function goOn(idle: IdleDeadline): void {
    do {
      const next = left.pop();
      if (!next) return;
      tellingIn(next, readOnce(next, wordsOf, refsOf), wordsOf);
    } while (idle.timeRemaining() > 1);
    requestIdleCallback(goOn);
  }
  requestIdleCallback(goOn);
}

/**
 * How much each record of a list is about a subject: by the best of the verses that it cites, at most `most`, and by words that are akin to
 * the subject's.
 */
export function worthOf<One extends object>(
  list: One[],
  wordsOf: (one: One) => string,
  refsOf: (one: One) => string[],
  { relevance, akinWords }: { relevance?: Relevance | undefined; akinWords?: Kinship | undefined },
  most: number,
): number[] {
  const read = list.map((one) => readOnce(one, wordsOf, refsOf));
  const weights = read.map(({ places }) => (relevance ? Math.min(most, relevanceOf(places, relevance)) : 0));
  if (!akinWords) return weights;
  const telling = list.map((one, place) => tellingIn(one, read[place] as Read, wordsOf));
  return kinshipOf(telling, akinWords).map((share, place) => share + (weights[place] ?? 0));
}

/** A longer passage may treat of something else, too. */
const LONG = 12;

/**
 * How well the best verse of some passages answers a query. The long ones count as a single one: somewhere in a list of chapters,
 * there is a verse on anything.
 */
function relevanceOf(places: Int32Array, relevance: Relevance): number {
  let best = 0;
  let bestOfLong = 0;
  let length = 0;
  for (let at = 0; at < places.length; at += 2) {
    const first = places[at] ?? 0;
    const last = places[at + 1] ?? 0;
    let weight = 0;
    for (let place = first; place <= last; place++) weight = Math.max(weight, relevance[place] ?? 0);
    if (last - first < LONG) best = Math.max(best, weight);
    else {
      bestOfLong = Math.max(bestOfLong, weight);
      length += last - first + 1;
    }
  }
  return Math.max(best, bestOfLong * Math.sqrt(LONG / Math.max(LONG, length)));
}
