/*
 * Checks that cutting an answer into pieces finds its references in tidied form, and that the
 * texts of those pieces, joined again, give the answer unchanged.
 */
import { expect, test } from 'vitest';
import { linkifyRefs } from './answer-text';

test.each([
  ['See Rom. 8:28-30.', ['Rom 8:28-30']],
  ['1 Cor 13 and 1  John 4:8', ['1 Cor 13', '1 John 4:8']],
  ['Song of Solomon 2:1', ['Song of Solomon 2:1']],
  ['John 3:16,18', ['John 3:16,18']],
  ['john 3:16, Johnson 3, Acts 2000', []],
])('"%s" links %j and loses no word', (answer, refs) => {
  const pieces = linkifyRefs(answer);
  expect(pieces.flatMap(({ ref }) => ref ?? [])).toEqual(refs);
  expect(pieces.map(({ text }) => text).join('')).toBe(answer);
});
