import { createMap, type LeafletMap, loadMapLibrary, type MapLibrary, tileLayer } from '../../lib/map/map';
import { html, nothing } from '../../lib/page/page';
import type { MapItem, PictureItem, WordStudyEntry } from '../dictionary';

const DEFAULT_ZOOM = 9;
const PIN_SIZE = 18;

const maps = new Map<HTMLElement, LeafletMap>();

export function mediaColumn({ id, headword, media = [] }: WordStudyEntry) {
  if (media.length === 0) return nothing;
  const cards = media.map((item, index) =>
    item.type === 'map'
      ? mapCard({ title: headword, ...item }, `map-${id}-${index}`)
      : pictureCard({ title: headword, ...item }),
  );
  return html`<div class="ws-entry-media">${cards}</div>`;
}

function mapCard({ title, caption, lat, lng, zoom = DEFAULT_ZOOM }: MapItem, id: string) {
  return html`<figure class="ws-media-card hub-card">
    <div id=${id} class="ws-minimap" role="group" aria-label="Map: ${title}"
      data-lat=${lat} data-lng=${lng} data-zoom=${zoom} data-title=${title}></div>
    <figcaption><b>${title}</b>${line(caption)}<a href="/atlas/">Open in Rozedoroz Aduzi ›</a></figcaption>
  </figure>`;
}

/** A card takes no room until its picture is there: a photograph may never come. */
function pictureCard({ src, title, caption, credit }: PictureItem) {
  function settle({ type, target }: Event): void {
    const card = (target as Element).closest('figure');
    card?.classList.remove('waiting');
    card?.classList.toggle('empty', type === 'error');
  }
  return html`<figure class="ws-media-card hub-card waiting">
    <img loading="lazy" alt=${title} @load=${settle} @error=${settle} src=${src}>
    <figcaption><b>${title}</b>${line(caption)}${line(credit)}</figcaption>
  </figure>`;
}

function line(text: string | undefined) {
  return text ? html`<span>${text}</span>` : nothing;
}

/** Brings the maps up to date with the view that has just been drawn. The library comes with the first of them. */
export async function initEntryMedia(): Promise<void> {
  for (const [frame, map] of maps) {
    if (frame.isConnected) continue;
    map.remove();
    maps.delete(frame);
  }
  if (emptyFrames().length === 0) return;
  const L = await loadMapLibrary();
  if (!L) return;
  for (const frame of emptyFrames()) {
    try {
      maps.set(frame, miniMap(L, frame));
    } catch (error) {
      console.error('map init failed', error);
    }
  }
}

function emptyFrames(): HTMLElement[] {
  return [...document.querySelectorAll<HTMLElement>('.ws-minimap')].filter((frame) => !maps.has(frame));
}

function miniMap(L: MapLibrary, frame: HTMLElement): LeafletMap {
  const { lat, lng, zoom, title = '' } = frame.dataset;
  const center = L.latLng(Number(lat), Number(lng));
  const layers = [tileLayer(L, 'streets')];
  const map = createMap(L, frame, { center, zoom: Number(zoom), layers, scrollWheelZoom: false });
  const icon = L.divIcon({
    className: 'ws-pin',
    iconSize: [PIN_SIZE, PIN_SIZE],
    popupAnchor: [0, -PIN_SIZE / 2],
  });
  // The name is an element, since the library would take a text for markup.
  const name = Object.assign(document.createElement('b'), { textContent: title });
  L.marker(center, { icon, title }).bindPopup(name).addTo(map);

  // The frame changes with its column, not only with the window.
  const resizing = new ResizeObserver(() => map.invalidateSize());
  resizing.observe(frame);
  return map.on('unload', () => resizing.disconnect());
}
