/*
 * Checks the helpers behind the occurrence list with small handmade verses: finding a verse's
 * book, narrowing to a scope, heat and renderings in the canon, export files, and the remarks on
 * counts.
 */
import { expect, test } from 'vitest';
import type { OccurrencePair } from '../../lib/bible/concordance';
import { CANON_SECTIONS, dominantRendering, heatLevel } from '../canon/sections';
import { bookForVerseId, type LoadedVerse, shownTokens } from '../data/verses';
import { exportFile } from './export-files';
import { narrowed } from './occurrences';
import { remarkOnCount } from './partly-marked';

/** The first and the last verse of Genesis, the first of Exodus, the last of Malachi, the first and last of the rest. */
const VERSE_IDS = [0, 1532, 1533, 23144, 23145, 31101];

/**
 * Verse ids count from 0, so 2 is Genesis 1:3. Only the word at index 1 bears a number. Splitting
 * at spaces makes each mark a token with an index of its own.
 */
const verse = (words: string, ti: number): LoadedVerse => ({
  book: bookForVerseId(0),
  c: 1,
  v: 3,
  words: words.split(' '),
  strongs: { 1: 'H430' },
  vid: 2,
  ti,
});

test('a verse id lies in its book', () => {
  // An id below the first verse falls to Genesis instead of failing.
  expect([-1, ...VERSE_IDS].map((vid) => bookForVerseId(vid).id).join()).toBe('GEN,GEN,GEN,EXO,MAL,MAT,REV');
});

// The first of the New Testament stays 5 and isn't counted anew from 1. An unknown book such as
// `none` leaves the scope to decide.
test.each([
  ['OT', null, [1, 2, 3, 4]],
  ['NT', null, [5, 6]],
  ['all', 'EXO', [3]],
  ['all', 'none', [1, 2, 3, 4, 5, 6]],
] as const)('under %s and book %s, occurrences keep their numbers', (scope, book, ordinals) => {
  const all = VERSE_IDS.map((vid): OccurrencePair => [vid, 0]);
  expect(narrowed(all, scope, book).map(({ ordinal }) => ordinal)).toEqual(ordinals);
});

test('the canon has eight sections and five degrees of heat', () => {
  expect(CANON_SECTIONS.map(({ books }) => books.length)).toEqual([5, 12, 5, 17, 4, 1, 21, 1]);
  // 20 of 100 is still in the first degree and 21 in the second; a single occurrence already
  // counts as 1.
  expect([0, 1, 20, 21, 60, 100].map((count) => heatLevel(count, 100))).toEqual([0, 1, 1, 2, 3, 5]);
});

test('of two renderings that are as frequent, the first prevails', () => {
  // Case and apostrophes don't count, so "gods" and "judges" have two each, and "gods" came first.
  // The three paragraph marks don't compete.
  const verses = ['¶', '¶', '¶', "God's", 'judges', 'Judges', 'gods'].map((word) => verse(word, 0));
  expect(dominantRendering(verses)).toBe('gods');
});

test('paragraph marks and margin notes are neither shown nor exported', () => {
  // The note runs from "+" to the end. Indexes still count the dropped "¶", so `ti` 1 remains
  // "God".
  const marked = verse('¶ God said , "Light" + 1.3 Heb. shine', 1);
  const shown = shownTokens(marked.words).map(({ space, token, index }) => space + token + index);
  expect(shown.join('')).toBe('God1 said2,3 "Light"4');

  const list = {
    label: '"God\'s word"',
    scope: 'OT',
    count: 1,
    remark: 'Far more often.',
    verses: [marked],
    date: new Date('2024-05-01'),
  };
  expect(exportFile('csv', list).text).toBe(
    'Reference,Word,Strongs,Text\n"Genesis 1:3","God","H430","God said, ""Light"""\n',
  );
  expect(exportFile('md', list)).toEqual({
    name: 'strongs-God_s_word-occurrences.md',
    type: 'text/markdown;charset=utf-8',
    text: `# Strong’s "God's word" — 1 occurrence\n\n_Scope: OT · exported 2024-05-01_\n\nFar more often.\n\n- **Genesis 1:3** (H430) — God said, "Light"\n`,
  });
});

test('a count says what it leaves out: most places of a small word, and the second of two words in one', () => {
  expect(remarkOnCount('H3605')).toContain('far more often');
  expect(remarkOnCount('G302')).toContain('far more often');
  expect(remarkOnCount('H6240')).toContain('a part of others');
  // H2267 is on no list, so it gets the general remark.
  expect(remarkOnCount('H2267')).toContain('only one of them');
  expect(remarkOnCount(null)).toBe('');
});
