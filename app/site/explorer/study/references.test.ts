/*
 * Checks which typed texts `resolveTypedRef` accepts as exactly one reference, and how it writes
 * them.
 */
import { expect, test } from 'vitest';
import { resolveTypedRef } from './references';

// The last row has 4 + 41 + 4 = 49 characters, one more than `MAX_TYPED` allows.
test.each([
  ['John 3:16', 'John 3:16'],
  ['1 cor. 13 : 4–7', '1 Corinthians 13:4-7'],
  ['1Cor13', '1 Corinthians 13'],
  ['Psalm 23', 'Psalms 23'],
  ['Romans 8.28', 'Romans 8:28'],
  ['III John 1:2', '3 John 1:2'],
  ['Jude 24', 'Jude 1:24'],
  ['Jn 3:16', 'John 3:16'],
  ['John', undefined],
  ['is a 3', undefined],
  ['John 3:16 love', undefined],
  [`John${' '.repeat(41)}3:16`, undefined],
])('typed "%s" is the reference %s', (text, ref) => {
  // A refusal is `null`, which `?.` turns into the `undefined` of the table.
  expect(resolveTypedRef(text)?.ref).toBe(ref);
});
