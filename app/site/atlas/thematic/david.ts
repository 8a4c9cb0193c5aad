/*
 * Maps David's life as a fugitive, his battles and the lands he ruled, from three lists of stops
 * and one outlined region. The lists are gathered first, the region is then set beside them in DD,
 * and the route and the map set read from there. The region is no part of the list all, so
 * whatever needs every place has to add it by name. The order of the declarations matters, as each
 * is built from those above it when the module loads.
 */
import { area, dots, type MapSet, route, stops, swatchRow, viewOf } from '../core/map-set';
import { C } from '../core/palette';
import { type AtlasRegion, jStop, points, type RouteDef, via } from '../core/records';
import { at } from '../core/sites';
import { dashed, withAll } from './common';

/**
 * The list all gets 8 + 4 + 6 = 18 records. In flight the order is the path of the line, from
 * Bethlehem to Gilboa; the other two lists are not joined by one. The point before Ziklag, at
 * 31.28, lies south of both En-gedi at 31.46 and Ziklag at 31.39, so the line swings down between
 * them instead of running straight.
 */
const lists = withAll({
  flight: [
    jStop(
      'Bethlehem',
      at.bethlehem,
      '1 Sam. 16:1–13; 17:12; 20:6; 2 Sam. 23:14–16; Ruth 1–4; Gen. 35:16–20',
      'Samuel anointed the youngest son of Jesse, who was keeping the sheep.',
    ),
    jStop(
      'Adullam (cave)',
      [31.65, 35.0],
      '1 Sam. 22:1–2; 2 Sam. 23:13',
      'Four hundred men in distress and in debt gathered to him, and he became their captain.',
    ),
    jStop(
      'Keilah',
      [31.61, 35.0],
      '1 Sam. 23:1–13',
      'He saved the town from the Philistines, and learned that it would give him up to Saul.',
    ),
    jStop(
      'Wilderness of Ziph',
      [31.48, 35.16],
      '1 Sam. 23:14–24; 26:1–12',
      "Jonathan came to strengthen his hand in God. Later he took Saul's spear as the king slept.",
    ),
    jStop(
      'Wilderness of Maon',
      [31.41, 35.16],
      '1 Sam. 23:24–28; 25:2–35',
      'Saul had him surrounded when a Philistine raid called the king away. Here he met Abigail.',
    ),
    jStop(
      'En-gedi',
      [31.46, 35.39],
      '1 Sam. 24:1–22',
      "In a cave he cut off the skirt of Saul's robe, and would not touch the LORD's anointed.",
    ),
    via(
      '31.28 35.15',
      jStop(
        'Ziklag',
        [31.39, 34.68],
        '1 Sam. 27:5–7; 30:1–20; 2 Sam. 1:1',
        'The town that Achish gave him, burned by the Amalekites; David recovered all. (site approximate)',
      ),
    ),
    via(
      '31.75 34.80, 32.35 35.02',
      jStop(
        'Gilboa (mountains)',
        [32.47, 35.42],
        '1 Sam. 28:4; 31:1–8; 2 Sam. 1:6,21',
        'Saul and Jonathan fell here while David was far to the south, and his flight was over.',
      ),
    ),
  ],
  battles: [
    jStop(
      'Valley of Elah',
      at.elah,
      '1 Sam. 17:1–51',
      'With a sling and a stone, in the name of the LORD of hosts, he felled Goliath.',
    ),
    jStop(
      'Jabesh-gilead',
      [32.4, 35.68],
      '1 Sam. 11:1–11; 31:11–13; 2 Sam. 2:4–7; Judg. 21:8–14',
      'Its men went by night to recover the body of Saul, and David blessed them for it. (site approximate)',
    ),
    jStop(
      'Mt. Zion / Jerusalem',
      at.jerusalem,
      '2 Sam. 5:6–10; 6:12–17; 9:13; 11–12; 14:23–16:15; 20:3; 24:16–25; 1 Kgs. 1–2',
      'He took the stronghold of the Jebusites, made it his capital, and brought up the ark.',
    ),
    jStop(
      'Valley of Rephaim',
      [31.75, 35.19],
      '2 Sam. 5:17–25',
      'Twice he beat the Philistines here, once at a sound in the tops of the mulberry trees.',
    ),
  ],
  empire: [
    jStop(
      'Philistia',
      [31.62, 34.62],
      '2 Sam. 8:1; Judg. 14–16; 1 Sam. 5:1–6:12; 27:1–7',
      "Israel's old oppressors on the coast were subdued. (region, approximate)",
    ),
    jStop(
      'Moab',
      [31.2, 35.75],
      '2 Sam. 8:2; Judg. 3:12–30; Ruth 1:1–7; 1 Sam. 22:3–4; 2 Kgs. 3:4–27',
      'The people of his great-grandmother Ruth became his servants. (region, approximate)',
    ),
    jStop(
      'Edom',
      [30.33, 35.5],
      '2 Sam. 8:13–14; Gen. 36:1–8; Num. 20:14–21',
      'After the battle in the valley of salt he put garrisons throughout Edom. (region, approximate)',
    ),
    jStop(
      'Ammon',
      [31.95, 35.93],
      '2 Sam. 10:1–14; 11:1; 12:26–31; Judg. 11:4–33',
      'The shaming of his envoys began a war that ended with the fall of Rabbah.',
    ),
    jStop(
      'Aram-Zobah',
      [34.2, 36.45],
      '2 Sam. 8:3–8',
      'He defeated Hadadezer, and took the brass that Solomon used for the temple. (region, approximate)',
    ),
    jStop(
      'Damascus',
      at.damascus,
      '2 Sam. 8:5–6',
      'Its Syrians came to help Hadadezer, and were made to bring gifts.',
    ),
  ],
});

