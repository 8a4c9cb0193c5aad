import { expect, test } from 'vitest';
import { displayRef, findRefsInText, parseRef, refAtEnd } from './references';

test.each([
  ['John 3:16 (KJV)', 'John 3:16'],
  ['“John 3:16.”', 'John 3:16'],
  ['Jn 3.16', 'John 3:16'],
  ['John3:16', 'John 3:16'],
  ['i john 1:9', '1 John 1:9'],
  ['III John 1:2', '3 John 1:2'],
  ['Isaiah 53:5', 'Isaiah 53:5'],
  ['1 Cor. 13:4–7', '1 Corinthians 13:4-7'],
  ['1CO.13.4-7', '1 Corinthians 13:4-7'],
  ['psa:23:1', 'Psalms 23:1'],
  ['EZE.37.1', 'Ezekiel 37:1'],
  ['NAH.1.7', 'Nahum 1:7'],
  ['Ps 23', 'Psalms 23:1'],
  ['Jude 3', 'Jude 1:3'],
  ['Song of Songs 2:1', 'Song of Solomon 2:1'],
  ['4 John 1:1', 'John 1:1'],
  ['See I John 4:8', '1 John 4:8'],
  ['John 3:16-14', 'John 3:16'],
  ['John 3:16-4:2', null],
  ['John 3-4', null],
  ['John 3:16, 18', null],
  ['John 3:1000', null],
  ['3:16', null],
  ['', null],
])('"%s" is %s', (typed, expected) => {
  const parsed = parseRef(typed);
  expect(parsed && displayRef(parsed)).toBe(expected);
});

test('references are found in running text, and at its end', () => {
  expect(findRefsInText('See John 3:16 and Rom 8:28.').map(({ ref, index }) => [ref, index])).toEqual([
    ['See John 3:16', 0],
    ['Rom 8:28', 18],
  ]);
  expect(['as in Rom 8:28 ', 'John 3', 'Jn 3:16'].map(refAtEnd)).toEqual(['Rom 8:28', undefined, 'Jn 3:16']);
});
