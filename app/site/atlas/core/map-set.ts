import { centroid, legTo, wayThrough } from './geometry';
import type {
  AtlasPlace,
  AtlasRegion,
  Bounds,
  Described,
  HistoricRoute,
  MapSetEntry,
  Point,
} from './records';

/** A map set as plain data: `drawSet` puts it on the map, and the tests can look it over without one. */
export interface MapSet extends MapSetEntry {
  /** The heading of its panel, where that is not its label. */
  title?: string;
  /** What can be searched for, in the order of the index. */
  places: Indexed[];
  /** By their keys in the table of current layers, in the order in which they are drawn. A list becomes a group. */
  layers: Record<string, Shape | Shape[]>;
  legendHeading: 'Legend' | 'Legend & Toggles';
  legend: LegendRow[];
  /** The text of each check box, by the key of its layer. */
  toggles?: Record<string, string>;
  note?: PanelNote;
  /** The points that the map is fitted to, with this many pixels around them. */
  view: { around: Point[]; margin: number };
}

export type Indexed = AtlasPlace | AtlasRegion | HistoricRoute;

export interface LegendRow {
  /** The layer that it explains, by its key; none for all of them. */
  layer?: string;
  mark: 'dot' | 'swatch';
  colour: string;
  text: string;
  opacity?: number;
  ref?: string;
}

export interface PanelNote {
  lead?: 'Dates:';
  text: string;
  /** Phrases of the text. */
  bold?: string[];
}

export type Shape = Mark | Line | Area | AreaName;

/** A place's mark: a dot, or with a number a badge. */
export interface Mark {
  kind: 'mark';
  place: AtlasPlace;
  colour: string;
  number?: number;
  /** What the map writes beside it, where that isn't the place's name. */
  label?: string;
  /** It lies in a town, of which a map from afar has the name alone. */
  isInTown?: true;
}

export interface Stroke {
  color: string;
  weight: number;
  opacity?: number;
  dashArray?: string;
}

export interface Line {
  kind: 'line';
  points: Point[];
  style: Stroke;
  about?: Described;
}

export interface Area {
  kind: 'polygon' | 'rectangle';
  points: Point[];
  style: Stroke & { fillOpacity: number };
  about?: Described;
}

/** Lettering in the middle of an area's bounding box. */
export interface AreaName {
  kind: 'name';
  region: AtlasRegion;
  width: number;
}

export function dots(places: AtlasPlace[], colour: string): Mark[] {
  return places.map((place) => ({ kind: 'mark', place, colour }));
}

export function stops(places: AtlasPlace[], colour: string): Mark[] {
  return places.map((place, index) => ({ kind: 'mark', place, colour, number: place.n ?? index + 1 }));
}

export function line(points: Point[], style: Stroke, about?: Described): Line {
  return { kind: 'line', points, style, about };
}

export function route(through: AtlasPlace[], style: Stroke): Line {
  return line(wayThrough(through), style);
}

/** A route leg by leg: dashed where tradition alone speaks for one of its ends. */
export function legs(through: AtlasPlace[], color: string): Line[] {
  return through.flatMap((stop, index) => {
    const before = through[index - 1];
    if (!before) return [];
    const dashArray = before.tradition || stop.tradition ? '7 7' : undefined;
    return line(legTo(stop, before.c), { color, weight: 3.5, dashArray });
  });
}

export function area(region: AtlasRegion, style: Area['style']): Area {
  const note = [region.note, region.extra].filter(Boolean).join('\n');
  return { kind: 'polygon', points: region.poly, style, about: { ...region, note } };
}

export function rectangle(bounds: Bounds, style: Area['style']): Area {
  return { kind: 'rectangle', points: bounds, style };
}

/** The regions as areas, each in the next of the colours. */
export function areas(regions: AtlasRegion[], colours: string[], fillOpacity: number): Area[] {
  const colourOf = (index: number) => colours[index % colours.length] ?? '';
  return regions.map((region, index) => area(region, { color: colourOf(index), weight: 1.5, fillOpacity }));
}

/** The areas of these regions, and over them their names in boxes of this width. */
export function namedAreas(
  regions: AtlasRegion[],
  colours: string[],
  fillOpacity: number,
  width: number,
): Shape[] {
  const names = regions.map((region): AreaName => ({ kind: 'name', region, width }));
  return [...areas(regions, colours, fillOpacity), ...names];
}

export function dotRow(layer: string, colour: string, text: string): LegendRow {
  return { layer, mark: 'dot', colour, text };
}

export function swatchRow(layer: string, colour: string, text: string, opacity?: number): LegendRow {
  return { layer, mark: 'swatch', colour, text, opacity };
}

/** Where a record stands: an area or a road at the mean of its points. */
export function pointOf(record: Indexed): Point {
  if ('c' in record) return record.c;
  return centroid('poly' in record ? record.poly : record.data) ?? [Number.NaN, Number.NaN];
}

export function viewOf(records: Indexed[], margin = 40): MapSet['view'] {
  return { around: records.map(pointOf), margin };
}

export function viewBetween(southWest: Point, northEast: Point, margin = 40): MapSet['view'] {
  return { around: [southWest, northEast], margin };
}
