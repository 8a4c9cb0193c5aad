/*
 * Builds the map set of the tribal allotments as one layer made of three kinds of drawing: a
 * coloured area for each region, a dot for Levi and lines for the Jordan. Regions and Levi are
 * also the set's places, while the river is only drawn and described. Regions and colours are two
 * separate lists of equal length, so they have to be kept in step. The view is given by fixed
 * corners and does not follow the polygons.
 */
import { JORDAN } from '../../lib/map/jordan';
import { dotRow, dots, line, type MapSet, namedAreas, swatchRow, viewBetween } from '../core/map-set';
import { C, WATER } from '../core/palette';
import { type AtlasRegion, jStop, points } from '../core/records';

/**
 * Corners are written as latitude then longitude, and neighbours repeat the corners they share:
 * 32.88 35.27 stands in Asher, Naphtali and Zebulun alike. Moving such a corner in one polygon
 * alone opens a gap or an overlap with the others. There are thirteen regions for twelve tribes
 * with land, because Manasseh has one on each side of the Jordan.
 */
export const TRIBES: AtlasRegion[] = [
  {
    name: 'Asher',
    poly: points('33.42 35.28, 33.34 35.42, 32.88 35.27, 32.67 35.12, 32.72 34.95'),
    ref: 'Josh. 19:24–31; Gen. 49:20',
    note: 'From Carmel north towards Sidon. “Out of Asher his bread shall be fat.”',
  },
  {
    name: 'Naphtali',
    poly: points('33.34 35.42, 33.25 35.61, 32.70 35.55, 32.88 35.27'),
    ref: 'Josh. 19:32–39; Isa. 9:1–2',
    note: 'Upper Galilee and the west shore of the lake, where Isaiah promised a great light.',
  },
  {
    name: 'Zebulun',
    poly: points('32.88 35.27, 32.78 35.43, 32.62 35.30, 32.67 35.12'),
    ref: 'Josh. 19:10–16; Gen. 49:13',
    note: 'A small portion between Asher and Issachar, north of the Kishon.',
  },
  {
    name: 'Issachar',
    poly: points('32.78 35.43, 32.70 35.55, 32.40 35.55, 32.62 35.30'),
    ref: 'Josh. 19:17–23; Gen. 49:14–15',
    note: 'Sixteen cities from Jezreel and Tabor to the Jordan.',
  },
  {
    name: 'Manasseh (W)',
    poly: points('32.72 34.95, 32.62 35.30, 32.40 35.55, 32.17 35.55, 32.17 34.81'),
    ref: 'Josh. 17:1–13',
    note: 'From the Jordan to the sea, though the cities of the valley long stayed Canaanite.',
  },
  {
    name: 'Ephraim',
    poly: points('32.17 34.96, 32.17 35.55, 31.93 35.53, 31.93 35.02'),
    ref: 'Josh. 16:5–10; 18:1',
    note: 'The central hills, with Shiloh, where the tabernacle was set up.',
  },
  {
    name: 'Benjamin',
    poly: points('31.93 35.02, 31.93 35.53, 31.77 35.53, 31.77 35.06'),
    ref: 'Josh. 18:11–28',
    note: 'A narrow strip between Ephraim and Judah, with Jericho, Gibeon and Jerusalem.',
    apostolic: "Jerusalem lay in Benjamin's lot: there the Holy Ghost was first poured out (Acts 2:1–4).",
  },
  {
    name: 'Dan',
    poly: points('32.17 34.81, 32.17 34.96, 31.77 35.06, 31.86 34.68'),
    ref: 'Josh. 19:40–48; Judg. 18:27–29',
    note: 'The lowland behind Joppa, which the Amorites would not let the tribe possess.',
    extra: 'Dan later moved north, took Laish and named it Dan (33.25, 35.55).',
  },
  {
    name: 'Judah',
    poly: points(`31.86 34.68, 31.77 35.06, 31.77 35.49, 31.50 35.39, 31.15 35.36, 31.33 34.90,
      31.46 34.39`),
    ref: 'Josh. 15:1–63; Gen. 49:8–10',
    note: 'From the Salt Sea to the Great Sea, with Hebron and Bethlehem.',
    apostolic: '“Our Lord sprang out of Juda” (Heb. 7:14): the root and the offspring of David.',
  },
  {
    name: 'Simeon',
    poly: points('31.46 34.39, 31.33 34.90, 31.15 35.36, 31.00 34.65'),
    ref: 'Josh. 19:1–9; Gen. 49:7',
    note: "Towns around Beersheba, taken out of Judah's portion because it was too large.",
  },
  {
    name: 'Reuben',
    poly: points('31.86 35.58, 31.86 36.00, 31.42 35.98, 31.46 35.57'),
    ref: 'Josh. 13:15–23; Num. 32:1–5',
    note: 'From the Arnon north to Heshbon: good land for cattle, won from Sihon.',
  },
  {
    name: 'Gad',
    poly: points('32.70 35.58, 32.30 36.02, 31.86 36.00, 31.86 35.56'),
    ref: 'Josh. 13:24–28',
    note: 'Most of Gilead, and the Jordan valley as far as the sea of Chinnereth.',
  },
  {
    name: 'Manasseh (E)',
    poly: points('33.22 35.68, 33.05 36.25, 32.30 36.02, 32.66 35.63'),
    ref: 'Josh. 13:29–31',
    note: 'Half of Gilead and all Bashan, the kingdom of Og, given to the sons of Machir.',
  },
];

