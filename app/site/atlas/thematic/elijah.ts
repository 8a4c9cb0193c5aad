/*
 * Builds one map of a prophet's travels from a single ordered list of seven stops. That list feeds
 * the tour definition, the place list, the numbered dots, the connecting line and the opening
 * view, so an edit to a stop reaches them all.
 */
import { dotRow, type MapSet, route, stops, swatchRow, viewOf } from '../core/map-set';
import { C } from '../core/palette';
import { jStop, type RouteDef } from '../core/records';
import { at } from '../core/sites';

/**
 * Order matters: the dots are numbered and the line is drawn from this sequence, so a stop put in
 * the wrong place bends the route. Positions are latitude first, then longitude, as in 32.41,
 * 35.61.
 */
export const DL = {
  journey: [
    jStop(
      'Brook Cherith',
      [32.41, 35.61],
      '1 Kgs. 17:1–7',
      'Hidden from Ahab, he drank of the brook, and ravens fed him morning and evening. (site approximate)',
    ),
    jStop(
      'Zarephath',
      [33.46, 35.3],
      '1 Kgs. 17:8–24; Luke 4:25–26',
      "A widow's meal and oil lasted through the famine, and her son was raised to life.",
    ),
    jStop(
      'Mount Carmel',
      at.carmel,
      '1 Kgs. 18:17–45',
      'Fire fell on his altar before all Israel, and at his prayer the rain came back.',
    ),
    jStop(
      'Jezreel',
      at.jezreel,
      '1 Kgs. 18:45–46; 19:1–2',
      "He ran before Ahab's chariot to the gate, and heard that Jezebel had sworn to kill him.",
    ),
    jStop(
      'Beersheba',
      at.beersheba,
      '1 Kgs. 19:3–7',
      "He left his servant here. A day's journey on, under a juniper tree, an angel brought him bread and water.",
    ),
    jStop(
      'Horeb',
      at.sinai,
      '1 Kgs. 19:8–18',
      'After forty days, the LORD spoke to him at the mount of God: not in wind, earthquake or fire, but in “a still small voice”.',
    ),
    jStop(
      'Abel-meholah',
      [32.35, 35.55],
      '1 Kgs. 19:16,19–21',
      'He cast his mantle on Elisha, who left his oxen and followed him. (site approximate)',
    ),
  ],
};

/**
 * Holds the same array as the map set, not a copy.
 */
export const ROUTE_ELIJAH: RouteDef = {
  key: 'elijah',
  label: "Elijah's Journey",
  color: C.burgundy,
  ref: '1 Kgs. 17–19',
  data: DL.journey,
};

/**
 * The layer keys tie the parts together: `elijah_route` must be spelt alike in layers, legend and
 * toggles. Only the line has a toggle here. Each phrase in `bold` occurs word for word in the
 * note's text.
 */
export const elijah: MapSet = {
  id: 'elijah',
  label: "Elijah's Journey",
  desc: 'From the brook Cherith to mount Horeb and back, in the days of Ahab (1 Kgs. 17–19).',
  places: DL.journey,
  layers: {
    elijah: stops(DL.journey, C.burgundy),
    elijah_route: route(DL.journey, { color: C.burgundy, weight: 3.5 }),
  },
  legendHeading: 'Legend & Toggles',
  legend: [
    swatchRow('elijah_route', C.burgundy, "Elijah's Journey"),
    dotRow('elijah', C.burgundy, 'Numbered stop'),
  ],
  toggles: { elijah_route: 'Show route line' },
  note: {
    text: 'Cherith and Abel-meholah are approximate, and Horeb follows the traditional identification.',
    bold: ['approximate', 'traditional'],
  },
  view: viewOf(DL.journey),
};
