/*
 * Checks the geometry helpers against figures that can be worked out by hand, on short lines and a
 * one-degree square at the equator.
 */
import { expect, test } from 'vitest';
import { centroid, haversine, pathLength, polygonArea, wayThrough } from './geometry';
import { jStop, points, via } from './records';

test('distances are those of a sphere', () => {
  expect(haversine([0, 0], [0, 1])).toBeCloseTo(111.195, 3);
  // Meridians close in with the cosine of the latitude: at 60° that is 0.5, so 111.195 km shrinks
  // to about 55.597.
  expect(haversine([60, 0], [60, 1])).toBeCloseTo(55.597, 2);
  expect(haversine([0, 0], undefined)).toBe(0);
  expect(pathLength(points('0 0, 0 1, 0 2'))).toBeCloseTo(222.39, 2);
  expect(pathLength(points('5 5'))).toBe(0);
});

test('an area is the same in either direction, and a line has none', () => {
  const square = points('0 0, 0 1, 1 1, 1 0');
  expect(polygonArea(square)).toBeCloseTo(12363.84, 1);
  expect(polygonArea(square.toReversed())).toBeCloseTo(12363.84, 1);
  expect(polygonArea(square.slice(0, 2))).toBe(0);
  expect([centroid(square), centroid([])]).toEqual([[0.5, 0.5], null]);
});

test('a way passes through every stop, and bends towards the points that lead there', () => {
  const stop = (lng: number) => jStop('', [0, lng], '', '');
  const way = wayThrough([stop(0), stop(1), via('4 2', stop(3))]);
  expect([way[0], way[1], way.at(-1)]).toEqual(points('0 0, 0 1, 0 3'));
  // The first cut turns the corner at latitude 4 into two points at 3, and later cuts keep part of
  // that level edge.
  expect(Math.max(...way.map(([lat]) => lat))).toBeCloseTo(3);
});
