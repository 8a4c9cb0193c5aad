/*
 * Sets an edit on a small sketch of a text and compares what comes back, drawn the same way, with
 * the expected sketch. In a sketch the bar is the caret, and ^ the other end of a selection. The
 * lines that are read become the JSON that notes are kept as, the function under test edits that,
 * and its notes are parsed again before they are drawn. So a result counts only in the form in
 * which it is stored.
 */
import { expect, test } from 'vitest';
import { caretAt } from '../../../lib/writing/caret';
import { draw, read } from '../../rich-editor/text/sketch';
import { endsOf } from '../../rich-editor/text/writing';
import { blocksOf, linesOf } from './lines';
import { parseInitialContent } from './tree';
import { quotedBelow, typedBeside, typedInQuotation } from './typed-plainly';

// Behind a whole verse, ' And I' loses its space and becomes a paragraph: the caret moves on by 5
// letters and one line end. A 't' behind 'wep' mends the verse's last word instead, which changes
// nothing but words, so the answer is undefined.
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
  ['verse(John 11:35 — Jesus wept.|) p()', ' ', 'verse(John 11:35 — Jesus wept.) p(|)'],
  ['verse(John 11:35 — Jesus wept.|) p(so)', ' And I', 'verse(John 11:35 — Jesus wept.) p(And I|) p(so)'],
  ['verse(John 11:35 — Jesus wep|)', 't', undefined],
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
  // Where the edit is left alone, made is undefined and is compared as such; the lines parsed
  // above then play no part.
  expect(made && draw({ lines, caret: caretAt(made.caret) })).toBe(after);
});

// A number is taken as a point's sign only where it goes on with the list. '1. robe' begins one,
// '2. ring' is next and loses its sign, but '5. shoes' comes where 3 is due and keeps its sign as
// words. '1962.' has more than three digits, so it is no sign at all.
test.each([
  ['h3(The father runs|) p(so)', '\n', 'h3(The father runs) p(|) p(so)'],
  ['h3(The father| runs)', '\n', undefined],
  ['p(why|)', '\n', undefined],
  ['ul(li(p(robe|)))', '\n', 'ul(li(p(robe))li(p(|)))'],
  ['ul(li(p(robe)ul(li(p(|))))) p(so)', '\n', 'ul(li(p(robe))) p() p(|) p(so)'],
  ['ol(li(p(robe|))li(p(ring)))', '\n\nWhy', 'ol(li(p(robe))) p() p(Why|) ol2(li(p(ring)))'],
  ['quote(p(robe)p(|))', '\n', 'quote(p(robe)) p() p(|)'],
  ['h3(|The father runs)', '\n', 'p() h3(|The father runs)'],
  ['h3(|The father runs)', 'So:\nHow', 'p(So:) h3(How|The father runs)'],
  ['p(- robe|)', '\n', 'ul(li(p(robe))li(p(|)))'],
  ['p(1. robe|)', '\n2. ring\n5. shoes', 'ol(li(p(robe))li(p(ring))li(p(5. shoes|)))'],
  ['ol(li(p(robe))li(p(2.|)))', ' ', 'ol(li(p(robe))li(p(|)))'],
  ['ul(li(p(robe))li(p(-|)))', ' ', 'ul(li(p(robe))li(p(|)))'],
  ['ol(li(p(robe))) p(so) p(2. ring|)', '\n', 'ol(li(p(robe))) p(so) ol2(li(p(ring))li(p(|)))'],
  ['p(1962. A year|)', '\n', undefined],
  ['p(-|)', ' ', undefined],
  ['p(So:|)', '\n- robe\n- ring', 'p(So:) ul(li(p(robe))li(p(ring|)))'],
])('%s, with lines begun by %j', (before, inserted, after) => {
  const writing = read(before);
  const notes = JSON.stringify({ type: 'doc', content: blocksOf(writing.lines) });
  // An edit that removes something gets undefined from typedBeside, so these cases have a caret
  // and no selection.
  const made = typedBeside(notes, { at: writing.caret.focus, removed: 0, inserted });
  const lines = linesOf(parseInitialContent(made?.notes ?? '').content ?? []);
  expect(made && draw({ lines, caret: caretAt(made.caret) })).toBe(after);
});

// The verse never cuts a line in two: it goes below the whole of it, or takes the place of an
// empty one. An empty line that follows already serves as the writer's next line, so none is
// added.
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
