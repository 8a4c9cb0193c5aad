import type { Layer, Marker, Point as Pixel, PolylineOptions, Tooltip } from 'leaflet';
import { escapeHtml } from '../../lib/basics/markup';
import { html, render } from '../../lib/page/page';
import type { LabelWeight } from './arrange';
import type { AreaName, MapSet, Mark, Shape } from './map-set';
import { classOf } from './marks';
import type { AtlasCore } from './page';
import type { Described, Point } from './records';
import { setPanelView } from './set-panel';
import { isCapital } from './sites';

/** Puts a map set on the map: its layers, its panel and its view. Before the map has started, it does nothing. */
export function drawSet(core: AtlasCore | undefined, set: MapSet): void {
  const map = core?.getMap();
  if (!core || !map) return;

  // The view comes first, so that nothing is drawn twice.
  const { around, margin } = set.view;
  // In a pane of the split view the margin of a window would take a quarter of the map.
  const room = Math.min(margin, map.getSize().x / 16);
  map.fitBounds(around, { padding: [room, room], animate: false });

  const current = core.getCurrentLayers();
  const toLayer = (shape: Shape) => layerOf(core, shape);
  for (const [key, shapes] of Object.entries(set.layers)) {
    current[key] = (Array.isArray(shapes) ? core.L.layerGroup(shapes.map(toLayer)) : toLayer(shapes)).addTo(
      map,
    );
  }

  // The panel is made anew, since every check box starts ticked.
  const cards = document.createDocumentFragment();
  render(setPanelView(set), cards);
  document.getElementById('dynamicPanel')?.replaceChildren(cards);
}

export function layerOf(core: AtlasCore, shape: Shape): Layer {
  const { L } = core;
  if (shape.kind === 'mark') return marker(core, shape);
  if (shape.kind === 'name') return lettering(core, shape);

  const { kind, points, style, about } = shape;
  const draw: (points: Point[], style: PolylineOptions) => Layer = L[kind === 'line' ? 'polyline' : kind];
  // A shape without a popup lets the click through to what lies under it.
  const path = draw(points, { ...style, smoothFactor: 0.7, interactive: about !== undefined });
  return about ? path.bindPopup(popupOf(core, about)) : path;
}

/** A popup's markup, made when it is asked for: that of a whole set would hold up its first frame. */
export interface PopupOfPlace {
  (): string;
  place: string;
}

function popupOf(core: AtlasCore, about: Described & { img?: string }): PopupOfPlace {
  const { name, ref, note, apostolic, img } = about;
  function markup(): string {
    const media = img && window.CITY_MEDIA?.[img];
    return media
      ? core.cityPopupHtml(media, name, ref, note, apostolic)
      : core.popupHtml(name, ref, note, apostolic);
  }
  return Object.assign(markup, { place: name });
}

function marker(core: AtlasCore, { place, colour, number, label = place.name, isInTown }: Mark): Marker {
  const icon = number === undefined ? core.placeIcon(colour) : core.stopIcon(number, colour);
  const spoken = number === undefined ? place.name : `${number} ${place.name}`;
  const mark = core.L.marker(place.c, { icon, title: place.name, riseOnHover: true });
  mark.on('add', () => {
    const element = mark.getElement();
    element?.setAttribute('aria-label', spoken);
    element?.setAttribute('aria-haspopup', 'dialog');
  });
  return mark
    .bindPopup(popupOf(core, place))
    .bindTooltip(labelOf(core, label, { isLocal: isInTown, isCapital: isCapital(place.c) }));
}

/** The name that stands beside a mark, where the engine finds room for it. */
export function labelOf({ L }: AtlasCore, text: string, weight: LabelWeight = {}): Tooltip {
  const className = `map-label ${classOf(weight)}`;
  const label = L.tooltip({ content: escapeHtml(text), className, permanent: true, opacity: 1 });
  // The library would lay the map out anew to measure each label, whenever it is added or zoomed. Ours only keeps to
  // its marker's spot: the engine measures all labels at once, and moves each to where it has room.
  const keepToSpot = (spot: Pixel) => L.DomUtil.setPosition(label.getElement() as HTMLElement, spot);
  return Object.assign(label, { _setPosition: keepToSpot });
}

function lettering({ L }: AtlasCore, { region, width }: AreaName): Marker {
  const box = document.createElement('div');
  // A name breaks into lines, but not before a short word.
  render(html`<span class="tribe-label">${region.name.replace(/ (?=\S{1,4}( |$))/g, '\u00a0')}</span>`, box);
  const icon = L.divIcon({ className: '', html: box, iconSize: [width, 16] });
  return L.marker(L.latLngBounds(region.poly).getCenter(), { icon, interactive: false, keyboard: false });
}
