/*
 * Puts a table of stored values through asSageState, from a whole state to things that are no
 * record, and compares the mended state or undefined.
 */
import { expect, test } from 'vitest';
import { asSageState } from './sage-state';

// A level counts if its text is 1 to 4, spaces aside: ' 3 ' gives 3, while 0, 5, 2.5 and 'x' give
// the default 2.
test.each([
  ['as written', { enabled: true, level: 3, updatedAt: 5 }, { enabled: true, level: 3, updatedAt: 5 }],
  [
    'numbers as text',
    { enabled: true, level: ' 3 ', updatedAt: '5' },
    { enabled: true, level: 3, updatedAt: 5 },
  ],
  ['a level too small', { enabled: true, level: 0 }, { enabled: true, level: 2, updatedAt: 0 }],
  ['a level too large', { enabled: true, level: 5 }, { enabled: true, level: 2, updatedAt: 0 }],
  ['a broken level', { enabled: true, level: 2.5 }, { enabled: true, level: 2, updatedAt: 0 }],
  ['a letter', { enabled: true, level: 'x' }, { enabled: true, level: 2, updatedAt: 0 }],
  [
    'enabled by something else than true',
    { enabled: 'true', level: 4 },
    { enabled: false, level: 4, updatedAt: 0 },
  ],
  ['nothing in it', {}, { enabled: false, level: 2, updatedAt: 0 }],
  ['not a state', [4], undefined],
  ['nothing at all', null, undefined],
])('a stored state: %s', (_, stored, state) => {
  expect(asSageState(stored)).toEqual(state);
});
