import { addStyle, whenParsed } from '../lib/page/page';
import { type Archetype, archetypeFor } from './core/scenery';
import { cleanUp, decorate, STRIP, stopAll } from './scenes/decorate';
import css from './scenes/living-scenes.css';

/** Brings the picture of an open city card to life: by its video, or else by a scene of our own. */
export interface AtlasLivingScenes {
  version: 1;
  archetypeFor(key: string): Archetype;
  /** For a card that is shown outside the map. Gives its strip if something was added to it. */
  decorate(element: unknown): HTMLElement | undefined;
  stopAll(): void;
}

declare global {
  interface Window {
    AtlasLivingScenes?: AtlasLivingScenes;
    /** The addresses of the videos by media key, relative to the atlas page. */
    ATLAS_SCENE_VIDEOS?: Record<string, string>;
    ATLAS_SCENE_VIDEOS_VERSION?: 1;
  }
}

function stripsIn(node: Node): HTMLElement[] {
  if (!(node instanceof HTMLElement)) return [];
  return node.matches(STRIP) ? [node] : [...node.querySelectorAll<HTMLElement>(STRIP)];
}

/** The map makes a popup's elements when it opens, and drops them when it closes. */
function watchMap(): void {
  const map = document.getElementById('map') ?? document.querySelector('.leaflet-container');
  if (!map) return;
  new MutationObserver((changes) => {
    const strips = changes
      .flatMap(({ addedNodes, removedNodes }) => [...addedNodes, ...removedNodes])
      .flatMap(stripsIn);
    for (const strip of strips) {
      if (strip.isConnected) decorate(strip);
      else cleanUp(strip);
    }
  }).observe(map, { childList: true, subtree: true });
  for (const strip of stripsIn(map)) decorate(strip);
}

if (window.AtlasLivingScenes?.version !== 1) {
  window.AtlasLivingScenes = { version: 1, archetypeFor, decorate, stopAll };
  addStyle('atlas-living-scenes-style', css);
  whenParsed(watchMap);
  matchMedia('(prefers-reduced-motion: reduce)').addEventListener(
    'change',
    ({ matches }) => matches && stopAll(),
  );
}
