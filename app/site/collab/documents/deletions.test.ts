import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readDoc } from '../../builder/core/normalise';
import type { Doc, Snapshot } from '../../builder/core/types';
import { keepWhatOthersDelete } from './deletions';

let kept: Snapshot[] = [];
beforeEach(() => {
  vi.useFakeTimers();
  kept = [];
  const push = (docId: string, doc: Doc, name: string) => {
    kept = [{ id: `${docId}${Math.random()}`, ts: Date.now(), name, auto: false, doc }, ...kept];
  };
  const remove = (_: string, id: string) => {
    kept = kept.filter((one) => one.id !== id);
  };
  vi.stubGlobal('window', { BX_Snapshots: { push, remove, forDoc: () => kept } });
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const texts = () => kept.map(({ doc }) => (doc as Doc).sections[0]?.notes);
const docOf = (id: string, notes: string) => readDoc({ id, sections: [{ id: 's', notes }] });

/** Others make this of the section. */
function change(doc: Doc, notes: string): void {
  keepWhatOthersDelete(doc, 's', notes);
  for (const section of doc.sections) section.notes = notes;
  vi.advanceTimersByTime(1500);
}

test('what others delete is kept, once, and however slowly they do it', () => {
  const text = 'I am the vine, ye are the branches';
  const doc = docOf('slow', text);
  for (const notes of [`${text}: ab`, `${text}: abide`, 'Ye are the branches, I am the vine,', text])
    change(doc, notes);
  expect(texts(), 'some words are changed').toEqual([]);

  const fresh = `${text}. Walnuts from the churchyard tree are not to be trusted.`;
  for (const section of doc.sections) section.notes = fresh;
  for (let length = fresh.length; length >= text.length; length -= 3) change(doc, fresh.slice(0, length));
  expect(texts()).toEqual([fresh]);
  change(doc, '');
  expect(texts(), 'it is there already').toEqual([fresh]);
});

test('whoever deletes on and on pushes out neither the first text nor the latest', () => {
  const doc = docOf('often', '');
  const line = (round: number) => Array.from({ length: 9 }, (_, index) => `${round}.${index}`).join(' ');
  for (let round = 0; round < 40; round++) {
    for (const section of doc.sections) section.notes = line(round);
    vi.advanceTimersByTime(10_000);
    change(doc, '');
  }
  expect(kept.length).toBeLessThanOrEqual(20);
  expect([texts().at(-1), texts()[0]]).toEqual([line(0), line(39)]);
});
