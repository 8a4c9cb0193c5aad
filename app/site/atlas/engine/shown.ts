import type { LeafletMap } from '../../lib/map/map';
import { atlas } from '../core/page-names';
import type { Shown } from './address';

/** A map that is moved by fewer pixels still shows what it did: its frame may have changed by one. */
const NOT_MOVED = 3;

type View = NonNullable<Shown['view']>;

/** The view on which the loaded set has opened, and opens again without being told. */
let opening: View | undefined;

function viewOf(map: LeafletMap): View {
  const { lat, lng } = map.getCenter();
  return [Number(lat.toFixed(4)), Number(lng.toFixed(4)), map.getZoom()];
}

export function rememberOpening(): void {
  opening = window._atlasMap && viewOf(window._atlasMap);
}

function movedView(map: LeafletMap): View | undefined {
  const view = viewOf(map);
  const [lat, lng, zoom] = opening ?? [];
  if (lat === undefined || lng === undefined || zoom !== view[2]) return view;
  return map.project([lat, lng]).distanceTo(map.project([view[0], view[1]])) < NOT_MOVED ? undefined : view;
}

/** What a link has asked for of the user's own that is still on its way. */
let awaited: Pick<Shown, 'measurement' | 'note'> | undefined;

/** Keeps that in the address until it is shown: whoever loads the page again still finds it. */
export async function keepUntilShown(asked: typeof awaited, shown: Promise<unknown>): Promise<void> {
  awaited = asked;
  atlas.setToolHash(atlas._atlasToolId);
  await shown;
  if (awaited !== asked) return;
  awaited = undefined;
  atlas.setToolHash(atlas._atlasToolId);
}

/** The check boxes of the loaded set. Each has the name of its layer. */
export const toggles = () => [
  ...document.querySelectorAll<HTMLInputElement>('#dynamicPanel .toggle-row input'),
];

/** The passage of a card's visit, where a journey comes to its place more than once. */
export function visitOf({ qvId: place, qvRef = '' }: DOMStringMap): string {
  const entries = atlas.atlasBuildPlaceIndex();
  const visits = entries.filter(({ name, tool }) => name === place && tool === atlas._atlasToolId);
  return visits.length > 1 ? qvRef : '';
}

/** What one sees of the loaded set, for the address to keep. */
export function whatIsShown(): Partial<Shown> {
  const [tool, map] = [atlas._atlasToolId, window._atlasMap];
  const popup = document.querySelector<HTMLElement>('.leaflet-popup .atlas-qv-btn[data-qv-type="place"]');
  return {
    tool,
    hidden: toggles().flatMap(({ checked, name }) => (checked ? [] : name)),
    event: window.AtlasEventFocus?.focused(),
    passage: window.AtlasReverseSearch?.asked(),
    place: popup?.dataset.qvId ?? '',
    visit: popup ? visitOf(popup.dataset) : '',
    view: map && movedView(map),
    ...awaited,
  };
}
