/*
 * Runs `nearestVerses` on two or three tokenized rows of one book, with empty memory aids and a
 * found count of 0, so the outcome rests on the wording of the query and the rows.
 */
import { expect, test } from 'vitest';
import { type Book, bookById } from './books';
import { nearestVerses } from './nearest-verses';
import type { VerseRow } from './verse-text';

test('a word that the Bible has as two is found word for word', () => {
  const rows: VerseRow[] = [
    [1, 1, ['a', 'grain', 'of', 'mustard', 'seed', ',']],
    [1, 2, ['sow', 'thy', 'seed']],
  ];
  const aids = { meanings: {}, renown: '' };
  const found = nearestVerses('mustardseed', 0, [bookById('MAT') as Book], () => rows, aids);
  // The query becomes "mustard seed", which differs from what was typed, so only verses that quote
  // it are kept: `toMatchObject` compares array lengths, and the second row, with "seed" alone,
  // must be absent.
  expect(found).toMatchObject({ verses: [{ row: rows[0] }], terms: ['mustard seed'], remark: '' });
});

test('a question is about its telling word, and not about the small ones beside it', () => {
  const rows: VerseRow[] = [
    [3, 19, 'I will save her that halteth , and I will get them praise in every land'.split(' ')],
    [3, 20, 'Look unto me , and be ye saved'.split(' ')],
    [3, 21, 'They got a ship , and found the way'.split(' ')],
  ];
  const aids = { meanings: {}, renown: '' };
  // "I", "get" and "save" stand scattered in the first row; unless a verse has nearness above
  // 0.55, the search is repeated with the telling word alone.
  const { verses } = nearestVerses('how do i get saved', 0, [bookById('ZEP') as Book], () => rows, aids);
  expect(verses[0]?.row).toBe(rows[1]);
});

test('the words are marked that the verses have, after a slip and in another form', () => {
  const rows: VerseRow[] = [
    [23, 1, 'The LORD is my shepherd ; I shall not want .'.split(' ')],
    [23, 2, 'He leadeth me beside the still waters .'.split(' ')],
  ];
  const aids = { meanings: {}, renown: '' };
  const marked = (query: string) =>
    nearestVerses(query, 0, [bookById('PSA') as Book], () => rows, aids).terms;
  const words = marked('the lord is my shepard i shall not want');
  // Terms are the verses' own words, hence "shepherd" for the typed "shepard"; `arrayContaining`
  // lets further terms pass.
  expect(words).toEqual(expect.arrayContaining(['lord', 'shepherd', 'want']));
  expect(words).not.toContain('not');
  expect(marked('leading by the water')).toEqual(expect.arrayContaining(['leadeth', 'waters']));
});
