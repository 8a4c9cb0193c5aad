/*
 * Checks that stepping by a chapter crosses into the neighbouring books and stops at both ends of
 * the Bible.
 */
import { expect, test } from 'vitest';
import { bookByBid, chapterAfter, chapterBefore, type Passage } from './places';

const place = (passage: Passage | undefined) => passage && `${passage.book.id} ${passage.c}:${passage.v}`;

test.each([
  [1, 1, undefined, 'GEN 2:1'],
  [2, 1, 'GEN 50:1', 'EXO 2:1'],
  [39, 4, 'MAL 3:1', 'MAT 1:1'],
  [65, 1, '3JN 1:1', 'REV 1:1'],
  [66, 22, 'REV 21:1', undefined],
])('the neighbours of book %i, chapter %i', (bid, c, before, after) => {
  const book = bookByBid(bid);
  if (!book) throw new Error('no such book');
  // Verse 7 shows that a step doesn't carry the verse along: each neighbour begins at 1.
  const passage = { book, c, v: 7 };
  expect([place(chapterBefore(passage)), place(chapterAfter(passage))]).toEqual([before, after]);
});
