/*
 * Checks the chart's geometry in two layers: the scale's arithmetic and label cutting on fixed
 * numbers, then the whole layout on the real events. The layout test over several sizes asks
 * widthForNames first and hands its width to layOut with the same height and zoom, because only
 * that width was tried for having every event named.
 */
import { expect, test } from 'vitest';
import { TIMELINE_EVENTS } from '../../bible/timeline-events';
import { areOverlapping } from '../../lib/basics/boxes';
import { labelText, layOut, plateOf, widthForNames } from './layout';
import { axisY, bandY, chartWidth, rowFinder, rowY, tickYears } from './scale';

// Ticks take the smallest interval wider than 60 pixels. At 2800 a year is about 0.67 pixels, so
// 50 years give 33 and 100 give 67; at 5376, 50 years already give 64.
test.each([
  [1000, 2800, [-4100, -4000], 100],
  [1920, 5376, [-4100, -4050], 100],
])('a window of %i has a drawing of %i', (window, width, firstTicks, lastTick) => {
  expect(chartWidth(window)).toBe(width);
  expect(tickYears(width).slice(0, 2)).toEqual(firstTicks);
  expect(tickYears(width).at(-1)).toBe(lastTick);
});

// The axis is at 0.78 × 600 = 468, and each row lies floor((468 - 24) / 7) = 63 above the one
// before.
test('axis, band and rows follow from the height', () => {
  expect([axisY(600), bandY(600)]).toEqual([468, 424]);
  expect([0, 1, 2, 3, 4, 5, 6].map((row) => rowY(row, 600))).toEqual([440, 377, 314, 251, 188, 125, 62]);
});

test.each([
  ['52 apart share a row, 51 do not', [0, 52, 103], [0, 0, 1]],
  ['one that is out of order cannot join the row', [500, 100], [0, 1]],
  [
    'the eighth falls back, and is what the row compares with',
    [9, 9, 9, 9, 9, 9, 9, 0, 52],
    [0, 1, 2, 3, 4, 5, 6, 0, 0],
  ],
])('rows: %s', (_, xs, rows) => {
  // One finder serves the whole list, since it remembers the latest x of each row; a new one for
  // each x would always answer row 0.
  expect(xs.map(rowFinder()).map(({ row }) => row)).toEqual(rows);
});

test('a label has at most 22 characters', () => {
  expect(labelText('Tabernacle Constructed')).toBe('Tabernacle Constructed');
  expect(labelText('Offering of Isaac (Moriah)')).toBe('Offering of Isaac (Mo…');
});

test.each([
  [2800, 460, 1],
  [4032, 700, 1],
  [4032, 600, 1.3],
  [2800, 415, 1.45],
  [2800, 320, 1.6],
])('at %i × %i and text size %f, every event is named once, inside the drawing', (usual, height, zoom) => {
  const width = widthForNames(TIMELINE_EVENTS, { width: usual, height }, zoom);
  const { markers, crowds } = layOut(TIMELINE_EVENTS, { width, height }, zoom);
  const names = [
    ...markers.flatMap(({ event, label }) => (label ? { id: event.id, ...label } : [])),
    ...crowds.flatMap(({ names }) => names.map(({ marker, x, y }) => ({ id: marker.event.id, x, y }))),
  ];
  // Sorted, because labelled markers come before crowded ones. Comparing whole lists catches an
  // event named twice as well as one lost with a crowd that layOut leaves out.
  expect(names.map(({ id }) => id).sort()).toEqual(TIMELINE_EVENTS.map(({ id }) => id).sort());
  expect(names.filter(({ x, y }) => x < 0 || x > width || y < 0 || y > height)).toEqual([]);
  const edges = crowds.flatMap(({ box }) => [box.left, box.right]);
  expect(edges, 'no crowd lies on another').toEqual(edges.toSorted((a, b) => a - b));
});

// At this height the rows are only 24 pixels apart while the plate is 19 high, so a free spot has
// to be chosen with care.
test('the name of the chosen event covers no neighbour where there is room beside it', () => {
  const size = { width: 9240, height: 252 };
  const { markers } = layOut(TIMELINE_EVENTS, size);
  const chosen = markers.find(({ event }) => event.id === 'elijah');
  if (!chosen) throw new Error('There is no Elijah.');
  const plate = plateOf(chosen, 15, markers, size, 1);
  const covered = markers.filter(
    ({ x, y, label }) =>
      (x > plate.left && x < plate.right && y > plate.top && y < plate.bottom) ||
      (label && areOverlapping(label.room, plate)),
  );
  expect(covered.map(({ event }) => event.id)).toEqual([]);
});
