/*
 * Checks how a typed query is split into terms, which verses those terms find, and which parts of
 * a text get marked. The searches share one small set of made-up verses, and their results are
 * compared as "chapter:verse" strings, so changing a verse can shift the expectations of several
 * tables.
 */
import { expect, test } from 'vitest';
import {
  cutAt,
  mayMeanOthers,
  parseTerms,
  readingsOf,
  versesWith,
  wholeWordsFirst,
  wordsApart,
} from './text-search';
import type { VerseRow } from './verse-text';

/**
 * Each row is chapter, verse and words, with punctuation as entries of its own. The last part of
 * 2:3 is keyed by position in the words: 3 is "mercy". What follows "+" in 1:1 is there to show
 * that "mighty" isn't found.
 */
const rows: VerseRow[] = [
  [1, 1, ['¶', 'Who', 'is', 'this', '?', '(', 'the', 'LORD', 'strong', ')', '+', 'Heb', 'mighty']],
  [1, 2, ['The', "Lord's", ',', 'beloved', '.']],
  [1, 3, ['Bethlehem', 'to', 'God-ward', ',', 'and', 'Caesar']],
  [2, 1, ['Lift', 'up', 'your', 'heads', ',', 'O', 'ye', 'gates', ';', 'lord', 'of', 'hosts']],
  [2, 2, ['Honour', 'thy', 'father', 'and', 'thy', 'mother', ',', 'for', 'ever']],
  [
    2,
    3,
    ['The', 'Saviour', 'sheweth', 'mercy', ',', 'a', 'stumblingblock', ':', 'Verily', ',', 'verily'],
    { 3: 'G1656' },
  ],
  [3, 1, 'He runneth with thy birthright to thy father and mother at Timothy'.split(' ')],
];
const placesOf = (found: VerseRow[]) => found.map(([chapter, verse]) => `${chapter}:${verse}`).join(' ');

test.each([
  ['lord', '1:1 1:2 2:1'],
  ['Lord’s', '1:2'],
  ['lords', '1:2'],
  ['LOVE', '1:2'],
  ['Beth-lehem', '1:3'],
  ['God-ward', '1:3'],
  ['Cæsar', '1:3'],
  ['this? (the', '1:1'],
  ['heads o ye', '2:1'],
  ['verily verily', '2:3'],
  ['.*', ''],
  ['mighty', ''],
  ['liftup', ''],
  ['be loved', ''],
  ['honor', '2:2'],
  ['mother forever', '2:2'],
  ['savior', '2:3'],
  ['stumbling block', '2:3'],
])('the words "%s" stand in %s', (words, places) => {
  // The words go in as a single term, so they must stand in sequence. The limit of 30 is above the
  // seven rows and cuts nothing off.
  expect(placesOf(versesWith({ pos: [words] }, rows, 30))).toBe(places);
});

test.each([
  ['honor your father', '2:2'],
  ['Your father and mother', '2:2 3:1'],
  ['your father and your mother', '2:2 3:1'],
  ['your', '2:1 2:2 3:1'],
  ['lift up thy heads', '2:1'],
  ['he runs with', '3:1'],
  ['runs', '3:1'],
  ['timotheus', '3:1'],
  ['birth right', '3:1'],
  ['the savior shows mercy', '2:3'],
  ['"your mother"', ''],
  ['"the lord"', '1:1'],
  ['“the lor”', '1:1 1:2'],
  ['honor -mother', ''],
  ['xylophone', ''],
  ['G1656', '2:3'],
  ['g 1656', '2:3'],
  ["Strong's G1656", '2:3'],
  ['strongs 1656', '2:3'],
  ['G16', ''],
])('%s, as people remember it, is found in %s', (query, places) => {
  // The readings are tried in order and the first that finds a verse counts, so a later one
  // matters only when those before it find nothing.
  const found = readingsOf(query).map((terms) => placesOf(versesWith(terms, rows, 30)));
  expect(found.find(Boolean) ?? '').toBe(places);
});

