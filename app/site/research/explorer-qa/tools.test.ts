/*
 * Runs the four tools and the reference reader mostly on the site's own data files, which have to
 * be there under `SITE`. Cross-references come from a small table in place, and the scoring and
 * limit cases use a made-up Jude, so that their numbers can be worked out by hand. Bad input is
 * expected to resolve to an `error` member, whereas a search without a single loadable book has to
 * reject.
 */
import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { bookById } from '../../lib/bible/books';
import { parseDataFile } from '../../lib/bible/data-file';
import type { VerseRow } from '../../lib/bible/verse-text';
import { formatRef, parseRef } from './references';
import { type BibleSources, createTools } from './tools';

const read = (path: string) => readFile(`${SITE}/${path}`, 'utf8');

const sources: BibleSources = {
  loadBook: async (id) => JSON.parse(await read(`sermon/${bookById(id)?.vfile}`)),
  // With a limit of 4, Ezekiel, fifth here, is still expected and Genesis isn't: one citation has
  // to be gone before the limit counts. The whole chapter JHN|7 and the missing JHN|99:1 do use up
  // places, and are dropped afterwards.
  loadXrefs: async () => ({
    'JHN|3:1': ['PSM|23:1-2', 'JHN|7', 'TOB|1:1', 'JHN|99:1', 'EZE|37:3', 'GEN|1:1'],
  }),
  loadLex: async (language) => parseDataFile(await read(`strongs/lexicon_${language}.js`), `LEX_${language}`),
};
const tools = createTools(sources);

/** A Bible of which only Jude can be had, with these verses. */
function withJude(...texts: string[]) {
  // Each text is the next verse of chapter 1, starting at 1. Punctuation stands between blanks
  // because it is a token of its own.
  const rows = texts.map((text, index): VerseRow => [1, index + 1, text.split(' ')]);
  // Without texts Jude fails like the other books, which gives a Bible that can't be loaded at
  // all.
  const loadBook = async (id: string) =>
    id === 'JUD' && rows.length > 0 ? rows : Promise.reject(new Error('HTTP 503'));
  return createTools({ ...sources, loadBook });
}

// A lone number after Jude is a verse, as the book has one chapter. "16,17" closes up to a range,
// but "16,18" has a gap that a single range can't express, so it isn't read.
test.each([
  ['john 3:16', 'John 3:16'],
  ['JHN 3', 'John 3'],
  ['John 3:16 – 18', 'John 3:16-18'],
  ['Song of Solomon  2:1-1', 'Song of Solomon 2:1'],
  ['1 Cor. 13:4-7', '1 Corinthians 13:4-7'],
  ['Jude 24', 'Jude 1:24'],
  ['Psalm 23', 'Psalms 23'],
  ['John 3:16,17', 'John 3:16-17'],
  ['John 3:16,18', null],
  ['constructor 1', null],
])('%s is read as %s', (text, display) => {
  const ref = parseRef(text);
  expect(ref && formatRef(ref)).toBe(display);
});

// "and" is a stop word, so three keywords count. Verse 2 holds each once: 3 × 2 for a full match,
// plus 3 / 2, is 7.5. Verse 3 holds "grace" three times, once inside "disgrace": 3 + 1 / 2 is 3.5.
// The total of 3 leaves out the fourth text, whose "grace" stands after the "+".
test('a search scores by how many of its words occur, and how often, in the books that can be had', async () => {
  const { search_kjv } = withJude(
    'mercy and peace',
    'Grace , mercy , peace',
    'grace grace disgrace',
    '¶ love + Or grace',
  );
  expect(await search_kjv({ query: ' Grace and mercy peace ', limit: '2' })).toEqual({
    results: [
      {
        book: 'JUD',
        chapter: 1,
        verse: 2,
        score: 7.5,
        matchedAll: true,
        ref: 'Jude 1:2',
        text: 'Grace, mercy, peace',
      },
      expect.objectContaining({ verse: 3, score: 3.5, matchedAll: false }),
    ],
    total_matches: 3,
    query: 'grace and mercy peace',
  });
  // A query of nothing but stop words falls back to those words instead of finding nothing.
  expect(await search_kjv({ query: 'and' })).toMatchObject({ total_matches: 1 });
  // "ana" occurs twice in "banana", overlapping: 2 × 2 + 1 / 2 is 4.5.
  expect(await withJude('banana').search_kjv({ query: 'ana' })).toMatchObject({ results: [{ score: 4.5 }] });
  await expect(withJude().search_kjv({ query: 'grace' })).rejects.toThrow('HTTP 503');
});

test.each([
  [undefined, 20],
  [-3, 20],
  [99, 40],
])('a search with the limit %s gives %i verses', async (limit, length) => {
  const { search_kjv } = withJude(...Array(50).fill('amen'));
  expect((await search_kjv({ query: 'amen', limit })).results).toHaveLength(length);
});

test('a passage comes verse by verse, fifty at most', async () => {
  expect(await tools.get_passage({ reference: 'john 11:35' })).toEqual({
    passage: [{ ref: 'John 11:35', verse: 35, text: 'Jesus wept.' }],
    reference: 'John 11:35',
  });
  // The note is the 51st item, after the fifty verses.
  expect((await tools.get_passage({ reference: 'Psalms 119' })).passage).toMatchObject({
    length: 51,
    50: { note: '(truncated at 50 verses)' },
  });
});

test('cross-references come with all their verses, without those that lead nowhere', async () => {
  expect(await tools.get_xrefs({ reference: 'John 3', limit: 4 })).toEqual({
    reference: 'John 3',
    xrefs: [
      { ref: 'Psalms 23:1-2', text: expect.stringMatching(/I shall not want\. .* still waters\.$/) },
      { ref: 'Ezekiel 37:3', text: expect.stringContaining('can these bones live?') },
    ],
  });
  expect(await tools.get_xrefs({ reference: 'John 3:2' })).toMatchObject({
    xrefs: [],
    note: expect.any(String),
  });
});

test('a lexicon entry is found by its number, a rendering or its transliteration', async () => {
  const numbersFor = async (word: string) =>
    ((await tools.get_strongs({ word })).matches as { number: string }[]).map(({ number }) => number);
  expect(await tools.get_strongs({ word: 'h0430' })).toMatchObject({
    number: 'H430',
    derivation: expect.any(String),
  });
  expect(await numbersFor('agape')).toContain('G26');
  expect(await numbersFor('Hosanna')).toEqual(['G5614']);
  // Greek matches come first and fill all eight places, so no Hebrew entry is left.
  expect(await numbersFor('love')).toEqual(Array(8).fill(expect.stringMatching(/^G/)));
});

// "G9999" has the form of a number, so it is looked up as one and never searched as a word.
// "ἀγάπη" has no letter from a to z, and must not match through an empty transliteration.
test.each([
  ['search_kjv', { query: ' ' }, 'query required'],
  ['get_xrefs', {}, 'reference required'],
  ['get_passage', { reference: 7 }, 'Could not parse reference: 7'],
  ['get_passage', { reference: 'John 3:99' }, 'No verses found for John 3:99'],
  ['get_strongs', { word: null }, 'word required'],
  ['get_strongs', { word: 'G9999' }, 'No entry for G9999'],
  ['get_strongs', { word: 'ἀγάπη' }, 'No Strong\'s entry matches "ἀγάπη"'],
] as const)('%s with %j says: %s', async (name, args, error) => {
  expect(await tools[name](args)).toEqual({ error });
});
