/*
 * Describes one map set, the journeys of Abraham, as plain data. A single list of stops in
 * travelling order feeds the set's places, its layer of stops, its route line and its opening
 * view, so a stop that is moved or added there reaches all four. The helpers from the core turn
 * that list into layers and legend rows.
 */
import { dotRow, type MapSet, route, stops, swatchRow, viewOf } from '../core/map-set';
import { C } from '../core/palette';
import { jStop, via } from '../core/records';
import { at } from '../core/sites';

/**
 * The order is the order of the journey. Coordinates are latitude first, and the pairs in via lead
 * from the stop before to the one they wrap: after Bethel at 31.92, 35.24 they run south-west,
 * from 31.30 34.70 to 30.85 32.50, and then comes Egypt. Names matter too: “Ur of the Chaldees”,
 * “Haran” and “Egypt” stand letter for letter in the table of city cards, and a popup with a
 * changed title could lose its card.
 */
export const ABRAHAM = [
  jStop(
    'Ur of the Chaldees',
    at.ur,
    'Gen. 11:28,31; 15:7',
    'The LORD brought Abram out of his native city, to give him a land that he had not seen.',
    'By faith he obeyed, and “went out, not knowing whither he went” (Heb. 11:8).',
  ),
  via(
    '32.60 44.60, 33.80 43.20, 34.65 42.10, 34.70 41.00, 35.95 39.60',
    jStop(
      'Haran',
      at.haran,
      'Gen. 11:31–32; 12:1–5',
      "At seventy-five Abram left his father's house, with the promise that all families would be blessed in him.",
    ),
  ),
  via(
    '36.75 37.90, 36.10 37.10, 34.80 36.80, 33.45 36.35, 32.40 35.85',
    jStop(
      'Shechem (Moreh)',
      at.shechem,
      'Gen. 12:6–7; 33:18–34:31; 35:4; 37:12–14',
      'His first altar in Canaan, where the LORD said: “Unto thy seed will I give this land.”',
    ),
  ),
  jStop(
    'Bethel / Ai',
    [31.92, 35.24],
    'Gen. 12:8; 13:3–12; 28:10–22; 35:1–15',
    'Between the two towns he called on the name of the LORD. Here he and Lot later parted.',
  ),
  via(
    '31.30 34.70, 30.85 33.70, 30.85 32.50',
    jStop(
      'Egypt',
      at.egypt,
      'Gen. 12:10–20; 37:36; 39–50',
      'Famine drove him south, where he passed Sarai off as his sister.',
    ),
  ),
  via(
    '30.45 32.60, 30.45 33.90, 30.85 34.90',
    jStop(
      'Hebron / Mamre',
      at.hebron,
      'Gen. 13:18; 15:1–6; 18:1–15; 35:27; 37:14; 2 Sam. 2:1–11; 5:1–5; 15:7–10',
      'Under the oaks of Mamre he was given the covenant, and the promise of Isaac.',
      '“He believed in the LORD; and he counted it to him for righteousness” (Gen. 15:6).',
    ),
  ),
  jStop(
    'Beersheba',
    at.beersheba,
    'Gen. 21:22–34; 22:19; 26:23–33; 28:10; 46:1–5; 1 Kgs. 19:3',
    'At the well of the oath he made peace with Abimelech, and called on the everlasting God.',
  ),
  jStop(
    'Mt. Moriah (Jerusalem)',
    [31.778, 35.235],
    'Gen. 22:1–19; 2 Chr. 3:1',
    "He bound Isaac on the altar, and a ram was offered in his son's stead.",
    '“God will provide himself a lamb” (Gen. 22:8): the promise that was kept at Calvary.',
  ),
  jStop(
    'Machpelah / Hebron',
    [31.52, 35.09],
    'Gen. 23:17–20; 25:9; 49:29–32; 50:13',
    "The cave that he bought for Sarah's grave, and his own: all that he ever owned of the land.",
  ),
];

/**
 * The layer names tie the parts together: abraham and abrahamroute come back in the legend, and
 * abrahamroute in the toggles, so a renamed layer must change in each place. The legend also
 * repeats the gold of the layers by hand, and a new colour has to be set in both.
 */
export const abraham: MapSet = {
  id: 'abraham',
  label: "Abraham's Journeys",
  desc: 'The patriarchal route from Ur through Haran to Canaan — the walk of faith (Genesis 11–25).',
  places: ABRAHAM,
  layers: {
    abraham: stops(ABRAHAM, C.gold),
    abrahamroute: route(ABRAHAM, { color: C.gold, weight: 3.5, dashArray: '10 6' }),
  },
  legendHeading: 'Legend',
  legend: [swatchRow('abrahamroute', C.gold, "Abraham's route"), dotRow('abraham', C.gold, 'Numbered stop')],
  toggles: { abrahamroute: 'Show route line' },
  note: {
    text: "The route follows Genesis 11–25. The exact stops in Canaan are approximations, and Moriah's coordinates are traditional.",
  },
  view: viewOf(ABRAHAM, 50),
};
