/*
 * Reads the packed ground from the site's folder once, and checks it against geography: known
 * places, outlines without leaps, the Jordan's course and the isthmus of Suez. The tests share the
 * unpacked ground and don't change it.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { GROUND_PATH, isOnLand, type Point, unpackGround } from '../app/site/lib/map/ground';
import { SITE } from '../tools/testing/built';
import { isIn } from './ground/lines';

const ground = unpackGround(JSON.parse(readFileSync(`${SITE}${GROUND_PATH}`, 'utf8')));

/**
 * Latitude comes first. The two Siberian points lie on either side of 180°, where an outline may
 * run on to longitudes beyond it.
 */
const LAND: Record<string, Point> = {
  Capernaum: [32.88, 35.57],
  Bethsaida: [32.91, 35.63],
  Magdala: [32.83, 35.52],
  Tiberias: [32.79, 35.53],
  Jericho: [31.87, 35.44],
  Qumran: [31.74, 35.46],
  Engedi: [31.46, 35.39],
  Masada: [31.32, 35.35],
  Patmos: [37.31, 26.55],
  Rome: [41.89, 12.49],
  'Siberia, west of the date line': [67, 177],
  'Siberia, east of it': [67, -177],
  Antarctica: [-80, 60],
};

const WATER: Record<string, Point> = {
  'the Sea of Galilee': [32.82, 35.59],
  'the Dead Sea': [31.5, 35.48],
  'the Great Sea': [33, 33],
  'the Red Sea': [25, 36],
  'the Caspian': [42, 50],
  'the Atlantic, as far north as Siberia': [67, 0],
  'the Indian Ocean, as far south as Fiji': [-16.5, 80],
};

test('towns lie on land, and seas do not', () => {
  // Filtering by name makes a failure list the places that are wrong.
  expect(Object.entries(LAND).filter(([, point]) => !isOnLand(ground, point))).toEqual([]);
  expect(Object.entries(WATER).filter(([, point]) => isOnLand(ground, point))).toEqual([]);
});

test('no line jumps across the map, except along the south pole', () => {
  // A line's first point has none before it and is compared with itself, which gives 0. A step
  // from 179 to −179 would count as 358 and be reported. Points at −90 are exempt because
  // Antarctica's outline is closed along the pole.
  const jumps = Object.values(ground)
    .flat()
    .flatMap((line: Point[]) =>
      line.filter(([lat, lng], index) => lat > -90 && Math.abs(lng - (line[index - 1]?.[1] ?? lng)) > 20),
    );
  expect(jumps).toEqual([]);
});

test('the Jordan runs from lake to lake', () => {
  const valley = { south: 31, north: 33.7, west: 35.3, east: 36 };
  const inValley = (lines: Point[][]) => lines.filter((line) => line.some((point) => isIn(valley, point)));
  const lakes = inValley(ground.lakes);
  // Points are compared as text, so a river's end must be exactly a point of the lake's outline;
  // otherwise the result is −1.
  const lakeAt = (point?: Point) => lakes.findIndex((lake) => lake.some((own) => `${own}` === `${point}`));
  const stretches = inValley(ground.rivers).map((river) => [lakeAt(river[0]), lakeAt(river.at(-1))]);
  // The first stretch starts at no lake and ends in lake 0, the next leads from 0 to 1, the last
  // from 1 to 2. The order of lakes and rivers matters.
  expect(stretches.join(' ')).toBe('-1,0 0,1 1,2');
});

test('no canal crosses the isthmus of Suez', () => {
  const isthmus = { south: 29.9, north: 31.2, west: 32, east: 33 };
  expect(ground.rivers.flat().filter((point) => isIn(isthmus, point))).toEqual([]);
});
