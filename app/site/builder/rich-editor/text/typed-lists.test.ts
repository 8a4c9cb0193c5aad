import { expect, test } from 'vitest';
import { lineOf } from './piece';
import { draw } from './sketch';
import { withTypedLists } from './typed-lists';

test.each([
  ['Dear,|- one|- two|Yours', 'p(Dear,) ul(li(p(one))li(p(two))) p(Yours)'],
  [' * one|   * two|     on two lines| * three', 'ul(li(p(one)ul(li(p(two on two lines))))li(p(three)))'],
  ['3. one|\t- two|4) three', 'ol3(li(p(one)ul(li(p(two))))li(p(three)))'],
  // what has a sign for another reason
  ['— Augustine|- one', 'p(— Augustine) p(- one)'],
  ['1. Samuel 3|5. Mose 6', 'p(1. Samuel 3) p(5. Mose 6)'],
  ['-- |John', 'p(-- ) p(John)'],
  [
    '16. For God so loved the world, that he gave his only begotten Son.|17. For God sent not his Son to condemn the world; but that it might be saved.|- mercy|- truth',
    'p(16. For God so loved the world, that he gave his only begotten Son.) p(17. For God sent not his Son to condemn the world; but that it might be saved.) ul(li(p(mercy))li(p(truth)))',
  ],
])('%s', (text, made) => {
  const lines = text.split('|').map((words) => lineOf([{ type: 'text', text: words }]));
  expect(draw({ lines: withTypedLists(lines) })).toBe(made);
});
