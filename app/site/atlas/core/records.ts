import { type Point, points } from '../../lib/map/ground';

export { type Point, points };

/** The south-west and the north-east corner. */
export type Bounds = [Point, Point];

/** What a popup tells. All of it is plain text. */
export interface Described {
  /** Also the identity by which links, saved places and notes find it. */
  name: string;
  /** "Gen. 11:28,31; 15:7", or a remark in parentheses where Scripture doesn't name the place. */
  ref: string;
  note: string;
  apostolic?: string;
}

export interface AtlasPlace extends Described {
  c: Point;
  /** The way here from the stop before, where a straight line would cross the wrong shore. See `legTo`. */
  via?: Point[];
  /** The stop rests on church tradition, not on Scripture. */
  tradition?: true;
  /** The number on its badge, where the list gives it. */
  n?: number;
  /** The key of its city card, whatever its name. */
  img?: string;
}

export interface AtlasRegion extends Described {
  poly: Point[];
  /** A further line under the note. */
  extra?: string;
}

export interface HistoricRoute extends Described {
  color: string;
  data: Point[];
}

export interface LetterLink {
  label: string;
  ref: string;
  from: Point;
  to: Point;
}

/** A route that can be toured. */
export interface RouteDef {
  key: string;
  label: string;
  color: string;
  ref: string;
  data: AtlasPlace[];
  /** Nobody is told to have travelled so: the order of the stops is only that of the tour. */
  isNoJourney?: true;
}

export interface PlaceIndexEntry {
  name: string;
  c: Point;
  ref: string;
  /** The map set that draws it. */
  tool: string;
  /** The name in lower case. */
  k: string;
}

/** What is handed to the index of places. A record without `c` stands in the middle of its outline. */
export interface PlaceToIndex {
  name: string;
  c?: Point | { lat: number; lng: number };
  poly?: Point[];
  ref?: string;
  tool?: string;
}

/** Names and addresses call a map set a tool. */
export interface MapSetEntry {
  id: string;
  label: string;
  desc: string;
}

export interface MapSetSpec extends Partial<MapSetEntry> {
  id: string;
  /** Draws the set, fills its panel and sets the view, all before it returns. */
  load(): void;
}

export interface CityMediaEntry {
  poster: string;
  display: string;
  blurb: string;
  /** Which of the five ways the picture drifts in. */
  _kb?: number;
}

/** One piece of a compound reference. A number that it doesn't give is 0. */
export interface RefToken {
  book: string;
  chapter: number;
  verseStart: number;
  verseEnd: number;
  raw: string;
}

/** The score is 3 when verses meet, 2 for the same chapter, 1 for the same book. */
export type ScoredPlace = PlaceIndexEntry & { _score: number };

export function jStop(name: string, c: Point, ref: string, note: string, apostolic = ''): AtlasPlace {
  return { name, c, ref, note, apostolic };
}

/** The stop, reached by way of these points. */
export function via(way: string, stop: AtlasPlace): AtlasPlace {
  return { ...stop, via: points(way) };
}
