/*
 * Checks that typed references are read into the right book, chapter and verses, and that
 * unreadable ones give null.
 */
import { expect, test } from 'vitest';
import { books } from '../../lib/bible/books';
import { refDisplay } from '../core/citations';
import { parseNaturalRef } from './references';

test.each([
  [' 1 Cor. 13:4-7 ', '1 Corinthians 13:4-7'],
  ['1John 3', '1 John 3'],
  ['Ezek 37:1', 'Ezekiel 37:1'],
  ['nah 1:7', 'Nahum 1:7'],
  ['jon 1:17', 'Jonah 1:17'],
  ['jud 24', 'Jude 1:24'],
  ['Acts of the Apostles 2:38', 'Acts 2:38'],
  ['John 3:16–18', 'John 3:16-18'],
  ['John3:16', 'John 3:16'],
  ['John 3:16,18', null],
  ['constructor 1:1', null],
  ['', null],
])('"%s" is %s', (text, display) => {
  const citation = parseNaturalRef(text);
  // `&&` lets null through, so a row can expect null where nothing is read.
  expect(citation && refDisplay(citation)).toBe(display);
});

test('every book is found by the name that the overlay writes', () => {
  // A name that isn't read gives undefined in its place, which shows which book failed.
  expect(books.map(({ name }) => parseNaturalRef(`${name} 1:2`)?.id)).toEqual(books.map(({ id }) => id));
});
