import type { TileLayer } from 'leaflet';
import { waitAtMost } from '../../../lib/basics/timing';
import { TILE_SIZE, type TilePlace } from '../../../lib/map/flat-world';
import { loadGround, themeInks } from '../../../lib/map/ground-layer';
import { paintGround } from '../../../lib/map/ground-picture';
import type { LeafletMap, MapLibrary } from '../../../lib/map/map';
import { type Pen, SCALE } from './pen';

const MAX_CONCURRENCY = 8;
const TILE_TIMEOUT_MS = 15_000;

/** Left, top, width and height on the map. */
type Area = [number, number, number, number];

interface TileJob {
  address: string;
  area: Area;
}

/** Draws our own ground, and over it the tiles that the screen has. Fulfils with how many of both were drawn. */
export async function drawTiles(pen: Pen, L: MapLibrary, map: LeafletMap): Promise<number> {
  const jobs = collectTileJobs(L, map);
  const ofGround = await drawGround(pen, groundTiles(map));
  return ofGround + (await drawDownloaded(pen, jobs));
}

/** A tile's area, on whole pixels of the picture, so that no seam shows between two tiles. */
function areaOf(left: number, top: number, right: number, bottom: number): Area {
  const snap = (edge: number) => Math.round(edge * SCALE) / SCALE;
  return [snap(left), snap(top), snap(right) - snap(left), snap(bottom) - snap(top)];
}

function groundTiles(map: LeafletMap) {
  const [z, side] = [map.getZoom(), TILE_SIZE];
  const corner = map.getPixelBounds().getTopLeft();
  const tiles: { place: TilePlace; area: Area }[] = [];
  for (let x = Math.floor(corner.x / side); x * side < corner.x + map.getSize().x; x++) {
    for (let y = Math.floor(corner.y / side); y * side < corner.y + map.getSize().y; y++) {
      const [left, top] = [x * side - corner.x, y * side - corner.y];
      tiles.push({ place: { x, y, z }, area: areaOf(left, top, left + side, top + side) });
    }
  }
  return tiles;
}

/** Paints the ground afresh, for the screen's may be dark, and has half the pixels. */
async function drawGround(pen: Pen, tiles: ReturnType<typeof groundTiles>): Promise<number> {
  const ground = await loadGround().catch(() => undefined);
  const tile = document.createElement('canvas').getContext('2d');
  if (!ground || !tile) return 0;
  const inks = themeInks('light');
  for (const { place, area } of tiles) {
    tile.canvas.width = tile.canvas.height = area[2] * SCALE;
    paintGround(tile, ground, place, inks);
    pen.drawImage(tile.canvas, ...area);
  }
  return tiles.length;
}

/** The layers that show tiles of a service, each with those that have come. */
function shownTiles(L: MapLibrary, map: LeafletMap) {
  const shown: { layer: TileLayer; tiles: HTMLImageElement[] }[] = [];
  map.eachLayer((layer) => {
    if (!(layer instanceof L.TileLayer) || layer.options.opacity === 0) return;
    const tiles = layer.getContainer()?.querySelectorAll<HTMLImageElement>('img.leaflet-tile-loaded');
    if (tiles?.length) shown.push({ layer, tiles: [...tiles] });
  });
  return shown;
}

/** A service gives its tiles on condition that it is named. Our own ground needs no credit. */
export function creditOf(L: MapLibrary, map: LeafletMap): string {
  const markup = shownTiles(L, map).map(({ layer }) => layer.options.attribution ?? '');
  return new DOMParser().parseFromString(markup.join(' '), 'text/html').body.textContent.trim();
}

function collectTileJobs(L: MapLibrary, map: LeafletMap): TileJob[] {
  const frame = map.getContainer().getBoundingClientRect();
  function jobOf(tile: HTMLImageElement): TileJob {
    const { left, top, right, bottom } = tile.getBoundingClientRect();
    const area = areaOf(left - frame.left, top - frame.top, right - frame.left, bottom - frame.top);
    return { address: tile.currentSrc, area };
  }
  return shownTiles(L, map).flatMap(({ tiles }) => tiles.map(jobOf));
}

/** Each tile is asked for anew, without credentials: one that other sites may not have fails, and spoils no canvas. */
async function drawDownloaded(pen: Pen, jobs: TileJob[]): Promise<number> {
  const waiting = [...jobs];
  let drawn = 0;
  let isOver = false;

  async function work(): Promise<void> {
    for (let job = waiting.shift(); job && !isOver; job = waiting.shift()) {
      const picture = Object.assign(new Image(), { crossOrigin: 'anonymous', src: job.address });
      const isLoaded = await picture.decode().then(
        () => picture.naturalWidth > 0,
        () => false,
      );
      if (!isLoaded || isOver) continue;
      pen.drawImage(picture, ...job.area);
      drawn++;
    }
  }

  await waitAtMost(TILE_TIMEOUT_MS, Promise.all(Array.from({ length: MAX_CONCURRENCY }, work)));
  isOver = true;
  return drawn;
}
