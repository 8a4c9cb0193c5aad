/*
 * Checks that a rich text survives the way into runs and back: each case builds a tree's content
 * with small helpers, `runsOf` flattens it, `notesOf` rebuilds it, and both trees must be equal.
 */
import { expect, test } from 'vitest';
import { verseParagraph } from '../../../builder/core/rich-text/tree';
import { notesOf, runsOf } from './runs';

/**
 * Without marks the member is left out: `notesOf` writes no empty `marks`, and `toEqual` tells
 * `[]` from a missing member.
 */
const text = (words: string, ...marks: string[]) => ({
  type: 'text',
  ...(marks.length > 0 && { marks: marks.map((type) => ({ type })) }),
  text: words,
});
const block = (type: string, ...content: object[]) => ({ type, ...(content.length > 0 && { content }) });
const item = (words: string) => block('listItem', block('paragraph', text(words)));

// In the last case the list of `c` is stored with a kept count of 0, which stops it from merging
// into the list of `a` and `b`.
test.each([
  ['nothing', [block('paragraph')]],
  ['lines in a paragraph', [block('paragraph', text('one\ntwo'), { type: 'hardBreak' }, text('three'))]],
  [
    'marks and their attributes',
    [
      block('paragraph', text('a'), text('b', 'bold', 'italic'), {
        type: 'text',
        marks: [{ type: 'highlight', attrs: { color: '#fff' } }],
        text: 'c',
      }),
    ],
  ],
  [
    'a verse and a heading',
    [verseParagraph('John 3:16', 'For God'), { ...block('heading', text('h')), attrs: { level: 3 } }],
  ],
  [
    'two lists side by side, and one within an entry',
    [
      block('bulletList', item('a'), item('b')),
      block(
        'bulletList',
        item('c'),
        block('listItem', block('paragraph', text('d')), block('orderedList', item('e'))),
      ),
      block('blockquote', block('paragraph', text('f')), block('paragraph')),
      block('horizontalRule'),
    ],
  ],
])('%s comes back as it was', (_, content) => {
  expect(JSON.parse(notesOf(runsOf(JSON.stringify({ type: 'doc', content }))))).toEqual({
    type: 'doc',
    content,
  });
});
