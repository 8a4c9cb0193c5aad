/*
 * Checks the hand-written data of the maps against sources outside it: the text of the Bible, the
 * reader's own parser of references, and the land, water and rivers of the built ground file. The
 * maps of the list and the thematic ones are joined once, and nearly all the checks run over that
 * joined list or over the shapes and texts drawn from it. Most collect the offenders and compare
 * them with an expected list, so that a failure names the places or references at fault. The site
 * has to be built first, because the ground is read from its output.
 */
import { readFileSync } from 'node:fs';
import { describe, expect, test } from 'vitest';
import { verses } from '../../../../tools/testing/bible';
import { SITE } from '../../../../tools/testing/built';
import { TIMELINE_EVENTS } from '../../bible/timeline-events';
import { GROUND_PATH, isOnLand, unpackGround } from '../../lib/map/ground';
import { JORDAN } from '../../lib/map/jordan';
import { parseRef } from '../../read/core/references';
import { haversine, legTo } from '../core/geometry';
import { type MapSet, pointOf, type Shape } from '../core/map-set';
import { parseRefTokens } from '../core/passages';
import type { AtlasPlace, Described, Point } from '../core/records';
import { refPieces } from '../core/ref-links';
import { CARDS } from '../popups/city-cards';
import { DP_ROUTE } from '../thematic/epistles';
import { eventPlaces, eventPlacesInferred } from '../thematic/event-anchors';
import { DE_ROUTE } from '../thematic/exile';
import { THEMATIC } from '../thematic/thematic';
import { DATASETS, LOADERS } from './built-in';

/**
 * The order matters: the built-in sets come first, then the thematic ones, and the expected sizes
 * and the places found in water are listed in that order.
 */
const SETS = [...Object.values(LOADERS), ...THEMATIC.map(({ set }) => set)];
/**
 * A layer may be one shape or an array of them; `flat` turns both into one list.
 */
const shapesOf = (set: MapSet): Shape[] => Object.values(set.layers).flat();
const setNamed = (id: string) => SETS.find((set) => set.id === id) as MapSet;

/** Everything that has a popup or is a stop of a tour. */
const DESCRIBED: Described[] = [
  ...SETS.flatMap((set) => [
    ...set.places,
    ...shapesOf(set).flatMap((shape) => ('about' in shape && shape.about) || []),
  ]),
  ...DE_ROUTE,
  ...DP_ROUTE,
];

describe('sizes', () => {
  test('of the sets, in the order of the list', () => {
    expect(SETS.map(({ id, places }) => `${id} ${places.length}`).join(', ')).toBe(
      'ane 19, exodus 14, tribes 14, jesus 42, apostles 20, pentecost 26, paul 36, churches 7, abraham 9, ' +
        'solomon 10, kings 12, prophets 12, galilee 11, conquest 26, david 19, exile_return 22, epistles 22, geography 20',
    );
  });

  // A stop added to or taken from a route changes these numbers, and they should be changed
  // knowingly. A thematic set without route data counts as 0.
  test('of the routes, which decide what the quiz can ask', () => {
    const { J1, J2, J3, ROME, JESUS_EARLY, JESUS_GALILEE, JESUS_FEASTS, JESUS_FINAL, JESUS_PASSION } =
      DATASETS;
    const { AP_PHILIP, AP_PETER, AP_JOHN, AP_THOMAS, GOSPEL_SPREAD } = DATASETS;
    const sizes = (...routes: unknown[][]) => routes.map(({ length }) => length).join(' ');
    expect(sizes(J1, J2, J3, ROME)).toBe('10 11 7 8');
    expect(sizes(JESUS_EARLY, JESUS_GALILEE, JESUS_FEASTS, JESUS_FINAL, JESUS_PASSION)).toBe('8 13 7 6 8');
    expect(sizes(AP_PHILIP, AP_PETER, AP_JOHN, AP_THOMAS, GOSPEL_SPREAD)).toBe('5 7 5 3 10');
    expect(sizes(...THEMATIC.map(({ route }) => route?.data ?? []))).toBe('7 8 7 6 0');
  });

  // Arrays are compared in order, so the anchors must be written in the order of the timeline, not
  // merely be complete. The second check counts only the inferred ids that do have an anchor.
  test('every event but Enoch has an anchor', () => {
    const events = TIMELINE_EVENTS.map(({ id }) => id).filter((id) => id !== 'enoch');
    expect(Object.keys(eventPlaces)).toEqual(events);
    expect(Object.keys(eventPlacesInferred).filter((id) => id in eventPlaces)).toHaveLength(39);
  });
});

