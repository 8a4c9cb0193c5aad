/*
 * Checks that references in many spellings lead to the same book id, chapter and verse. The cases
 * go through parseRef, except for the tokens of the word studies, which are looked up by findBook
 * alone.
 */
import { expect, test } from 'vitest';
import { findBook } from '../../lib/bible/book-names';
import { books } from '../../lib/bible/books';
import spanish from '../../shared/locales/es.json';
import { parseRef } from './references';

// A range gives its beginning, and a book alone its first chapter. Jude has one chapter, so 24 is
// read as a verse, but 1 as the chapter, with no verse.
test.each([
  ['John 3:16', 'JHN', 3, 16],
  ['1 Cor 13:4-7', '1CO', 13, 4],
  ['Gen. 14:15', 'GEN', 14, 15],
  ['gen 14:15', 'GEN', 14, 15],
  ['Ps 23', 'PSA', 23, null],
  ['III John 1:2', '3JN', 1, 2],
  ['1kgs 5:14', '1KI', 5, 14],
  ['GEN 1:1', 'GEN', 1, 1],
  ['Isa. 9–6', 'ISA', 9, null],
  ['Song of Solomon 2:1', 'SNG', 2, 1],
  ['Revelation', 'REV', 1, null],
  ['Jude 24', 'JUD', 1, 24],
  ['Jude 1', 'JUD', 1, null],
  ['Mic. 5: 2', 'MIC', 5, 2],
])('%s', (text, id, c, v) => {
  expect(parseRef(text)).toEqual({ id, c, v });
});

test('what names no book is no reference', () => {
  // Three texts, three nulls: an empty one, a word that is no book, and numbers without a book.
  expect(['', 'grace', '3:16'].map(parseRef)).toEqual(Array(3).fill(null));
});

/** Every book token that the word-study entries use. */
const studyTokens =
  'Gen.|Exod.|Lev.|Num.|Deut.|Josh.|Judg.|Ruth|1 Sam.|2 Sam.|1 Kgs|1 Kgs.|2 Kgs|2 Kgs.|1 Chr.|2 Chr.|Ezra|Neh.|Job|' +
  'Ps.|Prov.|Ecc.|Eccl.|Isa.|Jer.|Ezek.|Dan.|Hos.|Hosea|Joel|Amos|Jonah|Mic.|Micah|Nah.|Hab.|Zeph.|Zech.|Mal.|Matt.|' +
  'Mark|Luke|John|Acts|Rom.|1 Cor.|2 Cor.|Gal.|Eph.|Phil.|Col.|1 Thess.|2 Thess.|1 Tim.|2 Tim.|Titus|Heb.|James|' +
  '1 Pet.|2 Pet.|1 John|2 John|Jude|Rev.|EZE|NAH|1JO|2JO|3JO|is';

test('the forms that other tools write are all known', () => {
  // Comparing the unknown tokens with an empty list makes a failure name the ones that findBook
  // misses.
  expect(studyTokens.split('|').filter((token) => !findBook(token))).toEqual([]);
});

test('places kept under Spanish names open the same passage', () => {
  const names = spanish as unknown as Record<string, string>;
  // The name comes from the locale file by the book's id, so a renamed or added book is covered
  // without a change here.
  for (const { id } of books) expect(parseRef(`${names[`book.${id}`]} 1:2`)).toEqual({ id, c: 1, v: 2 });
  // "Exodo" lacks its accent, as people often type it.
  expect(parseRef('Exodo 3')).toEqual({ id: 'EXO', c: 3, v: null });
});
