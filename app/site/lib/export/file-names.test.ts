/*
 * Checks both ways of naming a file from the same title, down to one of signs alone, where the
 * fallback "note" holds.
 */
import { expect, test } from 'vitest';
import { fileStem, fileStemAsTyped } from './file-names';

test.each([
  ['Psalm 23: Notes!', 'psalm-23-notes', 'Psalm-23-Notes'],
  ['Año de gracia', 'año-de-gracia', 'Año-de-gracia'],
  ['¿La gracia enseña?', 'la-gracia-enseña', 'La-gracia-enseña'],
  ['恩典', '恩典', '恩典'],
  ['../..?', 'note', 'note'],
])('the files of "%s"', (title, stem, typed) => {
  expect([fileStem(title, 'note'), fileStemAsTyped(title, 'note')]).toEqual([stem, typed]);
});
