import { expect, test } from 'vitest';
import { escapeHtml } from '../basics/markup';
import { searchedText, stanzaText, titleText, verseText } from './verse-text';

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

test.each([
  ['LORD . + 23.0 A Psalm of David . + 23.1 want : Heb . lack', 'A Psalm of David.', ''],
  ['thy word . + 119.0 ב BETH .', '', 'ב BETH.'],
  ['the light . + 1.4 the light', '', ''],
  ['Jesus wept .', '', ''],
])('the title in "%s" is "%s", and the stanza is called "%s"', (row, title, stanza) => {
  const tokens = row.split(' ');
  expect([titleText(tokens), stanzaText(tokens)]).toEqual([title, stanza]);
  expect(searchedText(tokens)).toBe(title ? `${title} LORD.` : verseText(tokens));
});
