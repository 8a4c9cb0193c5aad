/*
 * Checks that piecesOf gives each of two adjoining deletions just the words it cut itself.
 */
import { expect, test } from 'vitest';
import * as Y from 'yjs';
import { type Change, piecesOf } from './letters';

test('what a change has cut is told apart from what was gone beside it before', () => {
  const text = new Y.Doc({ gc: false }).getText();
  text.insert(0, 'One. Two. Three.');
  const changes: Change[] = [];
  text.observe((_, transaction) => void changes.push(transaction));
  text.delete(0, 4);
  // With 'One.' gone, index 0 is the blank before 'Two.', so five letters are ' Two.'.
  text.delete(0, 5);
  const cutBy = (change: Change) =>
    piecesOf(text, change).flatMap(({ state, words }) => (state === 'cut' ? words : []));
  expect(changes.map(cutBy)).toEqual([['One.'], [' Two.']]);
});
