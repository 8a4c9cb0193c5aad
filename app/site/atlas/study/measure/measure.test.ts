/*
 * Checks the sampling of paths, the reading of the service's answers and the summary text, without
 * any request.
 */
import { expect, test } from 'vitest';
import type { Point } from '../../core/records';
import { buildSamples, profileOf } from './elevation';
import { outlineOf, summaryText } from './figures';

/**
 * Runs along the equator, where a degree is about 111.195 km.
 */
const eastwards = (km: number): Point[] => [
  [0, 0],
  [0, km / 111.195],
];

// The count is the rounded length plus one, kept from 2 to 100, so 0.4 km is raised to 2 and 250
// km cut to 100. A path without length has one sample.
test.each([
  [0, 1],
  [0.4, 2],
  [40, 41],
  [250, 100],
])('%f km have %i samples, from end to end', (km, count) => {
  const { points, distances } = buildSamples(eastwards(km));
  expect([points.length, distances.length]).toEqual([count, count]);
  expect(points[0]).toEqual([0, 0]);
  expect(points.at(-1)?.[1]).toBeCloseTo(km / 111.195);
  expect(distances.at(-1)).toBeCloseTo(km);
});

// Two kilometres make three samples, so a fourth height is dropped and a lacking one is null.
test.each<[unknown, (number | null)[] | undefined]>([
  [{ elevation: [5, 'x', -3, 9] }, [5, null, -3]],
  [{ elevation: [null, 7] }, [null, 7, null]],
  [{ elevation: 12 }, [12, null, null]],
  [{ elevation: [null, null] }, undefined],
  [null, undefined],
])('the answer %j gives the heights %j', (answer, values) => {
  expect(profileOf(buildSamples(eastwards(2)), answer)?.values).toEqual(values);
});

test('an area is sampled back to its start, which its total leaves out', () => {
  const area = {
    points: [
      [0, 0],
      [0, 1],
      [1, 1],
    ] as Point[],
    closed: true,
  };
  const samples = buildSamples(outlineOf(area));
  expect(samples.points.at(-1)?.map(Math.round)).toEqual([0, 0]);
  // The sides of 111.195 km make 222.39; the way back adds 157.25.
  expect(summaryText(area, profileOf(samples, { elevation: [10.4, 800, -3] })).split('\n')).toEqual([
    'Atlas measurement',
    'Points: 3',
    'Total distance: 222.39 km / 138.19 mi',
    'Perimeter: 379.64 km',
    'Area: 6182.05 km² / 2386.90 mi²',
    'Elevation: -3–800 m (start 10 m, end -3 m)',
    'Coords: [0.00000,0.00000] [0.00000,1.00000] [1.00000,1.00000]',
  ]);
});
