/*
 * Pins how a compound reference falls into pieces with their link targets, and which one piece
 * other tools get.
 */
import { expect, test } from 'vitest';
import { primaryRef, refPieces } from './ref-links';

// A bare "15:7" borrows the last book named before it, so at the start it links nowhere; "Jonah"
// fails for want of a chapter.
test.each([
  ['Gen. 11:28,31; 15:7', ['Gen. 11:28,31', 'Gen 15:7']],
  [
    '1 Kgs. 4:12; 9:15; Song of Solomon 2:1; 3',
    ['1 Kgs. 4:12', '1 Kgs 9:15', 'Song of Solomon 2:1', 'Song of Solomon 3'],
  ],
  ['Ezra 6:2 (Achmetha)', ['Ezra 6:2']],
  ['John 20; tradition;', ['John 20', undefined]],
  ['(church tradition)', [undefined]],
  ['15:7; Jonah', [undefined, undefined]],
  ['', []],
])('%j links to %j', (ref, targets) => {
  expect(refPieces(ref).map(({ target }) => target)).toEqual(targets);
});

test.each([
  ['Gen. 11:28,31; 15:7', 'Gen. 11:28,31'],
  ['Ezra 6:2 (Achmetha)', 'Ezra 6:2'],
  [' (route) ', '(route)'],
])('of %j, other tools get %j', (ref, primary) => {
  expect(primaryRef(ref)).toBe(primary);
});
