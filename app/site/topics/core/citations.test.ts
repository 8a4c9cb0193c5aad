/*
 * Checks how topic references are read and how a list's excerpt is cut. Each reference goes
 * through `citationsOf`, and what comes out is either written in full or used to pick verses from
 * small hand-made rows.
 */
import { expect, test } from 'vitest';
import { writePassage } from '../../lib/bible/references';
import { stem } from '../../lib/bible/stem';
import type { VerseRow } from '../../lib/bible/verse-text';
import { citationsOf, excerptOf } from './citations';

// An end of 0 counts as no end, and EZE and PSM are older codes, mapped to EZK and PSA before the
// book is looked up.
test.each([
  ['JHN|3:16', 'John 3:16'],
  ['JHN|3:16-18', 'John 3:16-18'],
  ['JHN|3:16-0', 'John 3:16'],
  ['JHN|3', 'John 3'],
  ['EZE|37:1', 'Ezekiel 37:1'],
  ['PSM|23:1-2', 'Psalms 23:1-2'],
])('%s reads %s', (ref, display) => {
  expect(citationsOf([ref]).map((one) => writePassage(one))).toEqual([display]);
});

test('what is no reference is passed over', () => {
  expect(citationsOf(['JHN3:16', 'TOB|1:1', 'JHN|x', 'JHN|3:x', 'JHN|3|16', '', 'JHN|1:1'])).toHaveLength(1);
});

/**
 * The mark before the word and all from "+" on must not show in an excerpt.
 */
const rows: VerseRow[] = ['One', 'Two', 'Three', 'Four', 'Five'].map((word, index) => [
  1,
  index + 1,
  ['¶', word, '.', '+', 'Or', 'else'],
]);

// Three verses are shown at most, and "…" follows only if the passage has more. An end before its
// start leaves the first verse.
test.each([
  ['GEN|1', 'One. Two. Three.…'],
  ['GEN|1:1-3', 'One. Two. Three.'],
  ['GEN|1:1-5', 'One. Two. Three.…'],
  ['GEN|1:5-9', 'Five.'],
  ['GEN|1:4-2', 'Four.'],
  ['GEN|2:1-9', ''],
])('a list shows %s as "%s"', (ref, text) => {
  expect(citationsOf([ref]).map((one) => excerptOf(rows, one))).toEqual([text]);
});

// "two" is in the second of five verses, so verses 2 to 4 are shown, cut at both ends. "other" is
// in none, so the excerpt starts at the first.
test.each([
  ['two', '… Two. Three. Four.…'],
  ['one', 'One. Two. Three.…'],
  ['other', 'One. Two. Three.…'],
])('where "%s" was sought, a passage begins with it: "%s"', (word, text) => {
  const [passage] = citationsOf(['GEN|1']);
  expect(passage && excerptOf(rows, passage, new Set([word]))).toBe(text);
});

test('a long verse begins with the clause that has the words sought', () => {
  const text =
    'For God so loved the world , that he gave his only begotten Son , that whosoever believeth in him should not perish , but have everlasting life .';
  const [passage] = citationsOf(['JHN|3:16']);
  const shown = (...words: string[]) =>
    passage && excerptOf([[3, 16, text.split(' ')]], passage, new Set(words.map(stem)));
  // "life" ends at letter 140, beyond the 120 that two lines hold, so the text starts at its
  // clause; "world" ends at 26 and nothing is cut.
  expect(shown('everlasting', 'life')).toBe('… but have everlasting life.');
  expect(shown('loved', 'world')).toMatch(/^For God so loved/);
});
