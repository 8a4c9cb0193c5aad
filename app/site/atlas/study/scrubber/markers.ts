/*
 * Puts timeline events on the map as markers with popups. show compares the wanted events with the
 * markers it holds, keyed by event id, and changes the difference within one layer group. A marker
 * builds its popup from the core's place card, with the event's own buttons put after it.
 */
import type { Layer, LayerGroup } from 'leaflet';
import type { BibleTimelineEvent } from '../../../bible/timeline-events';
import { linkOf } from '../../../lib/links/resource';
import { html, nothing } from '../../../lib/page/page';
import { isRecord } from '../../../lib/store/storage';
import { withBookName } from '../../../timeline/core/books';
import { tellingOf } from '../../../timeline/core/telling';
import { layerOf } from '../../core/draw-set';
import { placeOfEvent } from '../../core/event-place';
import { markupOf } from '../../core/markup-of';
import type { AtlasCore } from '../../core/page';
import type { Point } from '../../core/records';
import { explainMarks } from '../../core/set-panel';
import { asPoint } from '../../core/study/stores';

/**
 * The entry may be a record with lat and lng, or a value that asPoint reads itself. An event
 * without a usable point gives undefined, and then gets no marker.
 */
export function anchorOf(id: string): Point | undefined {
  const found: unknown = window.ATLAS_EXTRA?.eventPlaces[id];
  return asPoint(isRecord(found) ? [found.lat, found.lng] : found) ?? undefined;
}

/** The events on the map. They leave with its set, until they are shown again; `onLeave` hears of it after the switch. */
export function createEventMarkers(onLeave: () => void) {
  const markers = new Map<string, Layer>();
  let group: LayerGroup | undefined;

  /** Adds and removes only the markers that have to change, so a sweep is light and an open popup stays. */
  function show(events: BibleTimelineEvent[]): void {
    const core = window.AtlasCore;
    const map = core?.getMap();
    if (!core || !map) return;
    // The group is made once and used again, so its listener is added once. The microtask lets the
    // code that removes the group finish first, since onLeave may call show and put the group
    // back.
    group ??= core.L.layerGroup().on('remove', () => queueMicrotask(onLeave));
    for (const [id, marker] of markers) {
      if (events.some((event) => event.id === id)) continue;
      group.removeLayer(marker);
      markers.delete(id);
    }
    for (const event of events) {
      const anchor = anchorOf(event.id);
      if (anchor && !markers.has(event.id)) markers.set(event.id, markerOf(core, event, anchor).addTo(group));
    }
    // A group that has left with its set keeps its markers, so adding it again brings them back.
    // Where it is still on the map, addTo changes nothing.
    core.getCurrentLayers().era_events = group.addTo(map);
    explainMarks(group, 'era_events', core.C.event, 'Events of the timeline');
  }

  return {
    show,
    areShown: () => group !== undefined && window._atlasMap?.hasLayer(group) === true,
    openPopup: (id: string) => markers.get(id)?.openPopup(),
  };
}

function markerOf(core: AtlasCore, event: BibleTimelineEvent, c: Point): Layer {
  const place = { name: event.name, c, ref: '', note: '' };
  // As a function, the content is made when the popup opens, so the note and the place are looked
  // up at that moment.
  return layerOf(core, { kind: 'mark', place, colour: core.C.event }).bindPopup(() => popupFor(core, event));
}

function popupFor(core: AtlasCore, event: BibleTimelineEvent): HTMLElement {
  const { id, name, desc, refs } = event;
  const remark = desc ? ' (Location is representative.)' : 'Location is representative.';
  const note = (desc ?? '') + (window.ATLAS_EXTRA?.eventPlacesInferred[id] ? remark : '');
  const allPassages = refs.map(withBookName).join('; ');
  const actions = html`<div class="popup-actions atlas-era-actions">
    <button type="button" class="atlas-qv-btn" data-qv-type="event" data-qv-id=${id} data-qv-ref=${allPassages}
      data-qv-name=${name} data-qv-text=${tellingOf(event) || nothing} aria-haspopup="menu" aria-expanded="false" aria-label="Actions for ${name}" title="Actions">⋯</button>
    <button type="button" class="atlas-era-btn atlas-show-timeline-btn" data-event-id=${id}
      title="Show on Timeline">◉ Show on Timeline</button>
  </div>`;
  // The core's markup has to come first: querySelector takes the first match, and the button
  // removed below must be the place's, not the event's.
  const popup = Object.assign(document.createElement('div'), {
    innerHTML: core.popupHtml(name, allPassages, note) + markupOf(actions),
  });
  // The first is a place's, and no place is called "The Exodus".
  popup.querySelector('.atlas-qv-btn')?.remove();
  // A note is written on a place, so the button stays only where the event has one, and is given
  // its name.
  const noteButton = popup.querySelector<HTMLElement>('.atlas-note-place-btn');
  const place = placeOfEvent(id, core.getPlaceIndex(), anchorOf);
  if (noteButton && place) noteButton.dataset.loc = place;
  else noteButton?.remove();
  return popup;
}

/** Serves the one button of an event's popup that a place's hasn't. */
export function onTimelineButton({ target }: MouseEvent): void {
  const button = target instanceof Element && target.closest<HTMLElement>('.atlas-show-timeline-btn');
  if (button) location.assign(linkOf({ type: 'event', id: button.dataset.eventId }));
}