describe('texts', () => {
  /** Each chapter or verse that "Acts 15:36–18:22" or "Gen. 11:28,31" names, as the Bible's keys. */
  function versesNamed(target: string): string[] {
    // An unknown book gives the key "undefined 15:36", which the Bible lacks, so it is reported as
    // missing and not passed over.
    const book = parseRef(target)?.id;
    // Takes the run of numbers at the end, so the 1 of "1 Kgs. 19:8–18" is not mistaken for a
    // chapter. Only the two ends of a range are looked up, not the verses between. A target
    // without numbers yields an empty list and passes.
    const numbers = /\d[\d:,–\s]*$/.exec(target)?.[0].split(/[,–]/) ?? [];
    let chapter = '';
    // A piece with a colon sets the chapter for those after it: "11:28,31" gives 11:28 and then
    // 11:31. While no chapter is set, a bare number is itself a chapter and stands for its first
    // verse, so "Josh. 3–6" gives 3:1 and 6:1.
    return numbers.map((piece) => {
      const [first = '', second] = piece.trim().split(':');
      if (second) chapter = first;
      return chapter ? `${book} ${chapter}:${second ?? first}` : `${book} ${first}:1`;
    });
  }

  test('the reader understands every reference, and the Bible has its verses', () => {
    const legends = SETS.flatMap(({ legend }) => legend.flatMap(({ ref }) => ref ?? []));
    // Finds references in brackets inside the notes, such as "(2 Cor. 3:3)"; the digits around a
    // colon set them apart from other remarks in brackets.
    const inTexts = DESCRIBED.flatMap(
      ({ note, apostolic }) => `${note} ${apostolic}`.match(/(?<=\()[^()]+\d:\d[^()]*/g) ?? [],
    );
    const pieces = [...DESCRIBED.map(({ ref }) => ref), ...legends, ...inTexts].flatMap(refPieces);
    // Works in both directions: a mistyped reference appears as an unexpected text, and a remark
    // that is no longer used has to leave the list.
    expect(new Set(pieces.filter(({ target }) => !target).map(({ text }) => text))).toEqual(
      new Set(['(church tradition)', '(Decapolis city)', '(exile settlement)', '(route)', 'tradition']),
    );
    const missing = pieces.filter(
      ({ target }) => target && !versesNamed(target).every((key) => verses.has(key)),
    );
    expect(missing).toEqual([]);
  });

  test('the search by passage knows every book as the references write it', () => {
    const books = DESCRIBED.flatMap(({ ref }) => parseRefTokens(ref).map(({ book }) => book));
    expect(books.filter((book) => /[. ]/.test(book))).toEqual([]);
  });

  test('what stands in quotation marks stands in the Bible', () => {
    // Reduces both sides to lower-case words with single spaces, so that capitals, punctuation and
    // verse ends make no difference to a quotation, but a changed word does.
    const words = (text: string) =>
      text
        .toLowerCase()
        .replace(/[^a-z]+/g, ' ')
        .trim();
    const bible = words([...verses.values()].join(' '));
    const texts = [
      ...DESCRIBED.flatMap(({ note, apostolic = '' }) => [note, apostolic]),
      ...Object.values(CARDS).flat(),
    ];
    const quotations = texts.flatMap((text) => text.match(/“[^”]+”/g) ?? []);
    // Without this, a pattern that found no quotations at all would let the next check pass on an
    // empty list.
    expect(quotations.length).toBeGreaterThan(50);
    expect(quotations.filter((quotation) => !bible.includes(words(quotation)))).toEqual([]);
  });

  test.each(SETS)(
    'the panel of $id names its own layers and phrases',
    ({ layers, legend, toggles = {}, note }) => {
      expect(Object.keys(layers)).toEqual(expect.arrayContaining(Object.keys(toggles)));
      const explained = new Set(legend.flatMap(({ layer }) => layer ?? []));
      // Sorted, since the legend may list the layers in another order than the set. Rows that name
      // no layer are left out.
      expect([...explained].sort()).toEqual(Object.keys(layers).sort());
      for (const phrase of note?.bold ?? []) expect(note?.text).toContain(phrase);
    },
  );
});

describe('on the ground', () => {
  // Read while the tests are being collected, so a missing or broken ground file stops the whole
  // file and not one test.
  const ground = unpackGround(JSON.parse(readFileSync(`${SITE}${GROUND_PATH}`, 'utf8')));
  // The point itself and its neighbours to the north, south, east and west, `by` degrees away. At
  // 0.02 degrees the step north or south is about 2.2 km.
  const near = ([lat, lng]: Point, by: number): Point[] => [
    [lat, lng],
    [lat + by, lng],
    [lat - by, lng],
    [lat, lng + by],
    [lat, lng - by],
  ];
  /** The coast is good to a kilometre or two, and a port lies on it. */
  const isAshore = (point: Point) => near(point, 0.02).some((one) => isOnLand(ground, one));
  // Asks for water nearby, not for the absence of land, so a point on the coast can be both ashore
  // and afloat.
  const isAfloat = (point: Point) => near(point, 0.05).some((one) => !isOnLand(ground, one));

  /** A point every few kilometres. */
  function along(line: Point[]): Point[] {
    // `slice(1)` shifts the list by one, so `line[index]` is the point before `to`. A stretch of
    // 20 km gets 3 steps: its start, one third and two thirds. Its end is left to the next stretch
    // as that one's start, so the last point of a line is not sampled. Two equal points give no
    // steps and hence no division by zero.
    return line.slice(1).flatMap((to, index) => {
      const from = line[index] ?? to;
      const steps = Math.ceil(haversine(from, to) / 8);
      const between = (axis: 0 | 1, step: number) =>
        Number((from[axis] + ((to[axis] - from[axis]) * step) / steps).toFixed(3));
      return Array.from({ length: steps }, (_, step): Point => [between(0, step), between(1, step)]);
    });
  }

  test('only the lakes lie in the water', () => {
    const places = SETS.flatMap((set) => set.places).filter((place) => 'c' in place);
    const anchors = Object.entries(eventPlaces).map(([name, c]) => ({ name, c }));
    const wet = [...places, ...DE_ROUTE, ...DP_ROUTE, ...anchors].filter(({ c }) => !isAshore(c));
    expect(wet.map(({ name }) => name)).toEqual([
      'Sea of Galilee',
      'Sea of Galilee (−209 m)',
      'Dead Sea (−430 m)',
    ]);
  });

  test.each(SETS)(
    'the places of $id lie in its view, but for those far from its land',
    ({ id, places, view: { around } }) => {
      // The exceptions must match exactly: a place listed here that comes into view fails the test
      // as well as a new one that falls outside.
      const far: Record<string, string[]> = {
        kings: ['Assyrian Exile (Halah / Habor)', "Babylon — Judah's Exile"],
        solomon: ['Sheba (tradition)', 'Ophir'],
      };
      // Tests the box around the corners, one axis at a time, so the corners may come in any
      // order.
      const isInView = (point: Point) =>
        ([0, 1] as const).every(
          (axis) =>
            around.some((corner) => corner[axis] <= point[axis]) &&
            around.some((corner) => corner[axis] >= point[axis]),
        );
      const outside = places.filter((place) => !isInView(pointOf(place))).map(({ name }) => name);
      expect(outside).toEqual(far[id] ?? []);
    },
  );

  test.each(['exodus', 'jesus', 'churches', 'abraham', 'conquest', 'david', 'exile_return', 'geography'])(
    'the routes of %s keep to the land',
    (id) => {
      const lines = shapesOf(setNamed(id)).flatMap((shape) => (shape.kind === 'line' ? [shape.points] : []));
      // Israel's way through the sea is excused within 12 km of this point. The first bend before
      // Marah, 29.90 32.58, is about 2.4 km off; farther along, the route has to be on land again.
      const crossing = ([lat, lng]: Point) => haversine([lat, lng], [29.92, 32.57]) < 12;
      expect(lines.flatMap(along).filter((point) => !isAshore(point) && !crossing(point))).toEqual([]);
    },
  );

  test('the rivers of the maps are those of the ground, and not seen twice', () => {
    const courses = ground.rivers.flatMap(along);
    // Samples on a stretch are at most 8 km apart, so a point between two of them is within 4 km
    // of one. The limit of 6 leaves a little room for courses drawn with different points.
    const apart = [...Object.values(DATASETS.ANE_RIVERS), ...JORDAN]
      .flatMap(along)
      .filter((point) => !courses.some((other) => haversine(point, other) < 6));
    expect(apart).toEqual([]);
  });

  const { J1, J2, J3, ROME } = DATASETS;
  // `to` counts stops from 1 and means the leg that arrives there: 2 is the leg from the first
  // stop to the second. There is no leg 1.
  const way = (stops: AtlasPlace[], to: number) =>
    along(legTo(stops[to - 1] as AtlasPlace, stops[to - 2]?.c as Point));
  // Legs in neither list are not checked, such as 5 and 10 of the first journey.
  test.each([
    ['first journey', J1, { sails: [3], walks: [2, 4, 6, 7, 8, 9] }],
    ['second journey', J2, { sails: [10, 11], walks: [2, 3, 4, 6, 7, 9] }],
    ['third journey', J3, { sails: [6, 7], walks: [2, 4] }],
    ['voyage to Rome', ROME, { sails: [2, 3, 4, 5, 6, 7], walks: [8] }],
  ])('on his %s Paul sails on water and walks on land', (_, stops, { sails, walks }) => {
    // The harbours of Ephesus and Miletus have silted up since.
    expect(sails.flatMap((to) => way(stops, to).slice(2, -1)).filter((point) => !isAfloat(point))).toEqual(
      [],
    );
    expect(walks.flatMap((to) => way(stops, to)).filter((point) => !isAshore(point))).toEqual([]);
  });
});

// One string for each apostle and one sign for each leg: "=" is solid, "-" is dashed, and marks
// add nothing. Peter's "=====-" shows the dashed leg to Rome alone.
test('a leg is dashed when tradition alone speaks for one of its ends', () => {
  const dashes = Object.values(setNamed('apostles').layers).map((layer) =>
    [layer]
      .flat()
      .map((shape) => (shape.kind === 'line' ? (shape.style.dashArray ? '-' : '=') : ''))
      .join(''),
  );
  expect(dashes).toEqual(['====', '=====-', '=---', '--']);
});

test('the prophets are grouped by where they stand, and the northern four by name', () => {
  const groups = Object.values(setNamed('prophets').layers).map((layer) =>
    [layer]
      .flat()
      .map((shape) => shape.kind === 'mark' && shape.place.name)
      .join(' '),
  );
  expect(groups).toEqual([
    'Isaiah Jeremiah Jonah Micah Zechariah',
    'Hosea Amos Elijah Elisha',
    'Ezekiel Daniel Nahum',
  ]);
});
