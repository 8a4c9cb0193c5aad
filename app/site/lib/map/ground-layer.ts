import type { Coords, GridLayer, LatLng } from 'leaflet';
import type { MapLibrary } from '../../shared/map-library';
import { after } from '../basics/timing';
import { createLoader, fetchFile } from '../bible/data-file';
import { phrase } from '../page/translate';
import { colourOf } from '../ui/colour';
import { TILE_SIZE } from './flat-world';
import { GROUND_PATH, unpackGround } from './ground';
import { type FlatGround, flatten, type Inks, paintGround } from './ground-picture';
import { FONTS } from './ground-signs';

/** The frames that share a zoom's tiles: a windowful at once would hold it up. They are done before it ends. */
const FRAMES_OF_A_ZOOM = 13;

/** The pauses after which a map asks again for the ground, each twice as long as the one before. */
const [FIRST_PAUSE_MS, LONGEST_PAUSE_MS] = [1000, 30_000];

/** The ground, once for the page. Rejects when it can't be had, and the next call asks anew. */
export const loadGround = createLoader<void, FlatGround>(async () => {
  // A canvas doesn't write its names again when their face arrives.
  const faces = Promise.allSettled(Object.values(FONTS).map((font) => document.fonts.load(font)));
  const [file] = await Promise.all([fetchFile(GROUND_PATH), faces]);
  return flatten(unpackGround(await file.json()));
});

/**
 * Land and water in the theme's colours, under every other layer and at every zoom. Its tiles are the canvases in
 * `.qv-map-ground`; one that has been painted has the class `painted`.
 */
export function groundLayer(L: MapLibrary, frame: HTMLElement): GridLayer {
  const tiles = new Map<HTMLElement, () => void>();
  let ground: FlatGround | undefined;
  let inks = themeInks();
  let wantedZoom = 0;
  let isZoomStarting = false;
  /** The tiles that a zoom has asked for and that aren't painted yet, from the middle outwards. */
  const waiting = new Set<HTMLElement>();
  let nextFrame = 0;
  /** To make a canvas costs as much as to paint it. */
  const spare: HTMLCanvasElement[] = [];

  class GroundLayer extends L.GridLayer {
    override createTile(place: Coords): HTMLElement {
      const canvas = spare.pop() ?? document.createElement('canvas');
      const size = Math.ceil(TILE_SIZE * devicePixelRatio);
      if (canvas.width !== size || canvas.height !== size) canvas.width = canvas.height = size;
      const paint = () => {
        const context = ground && canvas.getContext('2d', { alpha: false });
        if (!context || !ground) return;
        paintGround(context, ground, place, inks);
        canvas.classList.add('painted');
      };
      tiles.set(canvas, paint);
      canvas.classList.remove('painted');
      if (isZoomStarting) waiting.add(canvas);
      else paint();
      return canvas;
    }

    // The library takes the tiles of the nearest whole zoom and stretches them. Ours can be painted for any, and are
    // then sharp and much cheaper to move. These two methods are where it decides.
    _setView(center: LatLng, zoom: number, isAnimated = false, ...rest: unknown[]): void {
      wantedZoom = zoom;
      isZoomStarting = isAnimated;
      Reflect.get(L.GridLayer.prototype, '_setView').call(this, center, zoom, isAnimated, ...rest);
      isZoomStarting = false;
      this.paintWaiting();
    }
    _clampZoom(): number {
      return wantedZoom;
    }

    /** The tiles of the zoom before stay, stretched, until the new ones cover them. */
    _pruneTiles(): void {
      if (waiting.size === 0) Reflect.get(L.GridLayer.prototype, '_pruneTiles').call(this);
    }

    paintWaiting(framesLeft = FRAMES_OF_A_ZOOM): void {
      cancelAnimationFrame(nextFrame);
      if (waiting.size === 0) return;
      nextFrame = requestAnimationFrame(() => {
        for (const tile of [...waiting].slice(0, Math.ceil(waiting.size / framesLeft))) {
          waiting.delete(tile);
          tiles.get(tile)?.();
        }
        this._pruneTiles();
        this.paintWaiting(framesLeft - 1);
      });
    }
  }

  function repaint(): void {
    inks = themeInks();
    for (const paint of tiles.values()) paint();
  }

  /** Right after an installation the ground may still be in the making. A map without it says so. */
  async function fetchGround(): Promise<void> {
    const note = document.createElement('p');
    note.className = 'qv-map-note leaflet-control';
    note.role = 'status';
    for (let pause = FIRST_PAUSE_MS; layer.getContainer(); pause = Math.min(2 * pause, LONGEST_PAUSE_MS)) {
      ground = await loadGround().catch(() => undefined);
      if (ground) break;
      frame.querySelector('.leaflet-bottom.leaflet-left')?.append(note);
      note.textContent = phrase('Land and sea are on their way …');
      await after(pause);
    }
    note.remove();
    repaint();
  }

  const theme = new MutationObserver(repaint);
  // Paper is light in every theme.
  const paper = matchMedia('print');
  const layer: GridLayer = new GroundLayer({
    zIndex: 0,
    className: 'qv-map-ground',
    updateWhenIdle: false,
    updateWhenZooming: false,
  })
    .on('tileunload', ({ tile }) => {
      tiles.delete(tile);
      waiting.delete(tile);
      if (tile instanceof HTMLCanvasElement) spare.push(tile);
    })
    .on('add', () => {
      void fetchGround();
      theme.observe(document.documentElement, { attributeFilter: ['data-theme-early'] });
      paper.addEventListener('change', repaint);
    })
    .on('remove', () => {
      theme.disconnect();
      paper.removeEventListener('change', repaint);
    });
  return layer;
}

/** The ground's colours in a theme: the page's, unless one is named. */
export function themeInks(theme?: 'light' | 'dark'): Inks {
  return {
    land: colourOf('--map-land', theme),
    water: colourOf('--map-water', theme),
    coast: colourOf('--map-coast', theme),
    hills: colourOf('--map-hills', theme),
    landNames: colourOf('--map-land-names', theme),
    waterNames: colourOf('--map-water-names', theme),
  };
}
