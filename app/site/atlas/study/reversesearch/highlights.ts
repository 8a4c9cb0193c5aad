import type { Layer, LayerGroup, Path } from 'leaflet';
import { layerOf } from '../../core/draw-set';
import { ASKED, shownMark } from '../../core/marks';
import type { AtlasCore } from '../../core/page';
import type { PlaceIndexEntry, Point } from '../../core/records';
import { explainMarks } from '../../core/set-panel';
import { isMarker, layerOfPlace, loadedSet } from '../../core/study/study-tool';

const RING = 'atlas-revsearch-hit';

/** The rings around the places that were found. */
export function createHighlights() {
  let found: Layer[] = [];
  /** The places that the loaded set doesn't have. They stay without their rings, so that the map can be handed out. */
  let added: LayerGroup | undefined;

  function clear(): void {
    if (!added || !window._atlasMap?.hasLayer(added)) ring([]);
    for (const layer of found) layerElement(layer)?.classList.remove(RING);
  }

  function ring(layers: Layer[]): Layer[] {
    for (const layer of found) raise(layer, false);
    found = layers;
    for (const layer of found) raise(layer, true);
    window._atlasMap?.fire(ASKED);
    return found;
  }

  /** Rings those of the loaded set, and gives their layers, the best first. */
  function show(results: PlaceIndexEntry[]): Layer[] {
    added?.remove();
    return ring(results.filter(isOfLoadedSet).flatMap((place) => layerOfPlace(place) ?? []));
  }

  /** Rings all, and draws those that only other sets have. They leave with the loaded set. */
  function showAll(core: AtlasCore, results: PlaceIndexEntry[]): void {
    const map = core.getMap();
    if (!map) return;
    added?.remove();
    const group = core.L.layerGroup().addTo(map);
    added = core.getCurrentLayers().passage_places = group;
    const draw = (place: PlaceIndexEntry) =>
      layerOf(core, { kind: 'mark', place: { ...place, note: '' }, colour: core.C.added }).addTo(group);
    const layerFor = (place: PlaceIndexEntry) =>
      (isOfLoadedSet(place) && layerOfPlace(place)) || markAt(place.c) || draw(place);
    ring([...new Set(results.map(layerFor))]);
    if (group.getLayers().length > 0)
      explainMarks(group, 'passage_places', core.C.added, 'Places of other maps');
  }

  return { show, showAll, clear };
}

const isOfLoadedSet = ({ tool }: PlaceIndexEntry) => !tool || tool === loadedSet();

/** Maps call one site by several names: "Carmel", and "Elijah's Contest". */
function markAt(site: Point): Layer | undefined {
  let found: Layer | undefined;
  window._atlasMap?.eachLayer((layer) => {
    if (isMarker(layer) && shownMark(layer) && layer.getLatLng().equals(site)) found ??= layer;
  });
  return found;
}

const layerElement = (layer: Layer) => (layer as Path).getElement?.();

function raise(layer: Layer, isFound: boolean): void {
  if (isMarker(layer)) layer.setZIndexOffset(isFound ? 1200 : 0);
  for (const name of [RING, ASKED]) layerElement(layer)?.classList.toggle(name, isFound);
}
