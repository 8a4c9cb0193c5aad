/*
 * Checks how entries that each have a text of their own are joined, cut in two and parted. Each
 * case is written as a sketch, in which a bar is the caret, and is turned into stored JSON before
 * the call. What comes back is drawn as a sketch again, so that words, marks and caret are
 * compared as one string.
 */
import { expect, test } from 'vitest';
import { caretAt } from '../../../lib/writing/caret';
import type { Gap } from '../../../lib/writing/spaces';
import { blocksOf, linesOf } from '../../core/rich-text/lines';
import { parseInitialContent } from '../../core/rich-text/tree';
import type { RichText } from '../../core/types';
import { cutAt, isEntry, joined, parted } from './entries';
import { draw, read } from './sketch';

const stored = (sketch: string): RichText =>
  JSON.stringify({ type: 'doc', content: blocksOf(read(sketch).lines) });
const drawn = (text: RichText, at: number) =>
  draw({ lines: linesOf(JSON.parse(text).content), caret: caretAt(at) });

// The caret stays where the first entry ended: "He is afraid" has 12 letters, so it is at 12,
// before the space put in. With a gap before it, it goes behind that space, from 1 to 2 in "a b".
test.each([
  ['p(a)', 'p(b)', 'p(a|b)'],
  ['p()', 'p([bold:b])', 'p([bold:|b])'],
  ['p(a)', 'p()', 'p(a|)'],
  ['p(He is afraid)', 'p(So am I)', 'p(He is afraid| So am I)'],
  ['p()', 'p()', 'p(|)'],
  ['p(a)', 'p(b) verse(c)', 'p(a|b) verse(c)'],
  ['p(a) verse(b)', 'p(c)', 'p(a) verse(b) p(|c)'],
  ['p(a) verse(b) p()', 'p(c)', 'p(a) verse(b) p(|c)'],
  ['p(a)', 'verse(b)', 'p(a) verse(|b)'],
  // a space that has gone with the word before the caret parts them
  ['p(a)', 'p(b)', 'p(a |b)', 'gap before' as const],
  ['p(a)', 'p(.)', 'p(a|.)', 'gap before' as const],
])('%s and %s are joined', (one, other, after, before?: Gap) => {
  const { text, at } = joined(stored(one), stored(other), before);
  expect(drawn(text, at)).toBe(after);
});

// The space between two points goes with the cut, but one between mere words stays with the first
// entry.
test.each([
  ['p(a b |[bold:c d])', 'p(a b )', 'p([bold:c d])'],
  ['p(He is afraid| So am I)', 'p(He is afraid)', 'p(So am I)'],
  ['p(|a)', 'p()', 'p(a)'],
  ['p(a|) verse(b) p()', 'p(a) verse(b) p()', 'p()'],
  ['p(a) verse(b|c)', 'p(a) verse(bc)', 'p()'],
  ['p(a) verse(b) p(|)', 'p(a) verse(b)', 'p()'],
])('%s is cut in two by Enter', (sketch, ...after) => {
  const entries = cutAt(stored(sketch), read(sketch).caret);
  expect(entries.map((text) => draw({ lines: linesOf(parseInitialContent(text).content ?? []) }))).toEqual(
    after,
  );
});

// An empty line is dropped unless a verse is above it, and its caret goes to the end of the entry
// before.
test.each([
  ['p(a) p(b|c) p(d)', ['p(a)', 'p(b|c)', 'p(d)']],
  ['ul(li(p(a)ul(li(p(b|)))))', ['p(a)', 'p(b|)']],
  ['p(a) p() p(b) p(|)', ['p(a)', 'p(b|)']],
  ['ul(li(p(a|)ul(li(p()))))', ['p(a|)']],
  ['p(a) verse(b) p(|) p(c)', ['p(a) verse(b) p(|)', 'p(c)']],
  ['p(a) verse(b) p(c|)', ['p(a) verse(b) p(c|)']],
])('%s is parted', (sketch, after) => {
  // A caret is drawn for every text, so it is taken out of those that parted did not name by its
  // index.
  const { texts, index, at } = parted(stored(sketch), read(sketch).caret.focus);
  const plain = (text: RichText) => drawn(text, 0).replace('|', '');
  expect(texts.every(isEntry)).toBe(true);
  expect(texts.map((text, each) => (each === index ? drawn(text, at) : plain(text)))).toEqual(after);
});
