/*
 * Checks which passages a typed or pasted text asks for, and how these compare with ones already
 * held. Texts go through the readers and back through `writePassages`, so one string shows order,
 * merging and spelling together. An empty string means that the text isn't taken for references.
 */
import { expect, test } from 'vitest';
import { askedPassages, askedReferences } from './asked';
import { holdsRef, passagesSought, readPassages, writePassages } from './references';

// One part that can't be read as a reference empties the whole answer, as in "Jude; Jonah". Ends
// are completed or turned round: "119:105-6" becomes 105-106, and "3:18-16" becomes 16-18.
test.each([
  ['Jude', 'Jude'],
  ['3 John; philemon, Obad. and II John', '3 John; Philemon; Obadiah; 2 John'],
  ['Ps 23; Jude', 'Psalms 23; Jude'],
  ['Jonah', ''],
  ['Jude; Jonah', ''],
  ['1 Samuel', ''],
  ['James and John', ''],
  ['Philippians; John 3:16', 'Philippians 1-4; John 3:16'],
  ['Ruth 1-4', 'Ruth 1-4'],
  ['Ps 23; John 10:11; Psalm 23:1-6', 'Psalms 23; John 10:11'],
  ['John 3:16, 18; jn 3.16', 'John 3:16, 18'],
  ['Jude, Jude 1', 'Jude'],
  ['John 3:18-16', 'John 3:16-18'],
  ['John 3:5, 18-16; Jude 5-3', 'John 3:5, 16-18; Jude 1:3-5'],
  ['John 4:2-3:16', 'John 3:16-4:2'],
  ['John 3:18-3:16, Psalms 24-23', 'John 3:16-18; Psalms 23-24'],
  ['Psalm 119:105-6; Psalms 104-6', 'Psalms 119:105-106; 104-106'],
  ['John 3:16-0', 'John 3:16'],
  ['prodigal son', ''],
  ['love', ''],
  ['28. And we know38. For I am  — Romans 8:28, 38-39', 'Romans 8:28, 38-39'],
  ['Psalm 23:1-2 — 1. The LORD 2. He maketh — me', 'Psalms 23:1-2'],
  ['> Jesus wept. > — John 11:35 (KJV)', 'John 11:35'],
  ['John 3:16 — Romans 8:28', ''],
  ['https://quorvel.example/read/?ref=Romans%208%3A28%2C%2038-39', 'Romans 8:28, 38-39'],
  ['https://quorvel.example/strongs/?s=G26', ''],
  ['Hezekiah 3:16', ''],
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
  ['Isaiah 52:13–53:12', 'Isaiah 52:13-53:12'],
  ['John 3-4', 'John 3-4'],
  ['John 3:16, 18; Acts 2:38', 'John 3:16, 18; Acts 2:38'],
  ['gen 1:1 john 1:1', 'Genesis 1:1; John 1:1'],
  ['room 1:1 john 1:1', ''],
  ['Genesis one one John 1:1', ''],
  ['John 3:1000', ''],
  ['3:16', ''],
  ['', ''],
])('who is asked for references means by %j: %s', (typed, meant) => {
  expect(writePassages(askedPassages(typed))).toBe(meant);
});

// Psalm 23 has six verses, so "23:1-6" repeats "Ps 23" and makes no third card.
test('a reference that is repeated in a list makes one card', () => {
  expect(askedReferences('Ps 23; John 3:16, 18; Psalm 23:1-6').map(({ spec }) => spec)).toEqual([
    '23',
    '3:16,18',
  ]);
});

// "3 John" still counts in a search, since its number rules out a mere name.
test('in a search the name of a short book may be that of a man, and what is stored reads as before', () => {
  expect(['Jude', 'Philemon', '3 John'].map((text) => writePassages(passagesSought(text)))).toEqual([
    '',
    '',
    '3 John',
  ]);
  // `readPassages` keeps just the first verse of a backward range, where `askedPassages` turns it
  // round. Making the two agree would change how stored texts read.
  expect(writePassages(readPassages('John 3:18-16'))).toBe('John 3:18');
});

// Passages are the same when they cover the same verses, however they are written: Matthew 5 has
// 48 verses, so "5:1-48" is all of it, while "23:1-5" lacks the last verse of its psalm.
test.each([
  ['Psalm 23:1-6', 'Psalms 23', true],
  ['Matthew 5', 'Mt 5:1-48', true],
  ['Psalm 133:1-134:3', 'Psalms 133-134', true],
  ['Psalm 23:1-5', 'Psalms 23', false],
  ['Jude', 'Philemon', false],
  ['Jude 1', 'Jude', true],
])('%s is the same as %s: %s', (ref, held, is) => {
  expect(holdsRef([{ ref: held }], ref)).toBe(is);
});
