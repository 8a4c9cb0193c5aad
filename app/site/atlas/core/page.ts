/** What the scripts of the atlas page publish, and reach each other by. */
import type { DivIcon, Layer, LayerGroup, Map as LeafletMap } from 'leaflet';
import type { Resource } from '../../lib/links/resource';
import type { MapLibrary } from '../../shared/map-library';
import type { C } from './palette';
import type {
  AtlasPlace,
  CityMediaEntry,
  MapSetEntry,
  MapSetSpec,
  PlaceIndexEntry,
  PlaceToIndex,
  Point,
  RefToken,
  RouteDef,
  ScoredPlace,
} from './records';

/** The way to the map for everything but the engine. It is there before any deferred script, the map is not. */
export interface AtlasCore {
  version: 1;
  L: MapLibrary;
  esc(text: unknown): string;
  C: typeof C;
  TOOLS: MapSetEntry[];
  MAPS: Record<string, () => void>;
  getToolId(): string;
  setToolHash(id: string): void;
  /** The markup of a reference's links. A view has `refLinksView`. */
  refLinks(ref: string): string;
  refUrl(ref: string): string;
  /** A popup's markup. Every argument stays text, so don't escape it first. Further lines of the note are italic. */
  popupHtml(title: string, ref?: string, note?: string, apostolic?: string): string;
  cityPopupHtml(
    media: CityMediaEntry,
    title: string,
    ref?: string,
    note?: string,
    apostolic?: string,
  ): string;
  popupActionsBar(
    title: string,
    ref?: string,
    strong?: string,
    builderLabel?: string,
    builderText?: string,
  ): string;
  stopIcon(n: number, color: string): DivIcon;
  placeIcon(color: string): DivIcon;
  toggleLayer(key: string, on: boolean): void;
  clearMap(): void;
  /** What leaves the map with its set. Each switch makes a new table: ask again, never keep it. */
  getCurrentLayers(): Record<string, Layer>;
  getMap(): LeafletMap | null;
  isReady(): boolean;
  /** Calls back once the first set is on the map: at once when it is. */
  onReady(callback: () => void): void;
  registerTool(spec: MapSetSpec): MapSetSpec | null;
  registerPlace(entry: PlaceToIndex): void;
  registerRoutes(id: string, routes: RouteDef[]): void;
  getRoutes(id: string): RouteDef[] | null;
  applyDeepLinks(): void;
  /** The places of every set. Not to be changed. */
  getPlaceIndex(): PlaceIndexEntry[];
  searchPlaces(query: string, tool?: string): PlaceIndexEntry[];
  /** For a field with this selector. `arrived` is called when what was searched last can be found. */
  createPlaceSearch(field: string, arrived: () => void): PlaceSearch;
  /** Loads the entry's set if need be, goes there, and opens its popup. */
  jumpToPlace(entry: PlaceToJumpTo | null | undefined): void;
  focusPlace(name: string): void;
  /** The layers of the loaded set by their place's name. Each switch makes a new table. */
  getPlaceLayers(): Record<string, Layer>;
}

/** Gives the places that a text asks for, in whatever way. Undefined while it isn't known yet what answers it. */
export type PlaceSearch = (text: string) => PlaceIndexEntry[] | undefined;

export type PlaceToJumpTo = Pick<PlaceIndexEntry, 'name' | 'c'> & { tool?: string; ref?: string };

export interface ToolRowOptions {
  key?: string;
  icon?: string;
  label?: string;
  desc?: string;
}

/** The Tools sheet. A row presses its tool's hidden button, so a tool only listens to that. */
export interface AtlasTools {
  version: 1;
  mountContainer(): HTMLElement;
  /** Gives a tool its button, and a row if it has a key that the sheet lacks. */
  mount(id: string, options?: ToolRowOptions | null, onClick?: (event: MouseEvent) => void): HTMLElement;
  open(): void;
  close(returnFocus?: boolean): void;
  setActive(key: string, on: boolean): void;
}

/** Pure helpers. Distances are in kilometres, areas in square kilometres. */
export interface AtlasGeo {
  version: 1;
  TOOL_ALIASES: Record<string, string>;
  canonicalToolId(id: unknown): string;
  parseRefTokens(ref: unknown): RefToken[];
  /** In the order of the index. */
  placesForPassage(passage: string, index: PlaceIndexEntry[]): ScoredPlace[];
  haversine(a?: Point | null, b?: Point | null): number;
  pathLength(line: Point[]): number;
  polygonArea(ring: Point[]): number;
  centroid(points: Point[]): Point | null;
}

/** What the thematic sets bring along. */
export interface AtlasExtra {
  data: Record<string, object>;
  routes: Record<string, RouteDef[]>;
  /** Where each event of the timeline stands on the map, by its id. */
  eventPlaces: Record<string, Point>;
  /** The events whose point only stands for a region, or for a site that is debated. */
  eventPlacesInferred: Record<string, true>;
}

/** The engine's functions on the page. Others wrap them, so everybody calls them there, the engine too. */
export interface AtlasFunctions {
  initAtlasMap(): void;
  loadTool(id: string): void;
  navBack(): void;
  toggleLayer(key: string, on: boolean): void;
  clearMap(): void;
  setToolHash(id: string): void;
  buildToolList(): void;
  drawRoute(group: LayerGroup, stops: AtlasPlace[], colour: string): void;
  atlasBuildPlaceIndex(): PlaceIndexEntry[];
  atlasSearchPlaces(query: string, currentTool?: string): PlaceIndexEntry[];
  atlasJumpToPlace(entry: PlaceToJumpTo | null | undefined): void;
  atlasFocusPlaceByName(name: string): void;
  atlasFindLayerByName(name: string): Layer | null;
  /** What a popup's "⋯" stands for. */
  atlasResourceFromEl(button: HTMLElement): Resource;
}

/** The datasets of the built-in sets that are journeys. Each stands on the page under its name. */
export type JourneyName =
  | 'J1'
  | 'J2'
  | 'J3'
  | 'ROME'
  | `JESUS_${'EARLY' | 'GALILEE' | 'FEASTS' | 'FINAL' | 'PASSION'}`
  | `AP_${'PHILIP' | 'PETER' | 'JOHN' | 'THOMAS'}`
  | 'EXODUS'
  | 'ABRAHAM'
  | 'GOSPEL_SPREAD';

declare global {
  interface Window extends Partial<AtlasFunctions>, Partial<Record<JourneyName, AtlasPlace[]>> {
    AtlasCore?: AtlasCore;
    AtlasTools?: AtlasTools;
    AtlasGeo?: AtlasGeo;
    ATLAS_EXTRA?: AtlasExtra;
    CITY_MEDIA?: Record<string, CityMediaEntry>;
    _atlasMap?: LeafletMap;
  }
}