test.each([
  ['"iron sharpens iron"', 0, true],
  ['"be strong and courageous"', 1, false],
  ['iron -"sharpens iron"', 0, false],
  ['be strong and courageous', 1, true],
  ['grace and peace', 1, true],
  ['holy holy holy', 2, false],
])('of %s, found %i times, others may be meant: %s', (query, found, may) => {
  expect(mayMeanOthers(query, found)).toBe(may);
});

// One entry is expected for each pass, and a verse of the first isn't repeated in the second:
// "lord" gives 1:1 and 2:1, then 1:2 for "Lord's". Quoted, excluding and numbered queries have a
// single pass.
test.each([
  ['is', ['1:1', '']],
  ['lord', ['1:1 2:1', '1:2']],
  ['love', ['', '1:2']],
  ['love -lord', ['']],
  ['"the lor"', ['']],
  ['G1656', ['2:3']],
])('%s is sought as a word of its own first, and then within others', (query, places) => {
  const terms = readingsOf(query)[0] ?? { pos: [] };
  expect(wholeWordsFirst(terms).map((one) => placesOf(versesWith(one, rows, 30)))).toEqual(places);
});

test.each([
  ['father mother', '2:2 3:1'],
  ['thy mother', '3:1'],
  ['father and mother', ''],
  ['your lord', '2:1'],
  ['gates hosts heads', '2:1'],
  ['fat mot', ''],
  ['"father mother"', undefined],
  ['father mother -honour', undefined],
  ['who is lord', undefined],
  ['lord', undefined],
])('beside the verses with the phrase %s, its words stand apart in %s', (query, places) => {
  const terms = wordsApart(query);
  // An empty string means that the search ran and found nothing, while undefined means that the
  // query has no such search.
  expect(terms && placesOf(versesWith(terms, rows, 30))).toBe(places);
});

test('a search ends when it has enough', () => {
  expect(versesWith({ pos: ['lord'] }, rows, 2)).toEqual(rows.slice(0, 2));
});

// Unmarked and marked parts take turns, beginning with an unmarked one, so a text that ends in a
// match has an empty string behind it.
test.each([
  ['is', 'This is his', ['Th', 'is', ' ', 'is', ' h', 'is', '']],
  ['lord’s', "The LORD's day", ['The ', "LORD's", ' day']],
  ['savior forever', 'My Saviour, for ever', ['My ', 'Saviour, for ever', '']],
  ['(?)', 'Who (who?) he', ['Who (who?) he']],
])('"%s" is marked in "%s"', (words, text, parts) => {
  expect(cutAt([words], text)).toEqual(parts);
});

test('a verse has all that is wanted and nothing that is not', () => {
  // 1:2 has both wanted words, but "beloved" contains "love" and rules it out. Exclusions alone
  // find nothing, rather than all other verses.
  expect(versesWith({ pos: ['lord', 'the'], neg: ['love'] }, rows, 30)).toEqual(rows.slice(0, 1));
  expect(versesWith({ pos: [], neg: ['love'] }, rows, 30)).toEqual([]);
});

test('of two terms that begin at one place the longer is marked', () => {
  expect(cutAt(['love', 'loved'], 'Love, beloved')).toEqual(['', 'Love', ', be', 'loved', '']);
});

// A repeated word is dropped in "Faith OR hope faith" but kept as one term in "Verily, verily". A
// quote that is never closed falls apart into words, and a minus before it excludes only the
// first.
test.each([
  ['Faith OR hope faith', ['faith', 'hope'], []],
  ['judge not', ['judge', 'not'], []],
  ['and -and', ['and'], ['and']],
  ['"In the  beginning," -"the Word" -god', ['in the  beginning,'], ['the word', 'god']],
  ["(\"love), 'tis sons' ...", ['love', 'tis', "sons'"], []],
  ['"faith" & “hope” … -+ 7', ['faith', 'hope', '7'], []],
  ['"living water', ['living', 'water'], []],
  ['“living water” -“of God', ['living water', 'god'], ['of']],
  ['well-beloved', ['well-beloved'], []],
  ['Verily, verily, I say', ['verily, verily', 'i', 'say'], []],
  ['in in-laws', ['in', 'in-laws'], []],
])('%s wants %j and not %j', (query, pos, neg) => {
  expect(parseTerms(query)).toEqual({ pos, neg });
});
