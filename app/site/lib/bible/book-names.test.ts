/*
 * Runs each typed name through three lookups built from one alias table, and compares the ids
 * found with the row's.
 */
import { expect, test } from 'vitest';
import { createBookLookup, unaccentedKey } from './book-names';

const aliases = { '1SA': '1 Sam, 1S', EXO: 'Éxodo' };
/**
 * The order matters: each row below lists its expected ids in this sequence.
 */
const lookups = [
  createBookLookup(aliases),
  createBookLookup(aliases, { romanNumerals: true }),
  createBookLookup(aliases, { keyOf: unaccentedKey }),
];

// "Jn" stays unknown, since neither alias gives it.
test.each([
  ['song of  solomon', 'SNG', 'SNG', 'SNG'],
  ['jhn', 'JHN', 'JHN', 'JHN'],
  ['1sam.', '1SA', '1SA', '1SA'],
  ['1 S', '1SA', '1SA', '1SA'],
  ['III John', undefined, '3JN', undefined],
  ['Exodo', undefined, undefined, 'EXO'],
  ['Jn', undefined, undefined, undefined],
  ['', undefined, undefined, undefined],
])('"%s" is %s; with Roman numerals %s; without accents %s', (name, ...ids) => {
  expect(lookups.map((findBook) => findBook(name)?.id)).toEqual(ids);
});
