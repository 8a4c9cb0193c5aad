/*
 * Checks that the notebook and the builder agree on which text a cut or a drag takes. A sketch
 * marks the anchor with ^ and the focus with |; it becomes plain text with offsets for toMove, and
 * paragraphs for read and endsToMove. Both ranges must slice the same piece out of the text.
 */
import { expect, test } from 'vitest';
import { endsToMove } from '../builder/rich-editor/text/edits';
import { read } from '../builder/rich-editor/text/sketch';
import { toMove } from '../notebook/core/text/copying';

/** The notebook writes in one text, and the builder in lines that have looks: whoever cuts in both sees one rule. */
test.each([
  ['One ^two| three', 'two'],
  ['^One|\nTwo', 'One\n'],
  ['^One\nTwo.| \nThree', 'One\nTwo. \n'],
  ['^One\nTwo|\nThree', 'One\nTwo\n'],
  ['|One\nTwo^\nThree', 'One\nTwo\n'],
  ['^One\n\nTwo|\n\nThree', 'One\n\nTwo\n'],
  ['^One\nTwo\n|Three', 'One\nTwo\n'],
  ['Zero\n^One\nTwo|', 'One\nTwo'],
  ['O^ne\nTwo|\nThree', 'ne\nTwo'],
  ['^One\nTw|o\nThree', 'One\nTw'],
])('of %j, cutting and dragging take %j', (sketch, taken) => {
  const text = sketch.replace(/[\^|]/g, '');
  // Each index is taken with just the other mark removed, so it counts in the bare text: 'One
  // ^two| three' gives 4 and 7.
  const selected = {
    anchor: sketch.replace('|', '').indexOf('^'),
    focus: sketch.replace('^', '').indexOf('|'),
  };
  const { caret } = toMove({ text, caret: selected });
  const paragraphs = sketch.split('\n').map((line) => `p(${line})`);
  const [from, to] = endsToMove(read(paragraphs.join(' ')));
  expect(text.slice(Math.min(caret.anchor, caret.focus), Math.max(caret.anchor, caret.focus))).toBe(taken);
  expect(text.slice(from, to)).toBe(taken);
});