/**
 * The outline has twelve corners, and the thirteenth pair repeats the first to close it. They
 * follow the border around, from the north over the east down to 29.55 35.00 and back up along the
 * coast. A corner added out of turn would make the outline cross itself.
 */
const empirePoly: AtlasRegion = {
  name: 'Empire of David (2 Sam. 8)',
  ref: '2 Sam. 8:1–14; 1 Chr. 18',
  note: 'Israel and the lands that paid it tribute, from the gulf of Elath to the border of Hamath. (approximate)',
  poly: points(`33.55 35.95, 34.45 36.30, 34.55 37.20, 33.20 37.00, 31.80 36.45, 30.20 35.95, 29.55 35.00, 30.65 34.30,
    31.32 34.25, 32.05 34.77, 32.82 35.00, 33.20 35.45, 33.55 35.95`),
};

/**
 * The region joins after withAll has run. Among the lists its bare points would have been
 * flattened into all, between the records of places. The field poly is the same array as the
 * region's own.
 */
export const DD = { ...lists, poly: empirePoly.poly, empirePoly };

/**
 * Shares its array with the david_flight layer, so the route and the drawn line keep the same
 * stops in the same order.
 */
export const ROUTE_DAVID: RouteDef = {
  key: 'flight',
  label: 'Flight from Saul',
  color: C.gold,
  ref: '1 Sam. 22–31',
  data: DD.flight,
};

/**
 * The region is added by hand to both places and view. Without it the view would be reckoned from
 * the stops alone: Aram-Zobah lies at 36.45 east and Edom at 30.33 north, while the outline
 * reaches 37.20 and 29.55. The faint fill of 0.1 keeps the map below it readable. Layers, legend
 * and toggles are tied by their keys, so these change together. The dots and the area share one
 * key, and so one toggle.
 */
export const david: MapSet = {
  id: 'david',
  label: 'David & the United Monarchy',
  desc: "David's flight from Saul, his key battles, and the extent of the united monarchy — Philistia, Moab, Edom, Ammon, and Aram (1–2 Sam.).",
  places: [...DD.all, empirePoly],
  layers: {
    david_flight: [...stops(DD.flight, C.gold), route(DD.flight, dashed(C.gold))],
    david_battles: stops(DD.battles, C.burgundy),
    david_empire: [
      ...dots(DD.empire, C.brown),
      area(empirePoly, { color: C.brown, weight: 2, fillOpacity: 0.1, dashArray: '6 5' }),
    ],
  },
  legendHeading: 'Legend & Toggles',
  legend: [
    swatchRow('david_flight', C.gold, 'Flight from Saul'),
    swatchRow('david_battles', C.burgundy, 'Key battles'),
    swatchRow('david_empire', C.brown, 'Empire extent (2 Sam. 8)', 0.5),
  ],
  toggles: { david_flight: 'Flight from Saul', david_battles: 'Key battles', david_empire: 'Empire extent' },
  note: {
    text: "The empire's boundary is an approximate study overlay drawn from 2 Sam. 8. The site of Ziklag is debated.",
    bold: ['approximate study overlay'],
  },
  view: viewOf([...DD.all, empirePoly]),
};
