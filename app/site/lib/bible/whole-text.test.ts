/*
 * Holds the packed Bible text against the book files it stands for. The two forms are compared
 * when unpacked whole and when searched, and single passages are read straight from the packed
 * one. All of it comes from disk under `SITE`, so those files must be there before the tests run.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { type Book, books } from './books';
import { parseDataFile } from './data-file';
import { numbered } from './numbered-text';
import { readPassages } from './references';
import { readingsOf, versesWith, wordsApart } from './text-search';
import { runningText, searchedText, titleText, type VerseRow } from './verse-text';
import { passageReader, textSearch, unpackText } from './whole-text';

/**
 * A Buffer can be a view into a larger pool, so its bytes are copied first: the `buffer` of the
 * copy begins and ends with the file.
 */
const wholeText = () => ({
  words: parseDataFile<string[]>(readFileSync(`${SITE}/strongs/idx/text_words.js`, 'utf8'), 'TEXT_WORDS'),
  numbers: new Uint16Array(new Uint8Array(readFileSync(`${SITE}/strongs/idx/text.bin`)).buffer),
});

const rowsIn = ({ vfile }: Book): VerseRow[] => JSON.parse(readFileSync(`${SITE}/strongs/${vfile}`, 'utf8'));
/**
 * Packed rows lack margin notes and Strong's numbers, so rows are compared by place, title and
 * words.
 */
const written = ([chapter, verse, tokens]: VerseRow) => `${chapter}:${verse} ${searchedText(tokens)}`;

test('the one file for searches says what the books say', () => {
  const rowsOf = unpackText(wholeText());
  for (const book of books) {
    const [packed, rows] = [rowsOf(book.id) ?? [], rowsIn(book)];
    expect(packed.map(written)).toEqual(rows.map(written));
    expect(numbered(packed).join()).toBe(numbered(rows).join());
  }
});

test('a search of it finds the same as one of the books', () => {
  // One search serves all books and readings, so what it keeps between calls, `latest` and
  // `known`, is tried too.
  const search = textSearch(wholeText());
  const queries = [
    'forever',
    '"the chief musician" -david',
    'G26',
    'G3203',
    'strongs 3056',
    '40 days',
    'stumbling block',
    "father's",
  ];
  const readings = [...queries.flatMap(readingsOf), wordsApart('fear not') ?? { pos: [] }];
  for (const book of books.filter(({ id }) => ['GEN', 'PSA', 'JHN', 'ROM'].includes(id))) {
    const rows = rowsIn(book);
    for (const terms of readings) {
      expect(search(terms, book, 30).map(written)).toEqual(versesWith(terms, rows, 30).map(written));
    }
  }
});

// The last two give no rows: chapter 200 is past the last psalm, and verse 99 is past the 36 of
// John 3.
test.each([
  ['John 15:5', /^I am the vine, .* ye can do nothing\.$/],
  ['Psalms 23:1', /^The LORD is my shepherd; I shall not want\.$/, 'A Psalm of David.'],
  ['Jude 24-25', /^Now unto him .* Amen\.$/],
  ['Psalms 117', /^O praise the LORD, .* Praise ye the LORD\.$/],
  ['Malachi 3:18-4:1', /^Then shall ye return, .* For, behold, the day cometh, .* root nor branch\.$/],
  ['Revelation 22:21', /^The grace of our Lord .* Amen\.$/],
  ['Psalms 200:1', /^$/],
  ['John 3:99', /^$/],
])('it gives the words of %s alone', (ref, words, titles = '') => {
  const read = passageReader(wholeText());
  const rows = readPassages(ref).flatMap(read);
  expect(runningText(rows)).toMatch(words);
  // Without a third value a case also asserts that no title turns up.
  expect(rows.map(([, , tokens]) => titleText(tokens)).join('')).toBe(titles);
});
