/*
 * Rebuilds from the Bible text a table of which other places the verses of each place's reference
 * name, and requires the stored table to equal it. Built-in and thematic places are merged into
 * one index, and the verses behind each reference are joined into one text. That text is then
 * searched for the names of the other places with the same tool. A second check requires the names
 * grouped as belonging together to occur in the same index.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../../tools/testing/built';
import { books } from '../../../lib/bible/books';
import { versesOf } from '../../../lib/bible/passage';
import { runningText, type VerseRow } from '../../../lib/bible/verse-text';
import { pointOf } from '../../core/map-set';
import { namesIn } from '../../core/names';
import { citedPieces } from '../../core/passages';
import type { PlaceIndexEntry } from '../../core/records';
import { indexEntry, titlesOf, wordsOf } from '../../engine/places';
import { BUILT_IN_PLACES } from '../../sets/built-in';
import { THEMATIC } from '../../thematic/thematic';
import { ALSO_NAMED, BELONGING } from './also-named';
import { areAlike } from './questions';

const thematic = THEMATIC.flatMap(({ set }) =>
  set.places.map((place) => ({ ...place, c: pointOf(place), tool: set.id })),
);
/**
 * A place for which indexEntry gives nothing is dropped here, so neither test sees it.
 */
const index = [...BUILT_IN_PLACES, ...thematic].flatMap((place) => indexEntry(place) ?? []);

/**
 * Keyed by the book object itself, so a lookup with an equal copy would find no rows and yield no
 * verses.
 */
const rowsOf = new Map(
  books.map((book): [typeof book, VerseRow[]] => [
    book,
    JSON.parse(readFileSync(`${SITE}/strongs/${book.vfile}`, 'utf8')),
  ]),
);

/** The text of all verses of a place's reference. */
function textOf(ref: string): string {
  return citedPieces(ref)
    .flatMap(({ book, passages }) =>
      passages.map((passage) => runningText(versesOf(rowsOf.get(book) ?? [], passage))),
    )
    .join(' ');
}

/** What the text calls a place, though nobody would search for it so. */
const SAID_AS: Record<string, string[]> = {
  Babylon: ['Chaldeans'],
  Chebar: ['Chaldeans'],
  Ephraim: ['Joseph'],
  'Garden tomb': ['sepulchre'],
  'Golden Calf': ['calves'],
  Golgotha: ['crucified'],
  'Jordan Rift Valley': ['Jordan'],
  'Kadesh-barnea': ['Kadesh'],
  Manasseh: ['Joseph'],
  'Mt. Olivet': ['received up'],
  'Plains of Moab': ['Moab'],
  'Second Temple': ['house of God', 'house of the Lord', 'temple'],
  Susa: ['Ahasuerus'],
  'Wilderness of Paran': ['Paran'],
  'Wilderness of Zin': ['Zin'],
};

/** Whether the words have a name, or its people: Parthians, Romans, Samaritans. */
function haveName(words: string, name: string): boolean {
  if (words.includes(` ${name} `) || words.includes(` ${name}ites `)) return true;
  // Samaria is cut to "Samar", which with "itan" and an optional "s" matches Samaritans. Names of
  // three letters or fewer never get this looser match.
  const stem = name.replace(/(ia|a|e|us)$/, '');
  return name.length > 3 && new RegExp(` ${stem}(ian|itan|an)s? `).test(words);
}

/**
 * Whether a text names a place, by any of its names: "Charran" for Haran, "salt sea", "sea of Galilee", and
 * "Kadeshbarnea" in one word.
 */
function isNamed(place: PlaceIndexEntry, text: string): boolean {
  // The outer spaces let the first and last words match, since each search expects a space on both
  // sides.
  const words = ` ${wordsOf(text).join(' ')} `;
  const own = namesIn(place.name);
  const names = [...own, ...own.flatMap((name) => SAID_AS[name] ?? [])].map(wordsOf);
  // Whoever takes a ship in Galilee crosses its sea.
  if (place.name === 'Sea of Galilee' && place.tool === 'galilee') names.push(['ship'], ['sea'], ['lake']);
  // Each name is tried with its words spaced and run together. An empty name would search for two
  // spaces, which is just what an empty text becomes.
  return [...names, ...titlesOf(place)].some(
    (name) => name.length > 0 && [name.join(' '), name.join('')].some((one) => haveName(words, one)),
  );
}

/** These chapters share out the whole land, though not its roads. */
const ALL_THE_LAND = 'Josh. 13–19';
const roads = new Set(thematic.flatMap((place) => ('data' in place ? place.name : [])));

test('the table has every other place of the map that the verses of a place name', () => {
  const named = new Map<string, Set<string>>();
  for (const { ref, name, tool } of index) {
    const text = textOf(ref);
    const others = index.filter((other) => other.tool === tool && !areAlike(other.name, name));
    // For the chapters of the whole land, places other than roads count without a search; roads
    // must still be named. Only the first name of each find is kept.
    const found = others
      .filter((other) => (ref === ALL_THE_LAND && !roads.has(other.name)) || isNamed(other, text))
      .flatMap((other) => namesIn(other.name).slice(0, 1));
    // Places sharing a reference add to one set, and a reference with no finds gets no row.
    if (found.length > 0) named.set(ref, new Set([...(named.get(ref) ?? []), ...found]));
  }
  // Sorting makes the order of names irrelevant to the comparison.
  const table = (rows: Iterable<[string, Iterable<string>]>) =>
    Object.fromEntries([...rows].map(([ref, names]) => [ref, [...names].sort().join(', ')]));
  expect(table(ALSO_NAMED)).toEqual(table(named));
});

test('what belongs together is on the maps by these names', () => {
  const known = new Set(index.flatMap(({ name }) => namesIn(name)));
  const names = BELONGING.flatMap(({ name, others }) => [name, ...others]);
  // Comparing with an empty list makes a failure show the unknown names.
  expect(names.filter((name) => !known.has(name))).toEqual([]);
});
