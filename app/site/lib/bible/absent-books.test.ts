import { expect, test } from 'vitest';
import { missingFor } from './absent-books';

test.each([
  ['tobit', 'Tobit isn’t in this Bible.'],
  ['Tobit 4:15', 'Tobit isn’t in this Bible.'],
  ['first macabees', '1 Maccabees isn’t in this Bible.'],
  ['2 Maccabees 7', '2 Maccabees isn’t in this Bible.'],
  ['the second book of Maccabees', '2 Maccabees isn’t in this Bible.'],
  ['wisdom of solomon', 'The Wisdom of Solomon isn’t in this Bible.'],
  ['Is the Apocrypha in the Bible?', 'The Apocrypha isn’t in this Bible.'],
  ['book of Enoch', 'The Book of Enoch isn’t in this Bible.'],
  ['Baruch 3:9', 'Baruch isn’t in this Bible.'],
  ['Psalm 151', 'Psalms has 150 chapters.'],
  ['Hezekiah 3:16', 'This Bible has no book called “Hezekiah”.'],
  ['2 Hesitations chapter 4 verse 2', 'This Bible has no book called “2 Hesitations”.'],
])('%s: %s', (typed, missing) => {
  expect(missingFor(typed)).toBe(missing);
});

test.each([
  '"wisdom of Solomon"',
  'baruch',
  'enoch',
  'wisdom',
  'song of solomon',
  'ecclesiastes',
  'ecclesiasties 3',
  'esdras 3',
  'gospel of mark',
  'book of wisdoms end',
  'tobiah',
  'sarah',
  'search',
  'Elijah 450 prophets',
  'psalm of 3:4',
  'verse 3:16',
])('%s is here, or may be', (typed) => {
  expect(missingFor(typed)).toBeUndefined();
});
