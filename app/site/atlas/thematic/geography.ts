/*
 * Lays four studies of the land over one map: natural regions, heights, rainfall zones and old
 * roads. Each is a local list that goes two ways, into the joined dataset for the place list and
 * the view, and directly into its own layer. Colours for the regions and zones are kept in
 * separate arrays in the same order as the lists, while each road carries its own. The legend is
 * partly generated from the lists, so new zones and roads gain their rows there.
 */
import { rounded } from '../core/geometry';
import { areas, dotRow, dots, line, type MapSet, namedAreas, swatchRow, viewOf } from '../core/map-set';
import { BLUE, C, GREEN } from '../core/palette';
import { type AtlasRegion, type HistoricRoute, jStop, points } from '../core/records';
import { at } from '../core/sites';
import { withAll } from './common';

/**
 * Outlines are written as latitude and longitude pairs, and the first point is not repeated at the
 * end. Neighbours repeat the corners of their common border: 31.62 34.76 stands in both the
 * Coastal Plain and the Shephelah. Move such a corner in both, or a gap or overlap opens. The
 * order of the entries is also the order of their colours.
 */
const regions: AtlasRegion[] = [
  {
    name: 'Coastal Plain',
    poly: points(`32.55 34.91, 32.50 35.06, 32.20 35.02, 31.92 34.92, 31.62 34.76, 31.35 34.70,
      31.33 34.45, 31.50 34.43, 31.80 34.64, 32.10 34.78`),
    ref: 'Josh. 13–19',
    note: 'Dunes, marsh and good grain land: Sharon in the north, Philistia in the south. It has hardly a natural harbour.',
  },
  {
    name: 'Shephelah (lowland)',
    poly: points(`31.92 34.92, 31.90 35.04, 31.65 35.02, 31.35 34.93, 31.35 34.70, 31.62 34.76,
      31.78 34.85`),
    ref: 'Josh. 15:33–44; 1 Kgs. 10:27',
    note: 'Low hills of olives and sycomores, whose valleys were the battleground of Israel and the Philistines.',
  },
  {
    name: 'Judean Hill Country',
    poly: points(`32.05 35.06, 32.05 35.42, 31.72 35.40, 31.30 35.32, 31.35 34.93, 31.65 35.02,
      31.90 35.04`),
    ref: 'Josh. 15:48–60; Luke 1:39',
    note: 'A limestone ridge up to 1,000 m high, terraced for vines on the west and bare on the east.',
  },
  {
    name: 'Negev',
    poly: points('31.32 34.24, 31.35 34.93, 31.30 35.32, 30.85 35.20, 30.50 34.90, 30.65 34.40'),
    ref: 'Gen. 12:9; 20:1; Ps. 126:4',
    note: '“The south”: a dry land of wells and flocks, whose streams run only after rain.',
  },
  {
    name: 'Jordan Rift Valley',
    poly: points(`32.93 35.53, 32.93 35.67, 32.40 35.63, 31.85 35.65, 31.30 35.58, 30.80 35.45,
      30.85 35.20, 31.30 35.32, 31.72 35.40, 32.05 35.42, 32.45 35.50`),
    ref: 'Gen. 13:10; Deut. 3:17',
    note: 'The lowest valley on earth, nearly all of it below the level of the sea.',
  },
  {
    name: 'Huleh Basin',
    poly: points('33.27 35.56, 33.27 35.68, 33.00 35.67, 33.00 35.56'),
    ref: 'Judg. 18:7–10; Ps. 42:6–7',
    note: 'A marshy plain with a shallow lake, where the springs of the Jordan meet.',
  },
  {
    name: 'Golan / Bashan',
    poly: points('33.27 35.70, 33.15 36.25, 32.70 36.35, 32.70 35.67, 33.00 35.68'),
    ref: 'Deut. 3:1–10; Ps. 22:12; Amos 4:1',
    note: 'A high plain of black volcanic soil, famous for its cattle and its oaks.',
  },
  {
    name: 'Transjordan Plateau (Gilead, Moab, Edom)',
    poly: points(`32.70 35.67, 32.68 36.15, 31.60 36.15, 30.30 35.80, 30.30 35.40, 31.30 35.58,
      31.85 35.65, 32.40 35.63`),
    ref: 'Num. 21:13; 32:1; Deut. 2:8–9',
    note: 'Tableland cut by the gorges of the Yarmuk, Jabbok, Arnon and Zered, and fading eastward into desert.',
  },
  {
    name: 'Jezreel Valley',
    poly: points('32.72 35.10, 32.68 35.36, 32.50 35.48, 32.47 35.28'),
    ref: 'Judg. 6–7; 1 Sam. 29:1; 1 Kgs. 18:46',
    note: 'The one wide gap in the hills between the sea and the Jordan: a granary, and a highway for armies.',
  },
];

