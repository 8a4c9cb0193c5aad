/*
 * Checks the lines of study-data/known-passages as readLines hands them over, each with its
 * reference and phrases. The references must be well written and in the Bible's order, the phrases
 * unique and plain. The last test also reads the verse files under SITE, so those must exist
 * before it runs.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { verseCount } from '../app/site/lib/bible/books';
import { readPassages, writePassage } from '../app/site/lib/bible/references';
import { placesOf } from '../app/site/lib/bible/verse-places';
import { SITE } from '../tools/testing/built';
import { readLines } from './known-passages';

const lines = readLines('study-data/known-passages');
const phrases = lines.flatMap((line) => line.phrases);

test('each line has one passage of the Bible, written as everywhere, and they stand in its order', () => {
  const read = lines.map(({ ref }) => {
    const [passage, ...others] = readPassages(ref);
    const isWithin =
      passage &&
      others.length === 0 &&
      (passage.v2 ?? passage.v ?? 1) <= verseCount(passage.book, passage.c2 ?? passage.c);
    return {
      ref,
      written: isWithin ? writePassage(passage) : undefined,
      place: passage ? placesOf(passage)[0] : -1,
    };
  });
  expect(read.filter(({ ref, written }) => ref !== written)).toEqual([]);
  // Equal places pass. A reference that could not be read has -1 and fails even as the first line,
  // which is held against 0.
  expect(read.filter(({ place }, at) => place < (read[at - 1]?.place ?? 0))).toEqual([]);
  expect(new Set(lines.map(({ ref }) => ref)).size).toBe(lines.length);
});

test('no phrase stands twice, and each is in plain small letters', () => {
  expect(phrases.filter((phrase, at) => phrases.indexOf(phrase) < at)).toEqual([]);
  expect(phrases.filter((phrase) => !/^[a-z\d]+(?: [a-z\d]+)*$/.test(phrase))).toEqual([]);
});

test('no phrase is a single everyday word: the text finds those itself', () => {
  const files = readdirSync(`${SITE}/strongs/v`).map((name) =>
    readFileSync(`${SITE}/strongs/v/${name}`, 'utf8'),
  );
  // Holds single words, so a phrase of several words can never be found in it.
  const everyday = new Set(files.join(' ').match(/\b[a-z]+\b/g));
  expect(phrases.filter((phrase) => everyday.has(phrase))).toEqual([]);
});
