import { expect, test } from 'vitest';
import * as Y from 'yjs';
import { createLiveText } from '../documents/text/live-text';
import { goesOnFrom } from './text-states';

test('of two states of a text, the later one is known by their names alone', () => {
  const shared = {
    id: 'row',
    sections: [{ id: 's', type: 'point', title: '', notes: 'Abide.', verses: [] }],
  };
  const [ann, ben] = ['ann', 'ben'].map((user) => createLiveText(Y, shared, user));
  const states = ['', ann?.state() ?? ''];
  for (const words of ['Abide. Ann', 'Abide.', 'Abide. Ann writes much more than a few words.']) {
    ann?.writePlain('s', words);
    states.push(ann?.state() ?? '');
  }
  ben?.writePlain('s', 'Ben. Abide.');
  const [latest = '', apart = ''] = [states.at(-1), ben?.state()];
  expect(states.map((state) => goesOnFrom(latest, state))).toEqual(states.map(() => true));
  expect(states.slice(0, -1).map((state) => goesOnFrom(state, latest))).toEqual([false, false, false, false]);
  expect([goesOnFrom(latest, apart), goesOnFrom(apart, latest)]).toEqual([false, false]);
  expect(goesOnFrom('no state', latest)).toBe(false);
});
