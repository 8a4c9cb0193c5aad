/*
 * Checks how `keyOf` groups untold marks under the nearest labelled one, using marks on a single
 * row so that distances are differences in x.
 */
import { expect, test } from 'vitest';
import { keyOf } from './marks';

test('the key tells what the map has no room for, beside a name that it shows near by', () => {
  const mark = (x: number, name: string, more: object) => {
    return {
      x,
      y: 0,
      size: 24,
      colour: 'red',
      name,
      shift: [0, 0] as [number, number],
      isCovered: false,
      ...more,
    };
  };
  const [isShown, isUntold] = [{ labelShift: [40, 0] as [number, number] }, { isUntold: true }];
  // Seleucia is 8 pixels from Antioch, and its duplicate merges. Ptolemais is 9 from Caesarea. Dan
  // is 100 away, beyond the limit of 60, so its `near` stays empty.
  expect(
    keyOf([
      mark(0, 'Antioch', isShown),
      mark(90, 'Caesarea', isShown),
      mark(8, 'Seleucia', { ...isUntold, number: 2 }),
      mark(8, 'Seleucia', { ...isUntold, number: 2 }),
      mark(99, 'Ptolemais', isUntold),
      mark(190, 'Dan', isUntold),
    ]),
  ).toEqual([
    { near: 'Antioch', marks: [{ name: 'Seleucia', colour: 'red', sign: '2' }] },
    { near: 'Caesarea', marks: [{ name: 'Ptolemais', colour: 'red', sign: '' }] },
    { near: '', marks: [{ name: 'Dan', colour: 'red', sign: '' }] },
  ]);
});
