/*
 * Runs written references through the finder and the parser and compares what comes out. The
 * finder's cases list the texts found, in order, just as they were written. The parser's cases go
 * through the full form, so that short names, odd spacing and implied chapters can be compared as
 * one string.
 */
import { expect, test } from 'vitest';
import { findRefs, inFull, parseRef } from './references';

test.each([
  ['See John 3:16 today', ['John 3:16']],
  ['1 Cor. 13:4-7 and Psalm 119; 1 John 4:8', ['1 Cor. 13:4-7', 'Psalm 119', '1 John 4:8']],
  ['Romans 8:28, 38-39 says', ['Romans 8:28, 38-39']],
  ['In Matthew 10:1, 12 disciples', ['Matthew 10:1']],
  ['John 3:16-4:2', ['John 3:16-4:2']],
  ['Matthew 5:3–12', ['Matthew 5:3–12']],
  ['I John 1:9, 1st John 1:9, 1John 1:9', ['I John 1:9', '1st John 1:9', '1John 1:9']],
  ['1. John 1:9, II Kings 2:11', ['John 1:9', 'II Kings 2:11']],
  ['john 3:16, JOHN 3:16', []],
  ['Song of Solomon 2:1, Song of Songs 2:1', ['Song of Solomon 2:1', 'Song of Songs 2:1']],
  ['Song Of Solomon 2:1', []],
  ['It Is 5 to go. Mark 2 points, Is 5:1', ['Mark 2', 'Is 5:1']],
  ['Philem. 4, Eccles. 3:1', ['Philem. 4', 'Eccles. 3:1']],
  ['Philem 4, Eccl. 3:1, Jhn 3:16', ['Philem 4', 'Eccl. 3:1', 'Jhn 3:16']],
  ['Genesis 1234', []],
  ['See 1 John 4:8. In 2 Samuel 24:1', ['1 John 4:8', '2 Samuel 24:1']],
  ['So 1 John 4:8 says', ['1 John 4:8']],
  ['See 1st John 1:9, See 1John 1:9', ['1st John 1:9', '1John 1:9']],
  ['Day 1 Genesis 1. John 3:16, Week 12 John 4', ['Genesis 1', 'John 3:16', 'John 4']],
  ['Chapter 7 of Hezekiah 3:16', []],
])('%s', (text, refs) => {
  // Position counts here, so a reference that is found twice or out of order fails too.
  expect(findRefs(text).map(({ ref }) => ref)).toEqual(refs);
});

test.each([
  ['jon 1', 'Jonah 1'],
  ['Jud 3', 'Jude 1:3'],
  ['  1   S 3 : 4 ', '1 Samuel 3:4'],
  ['cant. 2:1, 3', 'Song of Solomon 2:1, 3'],
  ['Exodus 12:41; 13:21', 'Exodus 12:41; 13:21'],
  ['Ps119', 'Psalms 119'],
  ['Hezekiah 3:16', null],
  ['John', null],
])('"%s" names %s', (text, wanted) => {
  // A null from the parser goes past inFull, which takes a reference, and is compared as it is.
  const ref = parseRef(text);
  expect(ref && inFull(ref)).toBe(wanted);
});

test('a long run of blanks costs no time', () => {
  // The four runs make 200,000 blanks. A search that tried each run again from each of its blanks
  // would need about 50,000 × 50,000 steps for one run, far beyond the half second allowed below.
  const blanks = ' '.repeat(50_000);
  const started = performance.now();
  expect(findRefs(`1${blanks}.${blanks}John${blanks}of${blanks}`)).toEqual([]);
  expect(performance.now() - started).toBeLessThan(500);
});
