/** Lettering on the ground. It names what stays through the ages, and keeps out of the way of the atlas's places. */
export interface GroundName {
  /**
   * Centred on the point below. One wider than 160 pixels could be cut at a tile's edge, as a tile
   * skips names centred over 80 pixels outside it.
   */
  text: string;
  /**
   * Picks the font, letter spacing and ink; land names also get a rim in the land's colour.
   */
  kind: 'water' | 'land';
  lat: number;
  lng: number;
  /** The first and the last zoom at which it is written. */
  from: number;
  /**
   * Inclusive. The zoom is rounded before it is compared, so 8.4 still counts as 8.
   */
  to: number;
  /** Degrees clockwise. */
  turn: number;
}

type Row = [text: string, lat: number, lng: number, from: number, to: number, turn?: number];

/**
 * Several rows let a name move with the zoom: 'The Great Sea' stands at 21.5 east at zoom 5, and
 * at 30.8 at zoom 6. Where ranges overlap, both are written, as 'Jordan' is twice at zoom 11.
 */
const WATERS: Row[] = [
  ['The Great Sea', 33.7, 21.5, 4, 5],
  ['The Great Sea', 32.7, 30.8, 6, 6],
  ['The Great Sea', 33.6, 34.5, 7, 7],
  ['The Great Sea', 31.85, 33.4, 8, 8],
  ['The Great Sea', 32.4, 34.1, 9, 11],
  ['Black Sea', 43.1, 34.3, 4, 8],
  ['Caspian Sea', 41.0, 51.0, 5, 8, 70],
  ['Adriatic Sea', 42.6, 16.0, 6, 8, 38],
  ['Aegean Sea', 38.85, 25.4, 7, 7, 70],
  ['Aegean Sea', 37.97, 26.05, 8, 10],
  ['Red Sea', 22.0, 37.9, 4, 5, 60],
  ['Red Sea', 24.9, 36.2, 6, 8, 58],
  ['Gulf of Suez', 28.62, 33.04, 8, 10, 52],
  ['Gulf of Aqaba', 28.72, 34.72, 8, 10, -72],
  ['Persian Gulf', 27.9, 50.6, 6, 8, 48],
  ['Arabian Sea', 16.0, 61.0, 4, 7],
  ['Salt Sea', 31.55, 35.475, 9, 12, -86],
  ['Sea of Galilee', 32.84, 35.59, 11, 13],
  ['Jordan', 32.12, 35.62, 9, 9, -88],
  ['Jordan', 32.93, 35.632, 11, 12, -90],
  ['Jordan', 32.12, 35.56, 10, 12, -85],
  ['Yarmuk', 32.765, 35.8, 10, 12, -12],
  ['Jabbok', 32.215, 35.76, 10, 12],
  ['Arnon', 31.475, 35.72, 10, 12, 6],
  ['Nile', 27.3, 30.55, 6, 7, 55],
  ['Nile', 29.4, 31.12, 8, 9, -80],
  ['Euphrates', 34.85, 40.2, 6, 8, 48],
  ['Tigris', 34.75, 44.05, 6, 8, 62],
  ['Hermus', 38.66, 28.45, 8, 10, -8],
  ['Maeander', 37.78, 28.15, 8, 10, -10],
];

/**
 * The capitals are part of the text; nothing changes the case later.
 */
const LANDS: Row[] = [
  ['ITALY', 43.3, 11.6, 5, 7, 45],
  ['SICILY', 37.5, 14.0, 6, 8],
  ['MACEDONIA', 41.75, 22.0, 7, 8],
  ['THRACE', 41.75, 26.3, 6, 8],
  ['ASIA MINOR', 39.5, 35.4, 6, 7],
  ['MYSIA', 39.55, 27.95, 8, 9],
  ['LYDIA', 38.8, 28.5, 8, 9],
  ['PHRYGIA', 38.45, 29.9, 8, 9],
  ['CARIA', 37.33, 28.1, 8, 9],
  ['CYPRUS', 35.1, 33.25, 7, 9],
  ['LIBYA', 30.6, 23.0, 5, 8],
  ['EGYPT', 28.6, 29.7, 4, 7],
  ['EGYPT', 30.3, 31.65, 8, 9],
  ['SINAI', 29.65, 33.65, 7, 9],
  ['MIDIAN', 28.7, 35.85, 7, 9],
  ['EDOM', 30.6, 35.6, 8, 10],
  ['MOAB', 31.07, 35.8, 8, 10],
  ['AMMON', 32.1, 36.33, 8, 10],
  ['GALILEE', 32.87, 35.41, 11, 12],
  ['SYRIA', 35.45, 37.75, 7, 8],
  ['ARABIA', 27.5, 41.0, 4, 7],
  ['ASSYRIA', 35.75, 42.1, 7, 8],
  ['BABYLONIA', 31.75, 44.0, 7, 8],
  ['ELAM', 31.55, 48.5, 7, 8],
  ['MEDIA', 35.6, 48.3, 7, 8],
  ['PERSIA', 32.2, 53.6, 4, 8],
];

/**
 * Takes the kind first, so that the result can go straight to `map`. A row without a turn lies
 * level.
 */
const named =
  (kind: GroundName['kind']) =>
  ([text, lat, lng, from, to, turn = 0]: Row): GroundName => ({ text, kind, lat, lng, from, to, turn });

/**
 * Names are painted in this order, so a land name and its rim cover a water name they meet.
 */
export const GROUND_NAMES = [...WATERS.map(named('water')), ...LANDS.map(named('land'))];
