import { expect, test } from 'vitest';
import { writePassages } from '../../lib/bible/references';
import { findRefsInText, isReference, parseRef, readQuoted, refAtEnd } from './references';

test.each([
  ['John 3:16 (KJV)', 'John 3:16'],
  ['“John 3:16.”', 'John 3:16'],
  ['1CO.13.4-7', '1 Corinthians 13:4-7'],
  ['psa:23:1', 'Psalms 23:1'],
  ['EZE.37.1', 'Ezekiel 37:1'],
  ['NAH.1.7', 'Nahum 1:7'],
  ['Ps 23', 'Psalms 23'],
  ['4 John 1:1', 'John 1:1'],
  ['12) Acts 2:38', 'Acts 2:38'],
  ['See I John 4:8', '1 John 4:8'],
  ['John 3:16-14', 'John 3:14-16'],
  ['Ps 23; John 10:11; Psalm 23:1-6', 'Psalms 23; John 10:11'],
  ['Isaiah 52:13–53:12', 'Isaiah 52:13-53:12'],
  ['John 3-4', 'John 3-4'],
  ['John 3:16, 18; Acts 2:38', 'John 3:16, 18; Acts 2:38'],
  ['gen 1:1 john 1:1', 'Genesis 1:1; John 1:1'],
  ['room 1:1 john 1:1', ''],
  ['Genesis one one John 1:1', ''],
  ['John 3:1000', ''],
  ['3:16', ''],
  ['', ''],
])('"%s" is %s', (typed, expected) => {
  expect(writePassages(readQuoted(typed))).toBe(expected);
});

test('one reference is published in its old form, a list isn’t', () => {
  expect(parseRef('1 Cor. 13:4–7')).toEqual({ id: '1CO', name: '1 Corinthians', c: 13, v: 4, v2: 7 });
  expect(parseRef('Ps 23')).toMatchObject({ v: 1, v2: null });
  expect(parseRef('John 3:16, 18')).toBeNull();
});

test('references are found in running text, and at its end', () => {
  expect(findRefsInText('See John 3:16 and Rom 8:28.').map(({ ref, index }) => [ref, index])).toEqual([
    ['See John 3:16', 0],
    ['Rom 8:28', 18],
  ]);
  expect(['as in Rom 8:28 ', 'John 3', 'Jn 3:16'].map(refAtEnd)).toEqual(['Rom 8:28', undefined, 'Jn 3:16']);
});

test.each([
  ['luke 15:22', true],
  ['Acts 2:38, Romans 8:28', true],
  ['Luke 15', false],
  ['Luke 15:22 says', false],
  ['1. Robe', false],
])('“%s” is a reference, and nothing else: %s', (line, expected) => {
  expect(isReference(line)).toBe(expected);
});