/**
 * A single point instead of a polygon, since this tribe held cities and no territory. The point
 * falls inside Ephraim's area, so it marks no city of its own but only gives the note a place on
 * the map.
 */
export const LEVI_NOTE = jStop(
  'Levi',
  [32.05, 35.25],
  'Josh. 21:1–42; 13:14',
  'Levi had no territory, but forty-eight cities among the other tribes. The LORD was its inheritance.',
  'In Christ all believers are “a royal priesthood” (1 Pet. 2:9), scattered among the nations.',
);

/**
 * One description shared by every course of the river, so that whichever line is picked tells the
 * same.
 */
const ABOUT_THE_JORDAN = {
  name: 'Jordan River',
  ref: 'Gen. 13:10; Josh. 3',
  note: 'Its waters stood in a heap while Israel crossed. Two and a half tribes settled east of it.',
  apostolic: 'Here John baptized, and pointed to the one who baptizes with the Holy Ghost (Matt. 3:6, 11).',
};

/**
 * Thirteen colours, as many as there are regions, so a region added above needs a colour added
 * here. The first colour comes back as the eighth; going by position, that is Asher and Dan, which
 * have no common border.
 */
const COLOURS =
  '#c0392b #e67e22 #27ae60 #2980b9 #8e44ad #16a085 #d35400 #c0392b #7f8c8d #2c3e50 #1abc9c #9b59b6 #34495e'.split(
    ' ',
  );

/**
 * Levi is appended to the places because it is not one of the regions, and is drawn by dots for
 * the same reason. The legend shows one sample colour for all the areas, as their colours only
 * tell neighbours apart and carry no meaning. No toggles are given, since everything lies in the
 * one layer.
 */
export const tribes: MapSet = {
  id: 'tribes',
  label: 'Tribal Allotments',
  desc: 'The 12 tribal territories in the promised land (Joshua 13–19).',
  places: [...TRIBES, LEVI_NOTE],
  layers: {
    tribes: [
      ...namedAreas(TRIBES, COLOURS, 0.28, 60),
      ...dots([LEVI_NOTE], C.gold),
      ...JORDAN.map((course) => line(course, { color: WATER, weight: 3, opacity: 0.6 }, ABOUT_THE_JORDAN)),
    ],
  },
  legendHeading: 'Legend',
  legend: [
    swatchRow('tribes', '#c0392b', 'Tribal territory (approx.)', 0.5),
    dotRow('tribes', C.gold, 'Levi — cities, no land'),
  ],
  note: {
    text: 'The boundaries are approximate study overlays based on Joshua 13–19, not precise borders. Joseph is split into Ephraim and Manasseh, west and east.',
    bold: ['approximate study overlays'],
  },
  view: viewBetween([31.0, 34.6], [33.4, 36.1]),
};