/**
 * Runs from the wettest zone to the driest, in step with `RAIN_COLOURS`. The name is also the text
 * of the legend row, so the range in millimetres belongs in it.
 */
const rainfall: AtlasRegion[] = [
  {
    name: 'Mediterranean zone (>600 mm)',
    poly: points(`33.40 35.27, 33.45 35.95, 32.93 35.53, 32.45 35.40, 31.60 35.20, 31.65 35.02,
      32.25 34.83, 32.83 34.98`),
    ref: 'Deut. 11:11–14',
    note: 'Winter rain from the sea waters the north and the western hills, enough for forest, vine and olive.',
  },
  {
    name: 'Semi-arid zone (250–600 mm)',
    poly: points('32.25 34.83, 31.65 35.02, 31.60 35.20, 31.30 35.10, 31.35 34.70, 31.47 34.39'),
    ref: 'Gen. 26:12; 1 Kgs. 17:1,7',
    note: 'Land for barley and flocks, where one dry winter means famine.',
  },
  {
    name: 'Desert zone (<250 mm)',
    poly: points('31.47 34.39, 31.30 35.10, 32.05 35.42, 31.85 35.65, 30.50 35.38, 30.65 34.40'),
    ref: 'Deut. 8:15; Ps. 63:1',
    note: 'The south, and the rain shadow east of the ridge. Life keeps to springs and cisterns.',
  },
];

/**
 * The height exists only as text within the title; there is no numeric field to sort or reckon
 * with. Depths below the sea use a true minus sign, not a hyphen, so the text would not parse as a
 * number.
 */
const elevations = [
  jStop(
    'Mount Hermon (2,814 m)',
    [33.42, 35.86],
    'Deut. 3:8–9; Ps. 133:3',
    'The highest peak of the land. Its snow feeds the springs of the Jordan.',
  ),
  jStop(
    'Sea of Galilee (−209 m)',
    [32.82, 35.59],
    'Num. 34:11; Luke 8:23',
    'The lowest freshwater lake on earth, on which winds fall suddenly from the heights.',
  ),
  jStop(
    'Dead Sea (−430 m)',
    [31.5, 35.48],
    'Gen. 14:3; Ezek. 47:8–10',
    'The Salt Sea has no outlet, and its shore is the lowest dry land on earth.',
  ),
  jStop(
    'Jerusalem (~750 m)',
    at.jerusalem,
    'Ps. 125:2; Luke 10:30',
    'From every side one goes up to it. The road to Jericho drops 1,000 m in some fifteen miles.',
  ),
];

/**
 * The colour is used for both the line and its legend row, so one edit changes both. The points
 * run along the road in order, in either direction: Via Maris climbs from the south, the Ridge
 * Route descends from the north. The first two roads end on the same point, 33.51 36.29, and so
 * meet at Damascus.
 */
