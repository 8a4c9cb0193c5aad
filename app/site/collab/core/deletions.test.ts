/*
 * Checks when `keepWhatOthersDelete` takes a snapshot: for a real loss of words, at most once a
 * minute, with the oldest making way. The snapshots are a plain list, and the clock is a fake one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { readDoc } from '../../builder/core/normalise';
import type { Doc, Snapshot } from '../../builder/core/types';
import { keepWhatOthersDelete } from './deletions';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('a section that others empty is kept once a minute, and never more than twenty times', () => {
  vi.useFakeTimers();
  let kept: Snapshot[] = [];
  const push = (docId: string, doc: Doc, name: string) => {
    // Newest first, since the code under test takes the first entry for the latest and removes
    // from the end.
    kept = [{ id: `${docId}${kept.length}.${Date.now()}`, ts: Date.now(), name, auto: false, doc }, ...kept];
  };
  const remove = (_: string, id: string) => {
    kept = kept.filter((one) => one.id !== id);
  };
  vi.stubGlobal('window', { BX_Snapshots: { push, remove, forDoc: () => kept } });
  const text = 'I am the vine, ye are the branches';
  const doc = readDoc({ id: 'd', sections: [{ id: 's', notes: text }] });

  // These lose one, two and one of the eight words; up to four are let pass.
  for (const notes of [`${text}: abide`, 'Ye are the branches, I am the vine,', text.slice(2)])
    keepWhatOthersDelete(doc, 's', notes);
  expect(kept, 'some words are changed').toEqual([]);
  keepWhatOthersDelete(doc, 's', '');
  keepWhatOthersDelete(doc, 's', '');
  expect(kept.map(({ doc: then }) => (then as Doc).sections[0]?.notes)).toEqual([text]);
  for (let minute = 0; minute < 30; minute++) {
    vi.advanceTimersByTime(60_000);
    // Exactly a minute later is late enough, so 31 snapshots are taken in all.
    keepWhatOthersDelete(doc, 's', '');
  }
  expect(kept).toHaveLength(20);
});
