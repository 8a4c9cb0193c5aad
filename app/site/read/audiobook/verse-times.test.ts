/*
 * Checks the even division of a recording's time in both directions, from verse to start and back.
 */
import { expect, test } from 'vitest';
import { startOfVerse, verseAtTime } from './verse-times';

test('a recording is divided evenly among its verses', () => {
  expect(startOfVerse(4, 20, 300)).toBe(60);
  // Verse 98 is held to the last index, 19, so it starts at 300 * 19 / 20 = 285.
  expect(startOfVerse(98, 20, 300)).toBe(285);
  expect(verseAtTime(0, 20, 300)).toBe(0);
  expect(verseAtTime(59, 20, 300)).toBe(3);
  expect(verseAtTime(300, 20, 300)).toBe(19);
});

test('at its start, in whole microseconds, a verse is the current one', () => {
  const verses = 176;
  for (let verse = 0; verse < verses; verse++) {
    const start = Math.floor(startOfVerse(verse, verses, 1007.3) * 1e6) / 1e6;
    expect(verseAtTime(start, verses, 1007.3)).toBe(verse);
  }
});
