import { expect, test } from 'vitest';
import { cutAtRefs, resolveTypedRef } from './references';

test.each([
  ['John 3:16', 'John 3:16'],
  ['1 cor. 13 : 4–7', '1 Corinthians 13:4-7'],
  ['1Cor13', '1 Corinthians 13'],
  ['Psalm 23', 'Psalms 23'],
  ['Romans 8.28', 'Romans 8:28'],
  ['III John 1:2', '3 John 1:2'],
  ['jhn 0:0', 'John 1'],
  ['Jude 24', 'Jude 1:24'],
  ['Jn 3:16', undefined],
  ['John', undefined],
  ['is a 3', undefined],
  ['John 3:16 love', undefined],
  [`John${' '.repeat(41)}3:16`, undefined],
])('typed "%s" is the reference %s', (text, ref) => {
  expect(resolveTypedRef(text)?.ref).toBe(ref);
});

test.each([
  ['See John 3:16 and 1 John 4:8.', 'See [JHN 3 16] and [1JN 4 8].'],
  ['Song of\nSolomon 2:1; 1 Cor 13:4 – 7', '[SNG 2 1]; [1CO 13 4]'],
  ['Psalm 23, not john 3:16 or Acts 2000', '[PSA 23 null], not john 3:16 or Acts 2000'],
])('the references of %j are found, and nothing of it is lost', (text, marked) => {
  const pieces = cutAtRefs(text);
  expect(
    pieces.map((one) => (typeof one === 'string' ? one : `[${one.id} ${one.c} ${one.v}]`)).join(''),
  ).toBe(marked);
  expect(pieces.map((one) => (typeof one === 'string' ? one : one.text)).join('')).toBe(text);
});
