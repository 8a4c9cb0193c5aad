/*
 * Checks the edits of `formatEdit`, one table row per case: the edit it returns is applied to the
 * text by hand, and the result, with the caret drawn in, must equal the third column.
 */
import { expect, test } from 'vitest';
import { type Format, formatEdit } from './formatting';

/** The selection stands between "‹" and "›", and the caret afterwards at "|". */
test.each<[Format, string, string]>([
  ['bold', 'a ‹›', 'a **bold text|**'],
  ['bold', 'by ‹grace› alone', 'by **grace|** alone'],
  ['italic', '‹›', '_italic text|_'],
  ['h1', 'a\n## Su‹›b\nc', 'a\n# Sub|\nc'],
  ['h2', '# Title‹›', '## Title|'],
  ['h1', '‹›\nnext', '# |\nnext'],
  ['h1', 'a\n‹›\nc', 'a\n# |\nc'],
  ['h2', '‹#\ntw›o\nc', '## \ntwo|\nc'],
  ['quote', '‹a\nb›', '> a\n> b|'],
  ['quote', '‹›', '> quoted text|'],
  ['bullet', '‹a\nb›', '• a\n• b|'],
  ['hr', 'a‹b›c', `a\n\n${'─'.repeat(32)}\n\n|c`],
])('%s on %j', (format, marked, expected) => {
  const body = marked.replace(/[‹›]/g, '');
  // The closing sign's index counts the opening sign too, hence the minus one: in 'by ‹grace›
  // alone' they stand at 3 and 9, and the selection is 3 to 8.
  const { start, end, text, caret } = formatEdit(body, marked.indexOf('‹'), marked.indexOf('›') - 1, format);
  const after = body.slice(0, start) + text + body.slice(end);
  expect(`${after.slice(0, caret)}|${after.slice(caret)}`).toBe(expected);
});
