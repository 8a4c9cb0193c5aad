/*
 * Checks the functions that find an edit between two texts and those that keep a caret in its
 * place. Where the edits are known, `mapPosition` carries a position through them one by one.
 * Where only the two texts are, `positionAfterSameWords` has to find it by the letters around it.
 */
import { expect, test } from 'vitest';
import { editBetween, editsOf, mapPosition, positionAfterSameWords } from './text-edit';

// The caret counts in the new text. "thing" and "the thing" share "th", but caret 4 less the 4 new
// letters gives 0, so "the " goes in whole at the start.
test.each<[string, string, number | undefined, [number, number, string]]>([
  ['by grace alone', 'by faith alone', 8, [3, 5, 'faith']],
  ['aaa', 'aaaa', undefined, [3, 0, 'a']],
  ['thing', 'the thing', 4, [0, 0, 'the ']],
  ['the thing', 'thing', 0, [0, 4, '']],
  // The space was there before: " alone" would stand in front of it, and of what somebody puts behind that.
  ['by grace ', 'by grace alone ', 15, [9, 0, 'alone ']],
  // After an undo the caret may be anywhere, and so it may when somebody has gone on elsewhere.
  ['One. Two. Three.', 'One. Three.', 11, [4, 5, '']],
  ['One. Three.', 'One. Two. Three.', 0, [4, 0, ' Two.']],
  ['one two', 'one two three', 0, [7, 0, ' three']],
  ['One.  Three.', 'One. Two.  Three.', undefined, [4, 0, ' Two.']],
  ['a😀', 'a😁', undefined, [1, 2, '😁']],
  ['🐀!', '😀!', undefined, [0, 2, '😀']],
  ['same', 'same', 2, [2, 0, '']],
])('"%s" becomes "%s" with the caret at %s', (before, after, caret, [at, removed, inserted]) => {
  expect(editBetween(before, after, caret)).toEqual({ at, removed, inserted });
});

test('a caret stays before an edit, moves behind it, and is kept within a stretch that was replaced', () => {
  const edit = { at: 3, removed: 5, inserted: 'xy' };
  // The replaced stretch runs from 3 to 8 and gets 3 shorter: 7 is held at 5, behind "xy", and 12
  // becomes 9.
  expect([0, 3, 4, 7, 8, 12].map((position) => mapPosition(position, edit))).toEqual([0, 3, 4, 5, 5, 9]);
});

test('a change in two places is two edits, so that a caret between them keeps its letter', () => {
  const edits = editsOf([{ insert: 'In ' }, { retain: 10 }, { delete: 2 }, { insert: 'end' }]);
  // The second edit is at 13, not 10, as it counts the 3 letters of "In ". Hence the edits must be
  // applied in this order.
  expect(edits).toEqual([
    { at: 0, removed: 0, inserted: 'In ' },
    { at: 13, removed: 2, inserted: 'end' },
  ]);
  expect(edits.reduce(mapPosition, 5)).toBe(8);
});

// In "One. | Three." the 7 letters behind the caret also end the new text of 17, with a space
// before them, so it goes to 10.
test.each([
  ['one two|', 'zero one and two three', 'zero one and two| three'],
  ['the a the b| the', 'the the a the b the', 'the the a the b| the'],
  ['gone|', 'all', 'all|'],
  [
    'Gehazi ran.\nGehazi|',
    'Gehazi ran. He came back late.\nGehazi',
    'Gehazi ran. He came back late.\nGehazi|',
  ],
  ['|one', 'zero one', '|zero one'],
  ['One. | Three.', 'One. Two.  Three.', 'One. Two. | Three.'],
  ['One. |', 'One.  Two goes on ', 'One. | Two goes on '],
  ['One. | ', 'One. Two goes on ', 'One. Two goes on |'],
  ['one | three', 'one two  three', 'one two | three'],
])('the caret of "%s" keeps its words in "%s"', (before, after, expected) => {
  const at = positionAfterSameWords(before.replace('|', ''), after, before.indexOf('|'));
  expect(`${after.slice(0, at)}|${after.slice(at)}`).toBe(expected);
});

test('a caret that a text is too short for stands at its end', () => {
  expect(positionAfterSameWords('', 'one two', 5)).toBe(0);
  // 9 is first cut to 3, the end of "one", which ends at 8 in the new text.
  expect(positionAfterSameWords('one', 'zero one two', 9)).toBe(8);
});
