/*
 * Checks what a reader is told when the Bible lacks what they typed. `missingFor` answers for a
 * search, and `missingIn` for a field that also needs the passages already read from the same
 * text. Both give undefined where there is nothing to say.
 */
import { expect, test } from 'vitest';
import { missingFor, missingIn } from './absent-books';
import { readPassages } from './references';

test.each([
  ['tobit', 'Tobit isn’t in this Bible.'],
  ['evangelio de Tomás', 'The Gospel of Thomas isn’t in this Bible.'],
  ['Tobit 4:15', 'Tobit isn’t in this Bible.'],
  ['first macabees', '1 Maccabees isn’t in this Bible.'],
  ['2 Maccabees 7', '2 Maccabees isn’t in this Bible.'],
  ['the second book of Maccabees', '2 Maccabees isn’t in this Bible.'],
  ['wisdom of solomon', 'The Wisdom of Solomon isn’t in this Bible.'],
  ['Is the Apocrypha in the Bible?', 'The Apocrypha isn’t in this Bible.'],
  ['book of Enoch', 'The Book of Enoch isn’t in this Bible.'],
  ['Baruch 3:9', 'Baruch isn’t in this Bible.'],
  ['Psalm 151', 'Psalms has 150 chapters.'],
  ['John 25', 'John has 21 chapters.'],
  ['Hezekiah 3:16', 'This Bible has no book called “Hezekiah”.'],
  ['3 Corinthians 1', 'This Bible has no book called “3 Corinthians”.'],
  ['2 Hesitations chapter 4 verse 2', 'This Bible has no book called “2 Hesitations”.'],
])('%s: %s', (typed, missing) => {
  expect(missingFor(typed)).toBe(missing);
});

// "baruch" alone may be a man, while "Baruch 3:9" above is a book. "esdras 3" has its number
// behind the name, where it is a chapter and not the number of a book.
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
  '3 days 3',
  'psalm of 3:4',
  'verse 3:16',
])('%s is here, or may be', (typed) => {
  expect(missingFor(typed)).toBeUndefined();
});

// "Kings 24" raises no question because 1 Kings ends at chapter 22, so only 2 Kings can be meant.
test.each([
  ['Timothy 3:16', 'Do you mean 1 Timothy 3:16 or 2 Timothy 3:16?'],
  ['Rom 8; Kings 3', 'Do you mean 1 Kings 3 or 2 Kings 3?'],
  ['Kings 24', undefined],
  ['psalm 911', 'Do you mean Psalms 9:11 or Psalms 91:1?'],
  ['john 316', undefined],
])('a field that takes references at once asks of %s: %s', (typed, question) => {
  expect(missingIn(typed, readPassages(typed))).toBe(question);
  expect(missingFor(typed), 'a search offers both').toBeUndefined();
});
