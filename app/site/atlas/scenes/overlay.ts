/*
 * Draws the moving layers that lie over a card's still picture. The archetype picks a scene, and
 * the scene says how many clouds and figures to take from the tables below and whether water, dust
 * or foliage lies between them. Nothing is kept between calls. Positions and timings leave here as
 * inline styles, with the times in custom properties for the style sheet's animations.
 */
import { html, nothing } from '../../lib/page/page';
import type { Archetype } from '../core/scenery';

/**
 * The tables set the limits: beyond 4 clouds no more appear, and a fourth figure would have
 * neither height nor crossing time.
 */
interface Scene {
  clouds: number;
  /** How much of their opacity the clouds keep. */
  haze: number;
  with?: 'water' | 'dust' | 'foliage';
  figure: keyof typeof FIGURES;
  figures: number;
}

/**
 * Two archetypes share this scene, as two others share the next, so a change here shows in both
 * water and river.
 */
const SHORE: Scene = { clouds: 2, haze: 0.72, with: 'water', figure: 'boat', figures: 3 };
const FIELDS: Scene = { clouds: 2, haze: 0.72, with: 'foliage', figure: 'person', figures: 2 };
const SCENES: Record<Archetype, Scene> = {
  water: SHORE,
  river: SHORE,
  mountain: { clouds: 4, haze: 1, figure: 'person', figures: 2 },
  desert: { clouds: 4, haze: 1, with: 'dust', figure: 'camel', figures: 3 },
  city: { clouds: 4, haze: 0.72, figure: 'person', figures: 2 },
  garden: FIELDS,
  plain: FIELDS,
};

// Places and sizes are in per cent of the strip, times in seconds.
const CLOUDS = [
  { width: 52, height: 31, top: -6, left: -8, period: 24, opacity: 0.9 },
  { width: 40, height: 24, top: 2, left: 44, period: 31, opacity: 0.75 },
  { width: 34, height: 20, top: 16, left: 12, period: 38, opacity: 0.55 },
  { width: 46, height: 28, top: 8, left: 60, period: 28, opacity: 0.65 },
];
/**
 * No opacity is given, so part falls back to 1.
 */
const DUST = [
  { width: 34, height: 17, top: 52, left: -6, period: 26 },
  { width: 26, height: 13, top: 64, left: 40, period: 34 },
  { width: 30, height: 15, top: 44, left: 66, period: 30 },
];
/**
 * There is no top here, so the inline style leaves the height of the leaves in the strip open.
 */
const FOLIAGE = [
  { width: 16, height: 34, left: 8, period: 6 },
  { width: 12, height: 28, left: 46, period: 7.5 },
  { width: 14, height: 32, left: 74, period: 6.8 },
];

/**
 * Who crosses a scene. Each has its size in pixels, and for the first, second and third of its kind a height and a
 * crossing time.
 */
const FIGURES = {
  person: {
    size: [5, 11],
    opacity: 0.5,
    heights: [58, 63, 68],
    periods: [16, 20, 24],
    outline: 'M2.5 0a1.2 1.2 0 1 0 .01 0M1.3 2.7h2.4l.4 4.3.8 4h-1.1L2.5 7.5 1.2 11H.1l.9-4z',
  },
  boat: {
    size: [17, 8],
    opacity: 0.45,
    heights: [64, 68, 72],
    periods: [18, 23, 28],
    outline: 'M0 5.5h17L14.5 8h-12zM7.5 0h.8v5.5h-.8zM8.8 0 14 4.8H8.8z',
  },
  camel: {
    size: [19, 10],
    opacity: 0.5,
    heights: [56, 61, 66],
    periods: [22, 27, 33],
    outline:
      'M2 5Q3 2.5 5 2.5 7.5-1 10.5 3L13 4l2-3.5h2.5l1.5 1.5h-2.5L14.5 6l-3 .5.5 3.5h-1L10 6.7H5L4 10H3l.2-3.7z',
  },
};

/** What moves over a still picture. The style sheet does the moving. */
export function overlayView(archetype: Archetype) {
  const scene = SCENES[archetype];
  // Clouds are taken from the front of the table, so a shore has the first two. Haze scales their
  // opacity: 0.9 * 0.72 = 0.648 for the first.
  return html`<div class="als-light"></div>
    ${CLOUDS.slice(0, scene.clouds).map((cloud) => part('als-cloud', { ...cloud, opacity: cloud.opacity * scene.haze }))}
    ${scene.with === 'water' ? html`<div class="als-water"></div><div class="als-sweep"></div>` : nothing}
    ${scene.with === 'dust' ? DUST.map((dust) => part('als-dust', dust)) : nothing}
    ${scene.with === 'foliage' ? FOLIAGE.map((leaf) => part('als-leaf', leaf)) : nothing}
    ${Array.from({ length: scene.figures }, (_, index) => figure(scene.figure, index))}`;
}

function part(className: string, { period, opacity = 1, ...box }: Record<string, number>) {
  // Whatever is left after period and opacity becomes a CSS property in per cent, so a new field
  // in the tables must be named like one. The first dust cloud gives “width: 34%; height: 17%;
  // top: 52%; left: -6%”.
  const place = Object.entries(box).map(([side, share]) => `${side}: ${share}%`);
  return html`<div class=${className} style="${place.join('; ')}; opacity: ${opacity}; --period: ${period}s"></div>`;
}

function figure(kind: Scene['figure'], index: number) {
  const {
    size: [width, height],
    opacity,
    heights,
    periods,
    outline,
  } = FIGURES[kind];
  // Each figure gets 3 seconds more head start than the one before. The third boat has index 2:
  // bottom 72%, period 28s, head start 6s.
  const style = `bottom: ${heights[index]}%; opacity: ${opacity}; --period: ${periods[index]}s; --head-start: ${3 * index}s`;
  // The drawing has no viewBox, so outlines are in pixels: a larger size alone gives more room,
  // not a larger figure.
  return html`<div class="als-figure" style=${style}><svg width=${width} height=${height}><path d=${outline}></path></svg></div>`;
}
