/*
 * Runs whole samples through clean and cleanHtml, so that the repairs are tested in their combined
 * order.
 */
import { expect, test } from 'vitest';
import { clean, cleanHtml } from './repairs';

/**
 * Some samples guard against repairing too much: "S pi rit" stays broken, because "pi" is no
 * listed continuation of a lone letter.
 */
const repairs = [
  ['y ou and I hope in a house, O house of Israel', 'you and I hope in a house, O house of Israel'],
  ["God's house, the Lord’s ear, man&#39;s ill", "God's house, the Lord’s ear, man&#39;s ill"],
  ['a nd I nto th e S pi rit of Go d', 'and Into the S pi rit of God'],
  ['Th e hu sband, doc- trine and in· struction', 'Th e husband, doctrine and instruction'],
  ['sa·lva~tion  is\u00a0of\n\n\n\nthe Lord.Amen', 'salvation is of\n\nthe Lord. Amen'],
  ['&quot;Ask&quot;Seek;Find', '&quot;Ask&quot;Seek; Find'],
  ['', ''],
];

test('scanned text is repaired, and whole words stay apart', () => {
  expect(repairs.map(([text = '']) => clean(text))).toEqual(repairs.map(([, wanted]) => wanted));
  // The highlighted words keep their gaps, while the text around them is mended.
  expect(cleanHtml(' th e <b>th e wo rd</b> of Go d ')).toBe('the <b>th e wo rd</b> of God');
});
