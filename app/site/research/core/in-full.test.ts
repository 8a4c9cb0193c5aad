/*
 * Checks the plain text made from research turns of four shapes: a trace, an evidence answer, a
 * narrative and a guide. Fixtures go in, and the wording and order of the blocks are compared.
 */
import { expect, test } from 'vitest';
import { EVIDENCE, GUIDE, NARRATIVE, TRACE } from '../../../../tools/testing/research';
import type { VerseRow } from '../../lib/bible/verse-text';
import { answerInFull, answerWithVerses } from './in-full';

/**
 * Holds one row, chapter 14 verse 22, whichever book is asked for. So Exodus 14:22 gains its
 * words, while 1 Peter 3:21 finds no row and stays a bare reference below.
 */
const books = { load: async () => [[14, 22, ['And', 'the', 'children']]] as VerseRow[] };

test('a trace is handed on with its verses, its authors and its sources', async () => {
  const [first, , last] = TRACE.stages;
  const text = await answerWithVerses({ trace: { ...TRACE, stages: [first, last] } }, books);
  // Slicing off the first block leaves out the trace's own summary.
  expect(text.split('\n\n').slice(1)).toEqual([
    `1. Saved through water (Patriarchs)\n${first?.summary}`,
    'Exodus 14:22 — And the children\n1 Peter 3:21',
    `2. Buried and risen with him (Epistles)\n${last?.summary}`,
    expect.stringMatching(/^Romans 6:4 — Therefore we are buried/),
    '“The water is a grave, and the believer is not left in it.”\n[2] Ruth A. Calloway — Foundations of Apostolic Doctrine (1984)',
    expect.stringMatching(/^Sources\n\[1\] J\. T\. Whitlow\. .*\n\[2\] Ruth A\. Calloway\. /),
  ]);
});

test.each([
  [
    'an evidence answer',
    EVIDENCE,
    '“The same hand that pardons takes us to school.”\n[2] The Latter Rain Herald',
  ],
  ['a narrative', NARRATIVE, '\n\nA gift, and no wage\n'],
  ['a guide', { a: GUIDE }, '\n\nStudy Questions\n1. What in Peter’s sermon'],
])('%s is handed on as it reads', (_, turn, part) => {
  const text = answerInFull(turn as object);
  expect(text).toContain(part);
  // Catches bold marks left in, and missing fields printed as a word.
  expect(text).not.toMatch(/\*\*|<b>|undefined/);
});
