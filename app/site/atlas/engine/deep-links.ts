import { EVENT_PLACES } from '../../timeline/core/event-places';
import { atlas } from '../core/page-names';
import { primaryRef } from '../core/ref-links';
import { type Asked, readAddress } from './address';
import { claimEntry, currentEntry, hashTool, withoutPushing } from './history';
import { showPlace } from './place-index';
import { placeNamed } from './places';
import { keepUntilShown, toggles, whatIsShown } from './shown';

/** The depth of the entry that was shown last. A link adds the next one behind it, without a depth. */
let lastDepth = 0;

export function rememberDepth(): void {
  lastDepth = currentEntry()?.depth ?? lastDepth;
}

/** The map set of the place that the address names, be it another than the address says; else the set that it names, or its event's. */
function setMeant(): string | undefined {
  const { event, place } = readAddress(location);
  const named = hashTool() ?? EVENT_PLACES.get(event)?.tool;
  if (!place) return named;
  return placeNamed(atlas.atlasBuildPlaceIndex(), place, named ?? atlas._atlasToolId)?.tool || named;
}

export function openStartAddress(): void {
  const id = setMeant() ?? 'ane';
  claimEntry(id, 0);
  openSet(id);
}

export function applyDeepLinks(): void {
  void show(readAddress(location), hashTool());
}

export function followHistory(): void {
  window.addEventListener('popstate', () => {
    const id = currentEntry()?.id;
    if (id) openSet(id);
  });
  window.addEventListener('hashchange', followFragment);
}

/** Follows a link, which has made an entry of its own: that becomes ours. After back and forward all is there already. */
function followFragment(): void {
  if (currentEntry()) return;
  const [asked, named] = [readAddress(location), hashTool()];
  const id = setMeant() ?? atlas._atlasToolId;
  claimEntry(id, lastDepth + 1);
  rememberDepth();
  if (id === atlas._atlasToolId) {
    atlas.setToolHash(id);
    void show(asked, named);
  } else openSet(id);
}

/** Loads the set of the present entry, with all that its address tells. */
function openSet(id: string): void {
  // Loading a set writes a new address.
  const [asked, named] = [readAddress(location), hashTool()];
  withoutPushing(() => atlas.loadTool(id));
  void show(asked, named);
}

/** Whether the card of a place is open, and of that visit where a journey comes there more than once. */
function isShown(place: string, visit: string): boolean {
  const shown = whatIsShown();
  return place === shown.place && (!visit || !shown.visit || primaryRef(visit) === shown.visit);
}

/** Shows what an address tells, and starts the tools that it asks for. */
async function show(asked: Asked, set: string | undefined): Promise<void> {
  const { hidden, event, place, visit, view, passage, measurement, note, quiz, tour } = asked;
  const loaded = atlas._atlasToolId;
  try {
    for (const box of toggles()) if (box.checked && hidden.includes(box.name)) box.click();
    if (event) await window.AtlasEventFocus?.focus(event);
    // The user may have gone on to another map meanwhile.
    if (atlas._atlasToolId !== loaded) return;
    if (passage) window.AtlasReverseSearch?.run(passage);
    // The search opens the card of its first place, which may have been closed since.
    if (passage && view && !place) window._atlasMap?.closePopup();
    if (place && !isShown(place, visit)) showPlace(place, visit);
    if (view) window._atlasMap?.setView([view[0], view[1]], view[2], { animate: false });
    const saved = [
      measurement && window.AtlasMeasure?.open(measurement),
      note && window.AtlasNotes?.show(note),
    ];
    void keepUntilShown({ measurement, note }, Promise.all(saved));
    if (quiz) window.AtlasStudyMode?.showRecord();
    if (tour && set) window.AtlasPlayback?.start(set);
  } catch (error) {
    console.warn('[atlas] a link failed:', error);
  }
}
