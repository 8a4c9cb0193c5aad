/*
 * Checks that a quotation follows the order of its reference and not that of the card's text.
 */
import { expect, test } from 'vitest';
import { quotationOf } from './quotations';

// In the last row the reference doesn't name 3:18, so the verses stay in the card's order and none
// is dropped.
test.each([
  ['John 14:6; 3:16', '3:16 For God\n\n14:6 I am the way', 'I am the way [3:16] For God'],
  ['Matthew 5:14, 3', '5:3 Blessed\n\n5:14 Ye are the light', 'Ye are the light [3] Blessed'],
  ['John 3:16-17, 16', '3:16 For God\n\n3:16 For God\n\n3:17 For he', 'For God [17] For he [16] For God'],
  ['John 3:16', '3:16 For God\n\n3:18 He that believeth', 'For God [18] He that believeth'],
])('a quotation of %s begins with the verse that is named first', (ref, text, quoted) => {
  expect(quotationOf({ ref, text })).toBe(quoted);
});
