/*
 * Checks that `wordEdits` changes no more than it must, in a text compared word by word at once
 * and in one so long that its sentences are compared first.
 */
import { expect, test } from 'vitest';
import { wordEdits } from './same-words';

test.each([10, 3000])('of a text of %i sentences, the edits touch only what has changed', (count) => {
  const sentences = Array.from({ length: count }, (_, at) => `This is the sentence ${at}, and it stays.`);
  const before = sentences.join(' ');
  const after = before
    .replace('the sentence 1,', 'sentence 1,')
    .replace(`sentence ${count - 2}, and it`, `sentence ${count - 2}, and this one`);
  const edits = wordEdits(before, after);
  const apply = (text: string, { at, removed, inserted }: (typeof edits)[0]) =>
    text.slice(0, at) + inserted + text.slice(at + removed);
  expect(edits.reduce(apply, before)).toBe(after);
  // The later edit comes first: `it` becomes `this one`, 2 + 8 = 10, and then `the ` goes, 4 + 0.
  expect(edits.map(({ removed, inserted }) => removed + inserted.length)).toEqual([10, 4]);
});

test('added words take the space before them along', () => {
  expect(wordEdits('The lake. The boat.', 'The lake. A storm. The boat.')).toEqual([
    { at: 9, removed: 0, inserted: ' A storm.' },
  ]);
});
