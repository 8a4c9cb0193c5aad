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
  expect(found).toMatchObject({ verses: [{ row: rows[0] }], terms: ['mustard seed'], remark: '' });
});
