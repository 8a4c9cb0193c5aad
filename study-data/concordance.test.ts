/*
 * Holds the built search indexes against the Bible text they list. The verses are read again in
 * the order of `books`, and a verse's position in that array serves as the verse id of the
 * occurrence lists, so both sides must keep one order. The word lists and the number lists are
 * loaded once into two maps, which the tests share. Entries are checked against the text one by
 * one, and totals then show whether the text has anything the lists lack.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../app/site/lib/bible/books';
import {
  chunkOf,
  type Language,
  normWord,
  type OccurrenceFile,
  type OccurrencePair,
  type StrongsManifest,
  type WordCounts,
  wordIndexPath,
} from '../app/site/lib/bible/concordance';
import { parseDataFile } from '../app/site/lib/bible/data-file';
import { titlePlaces } from '../app/site/lib/bible/verse-text';
import { META } from '../app/site/strongs/meta';
import { SITE } from '../tools/testing/built';
import { readBook } from './bible';

const read = (path: string) => readFileSync(`${SITE}/strongs/${path}`, 'utf8');
const listsOf = (path: string) => Object.entries<OccurrencePair[]>(JSON.parse(read(path)) as OccurrenceFile);

/**
 * Places run up to the first '+', and those from titlePlaces are added after them. Tokens a, b, +,
 * c give 0 and 1 from the first part: the slice includes the place itself, so the '+' drops out
 * too.
 */
const verses = books.flatMap((book) =>
  readBook(`${SITE}/strongs/v`, book).map(([chapter, verse, tokens, strongs = {}]) => ({
    name: `${book.id} ${chapter}:${verse}`,
    tokens,
    places: [...tokens.keys()]
      .filter((place) => !tokens.slice(0, place + 1).includes('+'))
      .concat(titlePlaces(tokens)),
    strongs,
  })),
);
const manifest = parseDataFile<StrongsManifest>(read('idx/strong_manifest.js'), 'STRONGM');
/**
 * The chunk files are keyed by the bare number, so the language is put back in front: 'G' and '26'
 * make 'G26'. Without it Greek and Hebrew numbers would overwrite each other.
 */
const numbers = new Map(
  Object.entries(manifest).flatMap(([language, chunks]) =>
    chunks.flatMap(({ file }) => listsOf(file).map(([number, pairs]) => [language + number, pairs] as const)),
  ),
);
const words = new Map(
  [...'abcdefghijklmnopqrstuvwxyz'].flatMap((initial) => listsOf(wordIndexPath(initial))),
);

const wordAt = ([verseId, index]: OccurrencePair) => normWord(verses[verseId]?.tokens[index] ?? '');
/**
 * A number counts only where its token also yields a word; otherwise the empty word is returned,
 * which is falsy and equals no key.
 */
const tagAt = (pair: OccurrencePair) => wordAt(pair) && verses[pair[0]]?.strongs[pair[1]];
const versesWith = (word: string) => words.get(word)?.map(([verseId]) => verses[verseId]?.name) ?? [];

test.each([
  ['word', words, wordAt, META.counts.words, META.counts.uniqueEng],
  ['number', numbers, tagAt, META.counts.tagged, META.counts.uniqueStrong],
])('every %s of the text is listed once, in order, and nothing else', (_, lists, keyAt, total, distinct) => {
  // The first pair of a list has none before it and is measured against verse -1, so that verse 0
  // passes. The comparison is strict: [3, 5] after [3, 5] fails as a duplicate, while [4, 0] after
  // [3, 9] is in order.
  const follows = ([verseId, index]: OccurrencePair, [verseBefore, indexBefore]: OccurrencePair = [-1, 0]) =>
    verseId > verseBefore || (verseId === verseBefore && index > indexBefore);
  const wrong = [...lists].filter(([key, pairs]) =>
    pairs.some((pair, at) => keyAt(pair) !== key || !follows(pair, pairs[at - 1])),
  );
  expect(wrong.map(([key]) => key)).toEqual([]);

  // The check above finds wrong entries but cannot notice an absent one. Equal totals close that
  // gap.
  const inText = verses.flatMap(({ places }, verseId) => places.filter((index) => keyAt([verseId, index])));
  const listed = [...lists.values()].reduce((sum, pairs) => sum + pairs.length, 0);
  expect([inText.length, listed, lists.size]).toEqual([total, total, distinct]);
});

test.each([
  ['G26', 116],
  ['G4151', 385],
  ['G622', 92],
  ['G2889', 187],
  ['G1325', 412],
  ['H3068', 6518],
  ['H4210', 57], // Psalm titles alone have it.
])('%s occurs %i times', (id, times) => {
  expect(numbers.get(id)?.length).toBe(times);
});

test('a verb is rendered by a verb, not by its particle', () => {
  const renderings = numbers.get('H4229')?.map(wordAt);
  expect(renderings).toContain('blot');
  expect(renderings).not.toContain('out');
});

test('names are found as people type them', () => {
  expect(versesWith('bethlehem')).toEqual(expect.arrayContaining(['RUT 1:19', 'MIC 5:2', 'MAT 2:1']));
  expect(versesWith('bethel')).toContain('GEN 28:19');
  expect(versesWith('beersheba')).toContain('GEN 21:31');
});

test('every number of the lexicons has a chunk, the same by the manifest as by reckoning', () => {
  const samples: [Language, number, string][] = [
    ['G', 1, 'idx/s_G_0001_1000.json'],
    ['G', 1000, 'idx/s_G_0001_1000.json'],
    ['G', 1001, 'idx/s_G_1001_2000.json'],
    ['G', 5624, 'idx/s_G_5001_6000.json'],
    ['H', 8674, 'idx/s_H_8001_9000.json'],
  ];
  for (const [language, number, file] of samples) {
    expect(chunkOf(language, number).file).toBe(file);
    expect(manifest[language].find(({ min, max }) => min <= number && number <= max)?.file).toBe(file);
  }
});

// Reading a file that does not exist would throw, so an empty result also proves that the index
// was written.
test.each(['xyzzy', '0025', '_', '!!!', 'ἀγάπη'])('there is an index in which to miss "%s"', (typed) => {
  expect(listsOf(wordIndexPath(normWord(typed)))).toEqual([]);
});

test('the word counts are those of the indexes, the highest first', () => {
  const counts = Object.entries(parseDataFile<WordCounts>(read('idx/words.js'), 'WORDS'));
  expect(counts.length).toBe(words.size);
  // The first entry has no predecessor and is compared with its own count, which passes. Equal
  // counts may follow each other in either order.
  const wrong = counts.filter(
    ([word, count], at) => count !== words.get(word)?.length || count > (counts[at - 1]?.[1] ?? count),
  );
  expect(wrong).toEqual([]);
});
