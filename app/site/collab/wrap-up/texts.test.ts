/*
 * Pins down the exact text that a session's annotations and discussion become in a note, and how a
 * duration reads.
 */
import { expect, test } from 'vitest';
import type { CollabAnnotation, CollabMessage } from '../core/rows';
import { annotationsText, discussionText, fmtDuration } from './texts';

// 3,725,000 ms are 3,725 seconds: 1 hour, then 125 seconds that give 2 minutes, and the last 5 are
// dropped. Below an hour the seconds go too, so 125 seconds read as 2 min.
test.each([
  [3_725_000, '1h 2m'],
  [125_000, '2 min'],
  [42_999, '42s'],
  // A clock that is behind the service's.
  [-500, '0s'],
])('%i ms read "%s"', (ms, text) => expect(fmtDuration(ms)).toBe(text));

/**
 * Only Ann is known, so that an author such as `gone` shows what a missing name does: the line
 * with the name is left out.
 */
const names = new Map([['ann', 'Ann']]);
const note = (
  context_type: string,
  context_key: string,
  annotation_type: string,
  body: string,
  author_id = 'ann',
) => ({ context_type, context_key, annotation_type, body, author_id }) as CollabAnnotation;

test('annotations stand under their places, in the order in which those were first named', () => {
  const annotations = [
    note('verse', 'JHN.3.16', 'key_claim', 'God so loved'),
    note('strongs', 'G25', '', 'ἀγαπάω', 'gone'),
    note('verse', 'JHN.3.16', 'question', 'The world?'),
  ];
  expect(annotationsText(annotations, names)).toBe(
    '** John 3:16 **\n[key_claim] God so loved\n— Ann\n[question] The world?\n— Ann\n\n** Strong’s G25 **\n[note] ἀγαπάω',
  );
});

// The song stands for a type without a label, which is shown as it came, and its post has no
// author.
test('a discussion names the type of each post, and who has written it', () => {
  const posts = [
    { message_type: 'cross_ref', body: 'Ezekiel 36', author_id: 'ann' },
    { message_type: 'song', body: 'Amen' },
  ] as CollabMessage[];
  expect(discussionText(posts, names)).toBe('[Cross-Ref]\nEzekiel 36\n— Ann\n\n---\n\n[song]\nAmen');
});
