/*
 * Checks on a table of titles that `plainTitle` takes away what a session has added, and leaves a
 * title that merely looks similar.
 */
import { expect, test } from 'vitest';
import type { Doc } from '../../builder/core/types';
import { plainTitle } from './copy-title';

const source = { owner: 'ann', id: 'd', row: 'r', kept: '' };

// A row without a plain title expects its title unchanged. Without an origin it is no copy, unless
// it brings its own `copyOf`, as the last does.
test.each([
  ['a document of one’s own', 'Advent · 6 December 2026, John 1:14', undefined, undefined],
  ['a copy', 'Advent · Ann, 6. joulukuuta 2026 klo 19.30', ' · Ann, 6. joulukuuta 2026 klo 19.30', 'Advent'],
  ['one without the last words', 'Advent · Ann, 19:30 (as of 19:40)', ' · Ann, 19:30', 'Advent'],
  ['one with a name of its own', 'Christmas · 2026, 1:14', ' · Ann, 19:30', undefined],
  [
    'an earlier copy',
    'Advent · Ben, 6 Dec 2026, 19:30 · Ann, 13 Dec 2026, 19:30',
    undefined,
    'Advent',
    source,
  ],
])(
  '%s: “%s”',
  (_, title, origin, plain = title, copyOf: Doc['copyOf'] = origin ? { ...source, origin } : undefined) => {
    expect(plainTitle({ title, ...(copyOf && { copyOf }) })).toBe(plain);
  },
);
