import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { books } from './books';
import { parseDataFile } from './data-file';
import { searchedText, type VerseRow } from './verse-text';
import { unpackText } from './whole-text';

test('the one file for searches says what the books say', () => {
  const file = readFileSync(`${SITE}/strongs/idx/text.bin`);
  const rowsOf = unpackText({
    words: parseDataFile(readFileSync(`${SITE}/strongs/idx/text_words.js`, 'utf8'), 'TEXT_WORDS'),
    numbers: new Uint16Array(new Uint8Array(file).buffer),
  });
  const written = ([chapter, verse, tokens]: VerseRow) => `${chapter}:${verse} ${searchedText(tokens)}`;
  for (const { id, vfile } of books) {
    const rows: VerseRow[] = JSON.parse(readFileSync(`${SITE}/strongs/${vfile}`, 'utf8'));
    expect(rowsOf(id)?.map(written)).toEqual(rows.map(written));
  }
});
