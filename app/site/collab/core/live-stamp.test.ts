import { expect, test } from 'vitest';
import type { Doc } from '../../builder/core/types';
import { noteShared, rowIn, stampFor } from './live-stamp';

test('of a document that was shared twice in one session, the row that is written in is the latest', () => {
  const doc = { sections: [{ id: 's', notes: 'Abide' }] } as unknown as Doc;
  noteShared(doc, 'first', doc, 5);
  noteShared(doc, 'again', doc, 5);
  expect(rowIn(doc)).toBe('again');
  doc.liveText = stampFor('first', doc, 'state');
  expect(rowIn(doc)).toBe('first');
});
