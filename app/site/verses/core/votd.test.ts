/*
 * Checks the list of daily verses against the Bible text, then which verse a date picks, and last
 * how raw verse text is cleaned.
 */
import { expect, test, vi } from 'vitest';
import { verses as bible } from '../../../../tools/testing/bible';
import { books } from '../../lib/bible/books';
import { cleanText } from './clean-text';
import { verseOfDay } from './votd';
import { verses } from './votd-verses';

// Where the clocks change in spring and autumn.
vi.stubEnv('TZ', 'America/New_York');

test('every verse is in the Bible word for word, and every book among them', () => {
  const codes = new Map(books.map(({ name, id }) => [name, id]));
  const wrong = verses.filter(
    ({ book, ch, vs, text }) => bible.get(`${codes.get(book)} ${ch}:${vs}`) !== text || !/[.?!:]$/.test(text),
  );
  expect(wrong).toEqual([]);
  expect(new Set(verses.map(({ ref }) => ref)).size).toBe(365);
  expect(new Set(verses.map(({ book }) => book)).size).toBe(books.length);
});

// 1 January 2024 is day 1, and 1 + 7 × 2024 = 14169 leaves 299 when divided by 365. Day 366 of
// that leap year comes round to 299 again.
test.each([
  ['2024-01-01', 299],
  ['2024-12-31', 299],
  ['2025-01-01', 306],
  ['2026-01-01', 313],
  ['2026-06-10', 108],
])('%s has the verse at %i', (date, index) => {
  // A time without an offset is read as local. In June the clocks are an hour ahead of where the
  // year began, so counting bare spans of 24 hours would miss the date near midnight.
  expect(verseOfDay(new Date(`${date}T00:00`))).toBe(verses[index]);
  expect(verseOfDay(new Date(`${date}T23:59`))).toBe(verses[index]);
});

test.each([
  ['2027-01-01', 'Lamentations 3:22'],
  ['2027-12-25', 'Luke 2:11'],
  ['2028-12-25', 'Matthew 1:21'],
  ['2032-12-25', 'Isaiah 9:6'],
  ['2035-01-01', 'Jeremiah 29:11'],
])('%s has a verse for the day: %s', (date, ref) => {
  expect(verseOfDay(new Date(`${date}T12:00`))?.ref).toBe(ref);
});

// A note is cut from its plus sign to the end, but a plus within a sentence stays.
test.each([
  ['¶ And God saw  the light. + 1.4 the light from …: Heb. between the light', 'And God saw the light.'],
  ['Two + 2 are 4.', 'Two + 2 are 4.'],
  [undefined, ''],
])('%j reads "%s"', (text, clean) => {
  expect(cleanText(text)).toBe(clean);
});
