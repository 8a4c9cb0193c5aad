/*
 * Checks the list of verses with words of Christ from three sides: the totals for each book, the
 * marks in the text's source, and a few chapters written out by hand. The tests share one array of
 * keys such as MAT.5.3, and its order counts when the chapters are compared.
 */
import { expect, test } from 'vitest';
import { bible } from '../../../../study-data/bible';
import { readVerses } from '../../../../study-data/bible/module';
import { verses } from '../../../../tools/testing/bible';
import { SITE } from '../../../../tools/testing/built';
import { words } from './words-of-christ';

const keys = Object.keys(words);

test('every verse is there, and no other book speaks in red', () => {
  // A string pattern replaces just the first match, so MAT.5.3 turns into MAT 5:3 in two steps:
  // the first dot becomes a space, then the one that is left a colon.
  expect(keys.filter((key) => !verses.has(key.replace('.', ' ').replace('.', ':')))).toEqual([]);
  const counts: Record<string, number> = {};
  for (const key of keys) counts[key.slice(0, 3)] = (counts[key.slice(0, 3)] ?? 0) + 1;
  expect(counts).toEqual({
    MAT: 645,
    MRK: 287,
    LUK: 588,
    JHN: 425,
    ACT: 31,
    '1CO': 2,
    '2CO': 1,
    '1TI': 1,
    REV: 63,
  });
});

/** What a voice from heaven says, or a writer tells of his words: the Bible text's source has no marks there. */
const TOLD = `MAT.26.75 MRK.6.9 LUK.22.61 JHN.4.53 JHN.6.41 JHN.13.11 JHN.18.6 JHN.18.9 JHN.21.23 ACT.10.13 ACT.10.15
  ACT.11.7 ACT.11.9 1TI.5.18 REV.16.15`;

test("all other verses are those that the text's source marks as his words", () => {
  const source = readVerses(bible.sources.module?.find(SITE) ?? '');
  const marked = source.flatMap(({ book, chapter, verse, markup }) =>
    markup.includes('who="Jesus"') ? `${book}.${chapter}.${verse}` : [],
  );
  const told = new Set(TOLD.split(/\s+/));
  // The told verses are taken out of one side only, so one that the source does mark would fail
  // here. The filter makes a new array, so sorting it leaves the order of the keys alone.
  expect(keys.filter((key) => !told.has(key)).sort()).toEqual(marked.sort());
});

test.each([
  ['the Sermon on the Mount from its first word', 'MAT.5.', '3-48'],
  ['the boy in the temple', 'LUK.2.', '49'],
  ['Nicodemus asks, and is answered', 'JHN.3.', '3,5-8,10-21'],
  [
    'the Jews repeat what he said, and are answered',
    'JHN.8.',
    '7,10-12,14-19,21,23-26,28-29,31-32,34-47,49-51,54-56,58',
  ],
  ['a letter to the churches', 'REV.2.', '1-29'],
])('%s', (_, chapter, runs) => {
  // From 3,5-8 come 3, 5, 6, 7 and 8: a run without a dash ends where it starts.
  const expected = runs.split(',').flatMap((run) => {
    const [first = 0, last = first] = run.split('-').map(Number);
    return Array.from({ length: last - first + 1 }, (_, index) => `${chapter}${first + index}`);
  });
  // The dot that ends the chapter keeps LUK.2. from taking in LUK.21 as well.
  expect(keys.filter((key) => key.startsWith(chapter))).toEqual(expected);
});