const routes: HistoricRoute[] = [
  {
    name: 'Via Maris',
    ref: 'Exod. 13:17; Isa. 9:1',
    color: '#c0392b',
    note: '“The way of the sea”, from Egypt by Gaza and Megiddo to Hazor and Damascus.',
    data: points(
      '31.10 33.85, 31.45 34.48, 32.10 34.93, 32.48 35.02, 32.62 35.25, 32.84 35.49, 33.03 35.57, 33.51 36.29',
    ),
  },
  {
    name: "King's Highway",
    ref: 'Num. 20:17; 21:22',
    color: GREEN,
    note: 'The caravan road along the eastern plateau, from Elath to Damascus. Edom and Sihon closed it to Israel.',
    data: points(
      '29.56 35.02, 30.33 35.50, 30.75 35.63, 31.18 35.72, 31.72 35.80, 31.95 35.93, 32.60 36.08, 33.51 36.29',
    ),
  },
  {
    name: 'Way of the Patriarchs',
    ref: 'Gen. 12:6–9; 13:1–3',
    color: C.burgundy,
    note: 'The road of Abraham and Jacob, from Shechem by Bethel and Hebron to Beersheba.',
    data: points('32.21 35.28, 32.05 35.27, 31.93 35.22, 31.78 35.22, 31.70 35.20, 31.53 35.09, 31.24 34.84'),
  },
  {
    name: 'Ridge Route',
    ref: 'Judg. 21:19; Luke 2:4',
    color: BLUE,
    note: "The pilgrims' way along the watershed, from Galilee through Samaria to Jerusalem and Bethlehem.",
    data: points('32.70 35.30, 32.46 35.30, 32.30 35.20, 32.21 35.31, 32.05 35.30, 31.80 35.25, 31.70 35.20'),
  },
];

/**
 * The joined list mixes records of different shape: outlines, single points and lines. Code that
 * walks `all` cannot count on one position for each entry.
 */
export const DG = withAll({ regions, elevations, rainfall, routes });

/**
 * Nine colours for nine regions, in the same order. The first, for the Coastal Plain, is typed
 * again in the legend, where it stands for the whole layer.
 */
const REGION_COLOURS = '#2980b9 #27ae60 #8d6e63 #e67e22 #16a085 #2c3e50 #9b59b6 #7f8c8d #c0392b'.split(' ');
/**
 * Matched by index: the zone above 600 mm takes the first, the desert the third. A new zone needs
 * a colour at the same place.
 */
const RAIN_COLOURS = ['#1e88e5', '#66bb6a', '#f9a825'];
/**
 * Shared by the elevation dots and their legend row, which keeps the two alike.
 */
const SLATE = '#34495e';

/**
 * Several legend rows may point to one layer: three zones and four roads, with one row each for
 * regions and heights, make nine rows over four layers and four toggles. The fallback after
 * `RAIN_COLOURS[index]` answers for an index past the end of the array; with three zones and three
 * colours it is not reached. Each road is handed over whole as the third argument of `line`, where
 * the epistles map passes an object with name, reference and note.
 */
export const geography: MapSet = {
  id: 'geography',
  label: 'Physical Geography & Climate',
  desc: 'The physical regions, elevations, rainfall zones, and historic routes of the Holy Land — an approximate study overlay.',
  places: DG.all,
  layers: {
    geo_regions: namedAreas(regions, REGION_COLOURS, 0.22, 110),
    geo_elevation: dots(elevations, SLATE),
    geo_rainfall: areas(rainfall, RAIN_COLOURS, 0.2),
    geo_routes: routes.map((road) =>
      line(rounded(road.data), { color: road.color, weight: 3, dashArray: '10 6' }, road),
    ),
  },
  legendHeading: 'Legend & Toggles',
  legend: [
    swatchRow('geo_regions', '#2980b9', 'Physiographic regions', 0.5),
    dotRow('geo_elevation', SLATE, 'Elevation callouts'),
    // The map writes no names on these.
    ...rainfall.map(({ name }, index) => swatchRow('geo_rainfall', RAIN_COLOURS[index] ?? '', name, 0.5)),
    ...routes.map(({ name, color }) => swatchRow('geo_routes', color, name, 0.7)),
  ],
  toggles: {
    geo_regions: 'Regions',
    geo_elevation: 'Elevations',
    geo_rainfall: 'Rainfall zones',
    geo_routes: 'Historic routes',
  },
  note: {
    text: 'All boundaries of regions, rainfall and routes are approximate study overlays, not surveyed borders. Elevations are given in metres relative to sea level.',
    bold: ['approximate study overlays'],
  },
  view: viewOf(DG.all),
};
