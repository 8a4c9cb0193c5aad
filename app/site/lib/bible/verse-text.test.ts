/*
 * Checks how a verse's tokens become text for reading, for markup and for searching, and how
 * passages are set out with their numbers. The tokens hold more than the verse: a "+" opens a
 * note, which may carry a title or the name of a stanza. The later tests go from rows to numbered
 * lines, and from those lines to a single paragraph.
 */
import { expect, test, vi } from 'vitest';
import { escapeHtml } from '../basics/markup';
import {
  inOneParagraph,
  searchedText,
  stanzaText,
  textByLines,
  titleText,
  type VerseRow,
  verseText,
} from './verse-text';

test.each([
  [['And', 'God', 'said', ',', 'Let', 'there', 'be', 'light', ':'], 'And God said, Let there be light:'],
  [['¶', 'In', 'the', 'beginning'], 'In the beginning'],
  [['was', 'good', '.', '+', '1.4', 'the', 'light'], 'was good.'],
  [['sea', '(', 'for', 'they', 'were', 'fishers', ')', '.'], 'sea (for they were fishers).'],
  [['the', 'land', '(as', 'it', 'is', 'this', 'day)', ';'], 'the land (as it is this day);'],
  [['(', 'Selah', ')'], '(Selah)'],
])('%j reads "%s"', (tokens, text) => {
  expect(verseText(tokens)).toBe(text);
});

test('a verse becomes safe markup by escaping each token', () => {
  expect(verseText(['<b>', 'Ruth', '&', 'Boaz'], escapeHtml)).toBe('&lt;b&gt; Ruth&amp; Boaz');
});

// A note numbered with verse 0, such as "23.0", gives the title, or the stanza where it opens with
// a Hebrew letter. Notes on other verses, such as "1.4", give neither.
test.each([
  ['LORD . + 23.0 A Psalm of David . + 23.1 want : Heb . lack', 'A Psalm of David.', ''],
  ['thy word . + 119.0 ב BETH .', '', 'ב BETH.'],
  ['the light . + 1.4 the light', '', ''],
  ['Jesus wept .', '', ''],
])('the title in "%s" is "%s", and the stanza is called "%s"', (row, title, stanza) => {
  const tokens = row.split(' ');
  expect([titleText(tokens), stanzaText(tokens)]).toEqual([title, stanza]);
  // A title is searched ahead of its verse, but the name of a stanza isn't. Only the first case
  // has a title, hence the fixed "LORD."
  expect(searchedText(tokens)).toBe(title ? `${title} LORD.` : verseText(tokens));
});

test('each verse of a passage has a line with its number, and one alone has none', () => {
  const row = (c: number, v: number, text: string): VerseRow => [c, v, text.split(' ')];
  // The rows run over the end of a chapter, so "4:1" has to name the new one, while "2" after it
  // needn't.
  const rows = [row(3, 36, 'He that'), row(4, 1, 'When'), row(4, 2, 'Though')];
  expect(textByLines({ book: 'John', rows }, { book: 'Acts', rows: [row(2, 38, 'Repent')] })).toBe(
    'John 3:36. He that\n4:1. When\n2. Though\nActs 2:38. Repent',
  );
  expect(textByLines({ rows })).toBe('3:36. He that\n4:1. When\n2. Though');
  // Within a single chapter and without a book, the chapter is left out altogether.
  expect(textByLines({ rows: rows.slice(1) })).toBe('1. When\n2. Though');
  expect(textByLines({ rows: rows.slice(1, 2) })).toBe('When');
});

test('on a Spanish page, the books among the numbers have their Spanish names', () => {
  // Stands in for the page's own phrases, and changes no name but Exodus, so Joel stays as it is.
  vi.stubGlobal('window', { QvPhrases: { text: (said: string) => said.replace('Exodus', 'Éxodo') } });
  const text = textByLines(
    { book: 'Joel', rows: [[2, 28, ['And', 'it']]] },
    { book: 'Exodus', rows: [[3, 1, ['Now', 'Moses']]] },
  );
  expect(text).toBe('Joel 2:28. And it\nÉxodo 3:1. Now Moses');
  // The place of the first verse is dropped and the next goes into brackets, which must work for a
  // name that begins with an accented letter too.
  expect(inOneParagraph(text)).toBe('And it [Éxodo 3:1] Now Moses');
  vi.unstubAllGlobals();
});
