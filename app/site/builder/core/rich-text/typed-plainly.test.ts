import { expect, test } from 'vitest';
import { caretAt } from '../../../lib/writing/caret';
import { draw, read } from '../../rich-editor/text/sketch';
import { endsOf } from '../../rich-editor/text/writing';
import { blocksOf, linesOf } from './lines';
import { parseInitialContent } from './tree';
import { quotedBelow, typedInQuotation } from './typed-plainly';

test.each([
  [
    'verse(Psalms 23:1-3 — The LORD. |[2] He maketh. [3] He restoreth.)',
    '\n',
    'verse(Psalms 23:1 — The LORD. ) verse(|Psalms 23:2-3 — He maketh. [3] He restoreth.)',
  ],
  [
    'verse(John 11:35-36 — Jesus wept. |[36] Then)',
    'why',
    'verse(John 11:35 — Jesus wept. ) p(why|) verse(John 11:36 — Then)',
  ],
  ['verse(|John 11:35 — Jesus wept.)', 'a', 'p(a|) verse(John 11:35 — Jesus wept.)'],
  ['verse(John 11:35 — Jesus wept.|)', '\n', 'verse(John 11:35 — Jesus wept.) p(|)'],
  ['verse(John 11:35-36 — Jesus wept.^ [36] Then|)', '', 'verse(John 11:35 — Jesus wept.|)'],
  ['verse(John 11:35 — Jesus ^wept|.)', 'cried', undefined],
  // one's own words and a quotation don't join
  ['p(why^) verse(|John 11:35 — Jesus wept.)', '', 'p(why|) verse(John 11:35 — Jesus wept.)'],
  ['verse(John 11:35 — Jesus wept.^) p(|)', '', 'verse(John 11:35 — Jesus wept.|)'],
  ['p(why) p(^so) verse(John 11:35 — Jesus| wept.)', 'x', 'p(why) p(x|) verse(John 11:35 — wept.)'],
])('%s, %j', (before, inserted, after) => {
  const writing = read(before);
  const [at, end] = endsOf(writing);
  const notes = JSON.stringify({ type: 'doc', content: blocksOf(writing.lines) });
  const made = typedInQuotation(notes, { at, removed: end - at, inserted });
  const lines = linesOf(parseInitialContent(made?.notes ?? '').content ?? []);
  expect(made && draw({ lines, caret: caretAt(made.caret) })).toBe(after);
});

test.each([
  ['p(|)', 'verse(John 11:35 — Jesus wept.) p(|)'],
  ['p(See| how) p(he)', 'p(See how) verse(John 11:35 — Jesus wept.) p(|) p(he)'],
  ['p(See|) p() p(he)', 'p(See) verse(John 11:35 — Jesus wept.) p(|) p(he)'],
  ['ol(li(p(a|)) li(p(b)))', 'ol(li(p(a)verse(John 11:35 — Jesus wept.)p(|))li(p(b)))'],
])('a verse that is pasted in %s', (before, after) => {
  const { lines, caret } = read(before);
  const notes = JSON.stringify({ type: 'doc', content: blocksOf(lines) });
  const made = quotedBelow(notes, caret.focus, { ref: 'John 11:35', txt: 'Jesus wept.' });
  const now = linesOf(parseInitialContent(made.notes).content ?? []);
  expect(draw({ lines: now, caret: caretAt(made.caret) })).toBe(after);
});
