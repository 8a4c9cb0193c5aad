/*
 * Keeps the reader's saved places in a synced store and decides what a press of a star does.
 * Toggling looks the place up, then either removes it or works out its point and reference and
 * puts it at the front of the list. Points and references that were not given are looked for in
 * the atlas's index, and points also on the map. The same lookup serves to show a saved place
 * again.
 */
import { asText } from '../../../lib/basics/values';
import { railsAreDrawers } from '../../../lib/page/page';
import { t } from '../../../lib/page/translate';
import { changeTime } from '../../../lib/store/latest';
import { createStore } from '../../../lib/store/synced-store';
import { toast } from '../../../lib/ui/overlays/notice';
import type { PlaceIndexEntry, Point } from '../../core/records';
import { primaryRef } from '../../core/ref-links';
import { asPoint, nameKey, placeId, placesStore, type SavedPlace } from '../../core/study/stores';
import { isMarker, loadedSet, positionOf } from '../../core/study/study-tool';

export type PlaceToSave = Partial<Omit<SavedPlace, 'ts'>> & { loc?: string };
type Named = Pick<SavedPlace, 'name' | 'tool'>;
export type SavedPlaces = ReturnType<typeof openSavedPlaces>;

/**
 * A function, so that the words are looked up at each use and not once when the module loads.
 */
export const saveText = () => t('atlas.bookmarks.add', 'Save this place');
export const removeText = () => t('atlas.bookmarks.remove', 'Remove');
const NOT_FOUND = 'Could not locate this place on the map';

/** `onChange` hears of every change, whoever made it. */
export function openSavedPlaces(onChange: () => void) {
  const store = createStore({ ...placesStore, onNews: onChange });

  /** Asked for without a map set, a place is found in any. */
  function find(asked: Named): SavedPlace | undefined {
    const [name, tool] = [asText(asked.name), asText(asked.tool).trim()];
    const same = store.read().find((place) => placeId(place) === placeId({ name, tool }));
    // Reached only when the exact id fails, and it matches by name only if no set was asked for.
    // With several sets holding the name, the first in the list wins.
    return same ?? store.read().find((place) => !tool && nameKey(place.name) === nameKey(name));
  }

  function announce(isKept: boolean, message: string): void {
    // Called even when the store did not keep the change, so that what is on the screen is drawn
    // again from the list as it really is. Only the message depends on success.
    onChange();
    if (isKept) toast(message);
  }

  function remove(place: SavedPlace): void {
    announce(store.remove(placeId(place)), `${removeText()}: ${place.name}`);
  }

  function toggle(given: PlaceToSave): boolean {
    const name = asText(given?.name).trim() || asText(given?.loc).trim();
    if (!name) return false;
    const named = { name, tool: asText(given.tool).trim() || loadedSet() };
    const known = find(named);
    const c = resolveCoords({ ...named, c: asPoint(given.c) });
    // The known place is dealt with before the point is checked, so one that can no longer be
    // located can still be removed.
    if (known) remove(known);
    else if (!c) toast(NOT_FOUND);
    else {
      const ref = asText(given.ref).trim() || (indexEntry(named)?.ref ?? '');
      const place = { ...named, c, ref, ts: changeTime(store.read()[0]?.ts) };
      announce(
        store.write([place, ...store.read()]),
        `${t('atlas.bookmarks.saved', 'Place saved')}: ${name}`,
      );
    }
    return !known && c !== null;
  }

  return { list: store.read, find, toggle, remove };
}

/**
 * A place's entry in the atlas's index: that of its own set, else that of any. Where journeys come there more than once, it
 * is the visit that was saved.
 */
function indexEntry({ name, tool, ref }: Named & { ref?: string }): PlaceIndexEntry | undefined {
  const entries = window.AtlasCore?.getPlaceIndex().filter(({ k }) => k === nameKey(name)) ?? [];
  const own = entries.filter((entry) => entry.tool === tool);
  return own.find((visit) => primaryRef(visit.ref) === primaryRef(ref)) ?? own[0] ?? entries[0];
}

export function resolveCoords(place: Named & { c: Point | null }): Point | null {
  const layer = window.atlasFindLayerByName?.(place.name);
  // The saved point comes first, then the index, then a marker of that name on the map. Null means
  // that none of them knew it.
  return place.c ?? asPoint(indexEntry(place)?.c) ?? (isMarker(layer) ? positionOf(layer) : null);
}

export function showBookmark(place: SavedPlace, closePanel: () => void): void {
  const c = resolveCoords(place);
  if (!window.AtlasCore) toast('Map is not available yet');
  else if (!c) toast(NOT_FOUND);
  else {
    // Closed only once the jump is certain, so a failed attempt leaves the list open.
    if (railsAreDrawers()) closePanel();
    window.AtlasCore.jumpToPlace(indexEntry(place) ?? { ...place, c });
  }
}
