/*
 * Runs `rememberedVerses` on half-remembered wordings, misspellings and transliterated words, and
 * compares the references it gives with known ones. The data is read from files under `SITE` while
 * the module loads, so a file that is absent or can't be parsed fails the whole module before a
 * test runs. All tests share that data through `found`.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { books } from './books';
import { parseDataFile } from './data-file';
import { type MemoryAids, rememberedVerses } from './remembered';

const read = (path: string) => readFileSync(`${SITE}/${path}`, 'utf8');
const aids: MemoryAids = {
  meanings: parseDataFile(read('strongs/meanings.js'), 'MEANINGS'),
  renown: parseDataFile(read('sermon/renown.js'), 'RENOWN'),
  lexicon: parseDataFile(read('strongs/lexicon_words.js'), 'LEXICON_WORDS'),
};
/**
 * Parsed once for all queries. These files must be plain JSON, while those above go through
 * `parseDataFile`.
 */
const rows = new Map(books.map(({ id, vfile }) => [id, JSON.parse(read(`sermon/${vfile}`))]));

function found(query: string): string[] {
  const verses = rememberedVerses(query, books, (id) => rows.get(id), aids);
  // Only the first two entries of a row count here: one of John that begins with 8, 32 becomes
  // "John 8:32".
  return verses.map(({ book, row: [chapter, verse] }) => `${book.name} ${chapter}:${verse}`);
}

test.each([
  ['the truth will set you free', 'John 8:32'],
  ['for I know the plans I have for you', 'Jeremiah 29:11'],
  ['do not be anxious about anything', 'Philippians 4:6'],
  ['love is patient love is kind', '1 Corinthians 13:4'],
  ['they will soar on wings like eagles', 'Isaiah 40:31'],
  ['spare the rod spoil the child', 'Proverbs 13:24'],
  ['be strong and courageous', 'Joshua 1:7'],
  ['you reap what you sow', 'Galatians 6:7'],
  ['he was pierced for our transgressions', 'Isaiah 53:5'],
  ['come to me all who are weary', 'Matthew 11:28'],
  ['act justly love mercy walk humbly', 'Micah 6:8'],
  ['rightousness exalts a nation', 'Proverbs 14:34'],
  ['forgivness', 'Ephesians 1:7'],
  ['not by might nor by power', 'Zechariah 4:6'],
  ['ruach elohim', 'Genesis 41:38'],
  ['agape', 'Ephesians 2:4'],
  ['kadosh', 'Isaiah 6:3'],
  ['kids and parents', 'Ephesians 6:1'],
])('%s: %s', (query, ref) => {
  // The order within the first five is free, but a verse that sinks to sixth place fails.
  expect(found(query).slice(0, 5)).toContain(ref);
});

test.each(['what must i do to be saved', 'what shall i do to be saved'])(
  'of "%s", which a verse asks, none is found that only has its words',
  (question) => {
    // Stricter than the table above: a second verse fails at whatever rank.
    expect(found(question)).toEqual(['Acts 16:30']);
  },
);

test('a word that is in no verse is not forgotten beside one that is in many', () => {
  expect(found('xylophone God')).toEqual([]);
});

test('a single word is found only where it stands', () => {
  // Sets a bound to the leniency that "forgivness" needs above: no similar word may stand in for
  // this one.
  expect(found('racism')).toEqual([]);
});
