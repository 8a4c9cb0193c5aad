/*
 * Checks how notes merge, including two with equal times and different texts, and how stored ones
 * are read.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { notesForm } from './notes-form';

checkMerge('word-study notes', notesForm, {
  'an old one': notesForm.parse({ abraham: 'from before times were kept' }),
  'a newer one': { abraham: { text: 'x', updated: 5 }, isaac: { text: 'only here', updated: 1 } },
  'another as new': { abraham: { text: 'y', updated: 5 } },
});

test('of what was stored, the notes that can be read remain', () => {
  // The outer spaces of a and b stay, the text '7' turns into a number, and c, d and e are
  // dropped.
  const stored = { a: 'plain ', b: { text: ' typed', updated: '7' }, c: ' ', d: { text: 3 }, e: null };
  expect(notesForm.parse(stored)).toEqual({
    a: { text: 'plain ', updated: 0 },
    b: { text: ' typed', updated: 7 },
  });
  expect(notesForm.parse(['a list'])).toEqual({});
});
