import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { books } from './books';
import { parseDataFile } from './data-file';
import { readPassages } from './references';
import { searchedText, type VerseRow } from './verse-text';
import { passageReader, unpackText } from './whole-text';

const wholeText = () => ({
  words: parseDataFile<string[]>(readFileSync(`${SITE}/strongs/idx/text_words.js`, 'utf8'), 'TEXT_WORDS'),
  numbers: new Uint16Array(new Uint8Array(readFileSync(`${SITE}/strongs/idx/text.bin`)).buffer),
});

test('the one file for searches says what the books say', () => {
  const rowsOf = unpackText(wholeText());
  const written = ([chapter, verse, tokens]: VerseRow) => `${chapter}:${verse} ${searchedText(tokens)}`;
  for (const { id, vfile } of books) {
    const rows: VerseRow[] = JSON.parse(readFileSync(`${SITE}/strongs/${vfile}`, 'utf8'));
    expect(rowsOf(id)?.map(written)).toEqual(rows.map(written));
  }
});

test.each([
  ['John 15:5', /^I am the vine, .* ye can do nothing\.$/],
  ['Psalms 23:1', /^The LORD is my shepherd; I shall not want\.$/, 'A Psalm of David.'],
  ['Jude 24-25', /^Now unto him .* Amen\.$/],
  ['Psalms 117', /^O praise the LORD, .* Praise ye the LORD\.$/],
  ['Malachi 3:18-4:1', /^Then shall ye return, .* For, behold, the day cometh, .* root nor branch\.$/],
  ['Revelation 22:21', /^The grace of our Lord .* Amen\.$/],
])('it gives the words of %s alone', (ref, words, titles = '') => {
  const read = passageReader(wholeText());
  expect(readPassages(ref).map(read)).toEqual([{ text: expect.stringMatching(words), titles }]);
});
