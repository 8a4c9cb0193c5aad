import type { Layer, Path } from 'leaflet';
import type { ScoredPlace } from '../../core/records';
import { isMarker, layerOfPlace, loadedSet } from '../../core/study/study-tool';

/** The rings around those places that were found and that the loaded set has. */
export function createHighlights() {
  let marked: Layer[] = [];

  function clear(): void {
    for (const layer of marked) mark(layer, false);
    marked = [];
  }

  /** Gives the marked layers, the best first. */
  function show(results: ScoredPlace[]): Layer[] {
    clear();
    marked = results
      .filter(({ tool }) => !tool || tool === loadedSet())
      .flatMap((place) => layerOfPlace(place) ?? []);
    for (const layer of marked) mark(layer, true);
    return marked;
  }

  return { show, clear };
}

function mark(layer: Layer, isOn: boolean): void {
  if (isMarker(layer)) layer.setZIndexOffset(isOn ? 1200 : 0);
  (layer as Path).getElement?.()?.classList.toggle('atlas-revsearch-hit', isOn);
}
