/*
 * Checks `editsBetween` against edits spelled out by hand, and then by applying what it returns to
 * made-up lists. In both tables a bar in the new text marks the caret. The edits are expected from
 * the last to the first, so each position counts in the old text, and none is moved by an edit
 * made before it.
 */
import { expect, test } from 'vitest';
import { playBySeed } from '../../../../tools/testing/by-seed';
import { editsBetween } from './several-edits';

const list = '1. Faith\n2. Hope\n3. Charity';

// After Enter, the new item goes in at 8, at the end of "1. Faith", and below it only the digits
// at 9 and 17 change.
test.each<[string, string, string, [number, number, string][]]>([
  [
    'Enter',
    list,
    '1. Faith\n2. |\n3. Hope\n4. Charity',
    [
      [17, 1, '4'],
      [9, 1, '3'],
      [8, 0, '\n2. '],
    ],
  ],
  [
    'a cut item',
    list,
    '1. Faith\n|2. Charity',
    [
      [17, 1, '2'],
      [9, 8, ''],
    ],
  ],
  [
    'Tab',
    list,
    '1. Faith\n\t1. |Hope\n2. Charity',
    [
      [17, 1, '2'],
      [9, 1, '1'],
      [9, 0, '\t'],
    ],
  ],
  [
    'a longer number',
    '8. Joel\n9. Amos',
    '8. Joel\n9. |\n10. Amos',
    [
      [8, 1, '10'],
      [7, 0, '\n9. '],
    ],
  ],
])('%s leaves the words of all items below as they are', (_, before, after, edits) => {
  const made = editsBetween(before, after.replace('|', ''), after.indexOf('|'));
  // `isCount` is left out here: edits that only number an item anew carry it, and the rows do not
  // tell of it.
  expect(made.map(({ at, removed, inserted }) => [at, removed, inserted])).toEqual(edits);
});

// In the dragged sentence the caret is at 17, right behind "He came. ", so that one counts as
// moved: it goes in at 17 and out at 0, and "He saw. " is not touched.
test.each<[string, string, string, [number, number, string][]]>([
  [
    'a paragraph that is put in behind another, without the empty line that it has left',
    'One.\n\n\n\nMiddle words.\n\nLast.\n\n\n\nAmen.',
    'One.\n\nMiddle words.\n\nLast.\n\nMoved words.|\n\nAmen.',
    [
      [30, 0, 'Moved words.'],
      [6, 2, ''],
    ],
  ],
  [
    'a sentence that is dragged behind the next',
    'He came. He saw. He went.',
    'He saw. He came. |He went.',
    [
      [17, 0, 'He came. '],
      [0, 9, ''],
    ],
  ],
  [
    'an item that is moved down',
    '1. Song\n2. Prayer now\n3. Blessing',
    '1. Prayer now\n2. Song|\n3. Blessing',
    [
      [22, 0, '2. Song\n'],
      [8, 1, '1'],
      [0, 8, ''],
    ],
  ],
  [
    'lines that become items',
    'Faith is\nHope is\nLove is',
    '• Faith is\n• Hope is\n• Love is|',
    [
      [17, 0, '• '],
      [9, 0, '• '],
      [0, 0, '• '],
    ],
  ],
  [
    'a sentence in bold',
    'Two. One is Ruth here. Three.',
    'Two. **One is Ruth here.**| Three.',
    [
      [22, 0, '**'],
      [5, 0, '**'],
    ],
  ],
  [
    'two lines that are no longer so',
    '**One is Ruth.**\n**Two is Boaz.**',
    'One is Ruth.\nTwo is Boaz.|',
    [
      [31, 2, ''],
      [17, 2, ''],
      [14, 2, ''],
      [0, 2, ''],
    ],
  ],
])('%s leaves the words between its places alone', (_, before, after, edits) => {
  const made = editsBetween(before, after.replace('|', ''), after.indexOf('|'));
  expect(made.map(({ at, removed, inserted }) => [at, removed, inserted])).toEqual(edits);
});

test('the edits turn any list into any other', () => {
  const random = playBySeed(1);
  const below = (count: number) => Math.floor(random() * count);
  // Single digits may join a number beside them, as "1" before "10. " makes "110. ".
  const parts = ['\n', '\n', '9. ', '10. ', '1', '0', 'Esther', ' Job.', '. ', '2) ', '\t'];
  const made = () => Array.from({ length: below(9) }, () => parts[below(parts.length)]).join('');
  for (let count = 0; count < 20_000; count++) {
    const [before, after] = [made(), made()];
    let text = before;
    // The caret may be at any place in the new text, its end included, and need not fit the
    // change: it may choose between edits, but never alter what they lead to.
    for (const { at, removed, inserted } of editsBetween(before, after, below(after.length + 1)))
      text = text.slice(0, at) + inserted + text.slice(at + removed);
    expect(text, JSON.stringify(before)).toBe(after);
  }
});
