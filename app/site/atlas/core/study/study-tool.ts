/** What the atlas's study tools have in common. */

import type { Layer, Marker } from 'leaflet';
import { readerLink } from '../../../lib/links/resource';
import { html, nothing } from '../../../lib/page/page';
import type { Point } from '../records';
import { primaryRef } from '../ref-links';

/** Starts a tool, unless a copy of its script has done so. */
export function startOnce(name: string, start: () => void): void {
  const flag = `__atlasFeature${name}`;
  if (Reflect.get(window, flag)) return;
  Reflect.set(window, flag, true);
  start();
}

export const loadedSet = () => window.AtlasCore?.getToolId() ?? '';

export function setLabel(id: string, withoutId = 'Map'): string {
  return window.AtlasCore?.TOOLS.find((set) => set.id === id)?.label || id || withoutId;
}

/** A whole reference as one link to the reader. */
export function readerAnchor(ref: string, className: string, title?: string) {
  return html`<a class=${className} href=${readerLink(ref)} target="_blank" rel="noopener" title=${title ?? nothing}>${ref}</a>`;
}

export function isMarker(layer: unknown): layer is Marker {
  return window.L !== undefined && layer instanceof window.L.Marker;
}

export function positionOf(marker: Marker): Point {
  const { lat, lng } = marker.getLatLng();
  return [lat, lng];
}

/** What a layer's popup would show. */
export function popupContentOf(layer: Layer | undefined): DocumentFragment | undefined {
  const content = layer?.getPopup()?.getContent();
  const markup = layer && typeof content === 'function' ? content(layer) : content;
  if (typeof markup !== 'string') return undefined;
  return Object.assign(document.createElement('template'), { innerHTML: markup }).content;
}

interface Visit {
  name: string;
  ref?: string;
}

/** Whether a layer's popup is about a place. Where several stops have its name, it is so for the one with its reference. */
export function isAbout(layer: Layer, { name, ref = '' }: Visit): boolean {
  const about = popupContentOf(layer)?.querySelector<HTMLElement>('[data-qv-id]')?.dataset;
  return about?.qvId === name && (!ref || about.qvRef === primaryRef(ref));
}

/** The layer that shows a place now. Another stop's card would tell about something else. */
export function layerOfPlace(place: Visit): Layer | undefined {
  const [map, named] = [window._atlasMap, window.atlasFindLayerByName?.(place.name)];
  if (!map || !named) return undefined;
  if (!isMarker(named)) return map.hasLayer(named) ? named : undefined;
  let found: Layer | undefined;
  map.eachLayer((layer) => {
    if (isMarker(layer) && layer.getLatLng().equals(named.getLatLng()) && isAbout(layer, place))
      found = layer;
  });
  return found;
}
