/*
 * Checks, one row to a test, how the names of map sets and Bible references are read, and how
 * closely the references of a place match a passage.
 */
import { expect, test } from 'vitest';
import { parseRefTokens, placesForPassage } from '../core/passages';
import { canonicalToolId } from './set-ids';

// The row with constructor guards against a lookup that finds what plain objects inherit.
test.each([
  ['Ancient Near East', 'ane'],
  [' ancient-near-east ', 'ane'],
  ['Joshua', 'conquest'],
  ['Holy Land', 'holy-land'],
  ['exile_return', 'exile_return'],
  ['constructor', 'constructor'],
  [undefined, ''],
])('the set %j is %j', (id, canonical) => {
  expect(canonicalToolId(id)).toBe(canonical);
});

// A reference without a book takes the last one named, so 15:7 after Gen. 11 is Gen 15:7; with
// none before it, it is dropped. A list of verses becomes one range, 28,31 giving 28-31, and 0
// stands for a chapter or verse that isn't given.
test.each([
  ['Gen. 11:28,31; 15:7', 'Gen 11:28-31, Gen 15:7-7'],
  ['1 Cor. 13:4-7; 2 Tim. 3:16', '1Cor 13:4-7, 2Tim 3:16-16'],
  ['1 Samuel 3:4; 1Sam 3; 1 Sa. 3:', '1Sam 3:4-4, 1Sam 3:0-0, 1Sam 3:0-0'],
  ['Song of Solomon 2:1; SOS 2:1; 1 John 1:9', 'Song 2:1-1, Song 2:1-1, 1John 1:9-9'],
  ['Gen 12:1 (Haran)', 'Gen 12:1-1'],
  ['Jonah; Josh. 3–6; John 3.16', 'Jonah 0:0-0, Josh 3:0-0, John 3:16-16'],
  ['JHN 3:16', 'John 3:16-16'],
  ['15:7', ''],
  ['(route)', ''],
  ['  ', ''],
])('%j is read as %j', (ref, read) => {
  const tokens = parseRefTokens(ref).map(
    (one) => `${one.book} ${one.chapter}:${one.verseStart}-${one.verseEnd}`,
  );
  expect(tokens.join(', ')).toBe(read);
});

// Verses that meet score 3, as 4:26 lies within 4:5-26. Verse 4:40 shares only the chapter with
// that passage and scores 2, and a bare John scores 1.
test.each([
  ['Acts 8', 'Acts 8:26-40', 3],
  ['Acts 8', 'Acts 16:7', undefined],
  ['Acts', 'Acts 16:7', 1],
  ['John 4:5-26', 'John 4:40', 2],
  ['John 4:5-26', 'John 4:26', 3],
  ['John 4:5-26', 'John', 1],
  ['Genesis 15', 'Gen. 11:28,31; 15:7', 3],
  ['Ezra 8', 'Ezra 1–3', undefined],
  ['1 Corinthians 13', '1 Cor. 1:2; 2 Cor. 1:1', 1],
  ['1 Corinthians 13', '1 Cor. 16:8', undefined],
  ['Joshua 4:3', 'Joshua 3–6', 3],
  ['Isaiah 53', 'Isaiah 52:13-53:12', 3],
  ['JHN 4', 'John 4:40', 3],
  ['Ezra 8, Acts 2 and John 4:40', 'John 4:40', 3],
  ['John 4:1 & 40', 'John 4:40', 3],
  ['', 'John 4:40', undefined],
])('the passage %j gives a place of %j the score %j', (passage, ref, score) => {
  const place = { name: 'Somewhere', c: [0, 0] as [number, number], ref, tool: 'ane', k: 'somewhere' };
  expect(placesForPassage(passage, [place])).toEqual(score ? [{ ...place, _score: score }] : []);
});
