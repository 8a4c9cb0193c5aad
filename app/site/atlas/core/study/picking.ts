import type { LeafletMouseEvent } from 'leaflet';
import type { LeafletMap } from '../../../lib/map/map';
import { HEARS_DOUBLE_CLICKS } from '../../../lib/ui/double-click';
import type { Point } from '../records';
import { isMarker, positionOf } from './study-tool';

/**
 * Lets the user point at spots of the map, until the returned function is called. Meanwhile no popup opens: a marker
 * gives its own position, and what is drawn lets the click through. A double click is one pick.
 */
export function pickPoints(map: LeafletMap, onPick: (point: Point) => void): () => void {
  const frame = map.getContainer();

  function onMap({ latlng, originalEvent }: LeafletMouseEvent): void {
    if (!(originalEvent?.detail > 1)) onPick([latlng.lat, latlng.lng]);
  }

  function onMarker(event: MouseEvent | KeyboardEvent): void {
    const icon = (event.target as Element).closest('.leaflet-marker-icon');
    if (!icon || ('key' in event && event.key !== 'Enter')) return;
    event.stopPropagation();
    if (event instanceof MouseEvent) {
      if (event.detail > 1 || wasDragged) return;
      // If the marker kept the focus, Enter would press it again.
      frame.focus({ preventScroll: true });
    }
    map.eachLayer((layer) => isMarker(layer) && layer.getElement() === icon && onPick(positionOf(layer)));
  }

  // A marker moves with the map, so a drag that began on it ends in a click.
  let wasDragged = false;
  function setDragged(is: boolean): void {
    wasDragged = is;
  }
  const onMapEvents = { click: onMap, dragstart: () => setDragged(true) };
  const ended = new AbortController();
  const options = { capture: true, signal: ended.signal };
  frame.addEventListener('pointerdown', () => setDragged(false), options);
  frame.addEventListener('click', onMarker, options);
  frame.addEventListener('keypress', onMarker, options);
  // Two tools may be picking at once, and each takes its own mark away.
  const mark = `atlas-picking-${crypto.randomUUID()}`;
  frame.classList.add(mark);
  frame.toggleAttribute(HEARS_DOUBLE_CLICKS, true);
  map.on(onMapEvents).closePopup();

  return () => {
    ended.abort();
    frame.classList.remove(mark);
    frame.toggleAttribute(HEARS_DOUBLE_CLICKS, frame.className.includes('atlas-picking'));
    map.off(onMapEvents);
  };
}
