import { expect, test } from 'vitest';
import { cutAt, versesWith } from './text-search';
import type { VerseRow } from './verse-text';

const rows: VerseRow[] = [
  [1, 1, ['¶', 'Who', 'is', 'this', '?', '(', 'the', 'LORD', 'strong', ')', '+', 'Heb', 'mighty']],
  [1, 2, ['The', "Lord's", ',', 'beloved', '.']],
  [1, 3, ['Bethlehem', 'to', 'God-ward', ',', 'and', 'Caesar']],
  [2, 1, ['Lift', 'up', 'your', 'heads', ',', 'O', 'ye', 'gates', ';', 'lord', 'of', 'hosts']],
];

test.each([
  ['lord', '1:1 1:2 2:1'],
  ['Lord’s', '1:2'],
  ['LOVE', '1:2'],
  ['Beth-lehem', '1:3'],
  ['God-ward', '1:3'],
  ['Cæsar', '1:3'],
  ['this? (the', '1:1'],
  ['heads, o ye', '2:1'],
  ['.*', ''],
  ['mighty', ''],
  ['liftup', ''],
  ['be loved', ''],
])('the words "%s" stand in %s', (words, places) => {
  const found = versesWith({ pos: [words] }, rows, 30).map(([chapter, verse]) => `${chapter}:${verse}`);
  expect(found.join(' ')).toBe(places);
});

test('a search ends when it has enough', () => {
  expect(versesWith({ pos: ['lord'] }, rows, 2)).toEqual(rows.slice(0, 2));
});

test.each([
  ['is', 'This is his', ['Th', 'is', ' ', 'is', ' h', 'is', '']],
  ['lord’s', "The LORD's day", ['The ', "LORD's", ' day']],
  ['(WHO?)', 'Who (who?) he', ['Who ', '(who?)', ' he']],
])('"%s" is marked in "%s"', (words, text, parts) => {
  expect(cutAt([words], text)).toEqual(parts);
});

test('a verse has all that is wanted and nothing that is not', () => {
  expect(versesWith({ pos: ['lord', 'the'], neg: ['love'] }, rows, 30)).toEqual(rows.slice(0, 1));
  expect(versesWith({ pos: [], neg: ['love'] }, rows, 30)).toEqual([]);
});

test('of two terms that begin at one place the longer is marked', () => {
  expect(cutAt(['love', 'loved'], 'Love, beloved')).toEqual(['', 'Love', ', be', 'loved', '']);
});
