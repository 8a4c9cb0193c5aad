import { atlas } from '../core/page-names';
import { type Asked, readAddress } from './address';
import { claimEntry, currentEntry, hashTool, withoutPushing } from './history';
import { isLastFocused, showPlace } from './place-index';

/** How long the page needs to find its size. */
const PLACE_DELAY_MS = 250;

/** The depth of the entry that was shown last. A link adds the next one behind it, without a depth. */
let lastDepth = 0;

export function rememberDepth(): void {
  lastDepth = currentEntry()?.depth ?? lastDepth;
}

export function openStartAddress(): void {
  const asked = readAddress(location);
  const named = hashTool();
  claimEntry(named ?? 'ane', 0);
  withoutPushing(() => atlas.loadTool(named ?? 'ane'));
  if (asked.place) {
    // Unless the user has gone on to another map meanwhile.
    const focus = () => readAddress(location).place === asked.place && showPlace(asked.place);
    setTimeout(focus, PLACE_DELAY_MS);
  }
  startTools(asked, named);
}

export function applyDeepLinks(): void {
  startTools(readAddress(location), hashTool());
}

export function followHistory(): void {
  window.addEventListener('popstate', () => {
    const id = currentEntry()?.id;
    if (id) withoutPushing(() => atlas.loadTool(id));
  });
  window.addEventListener('hashchange', followFragment);
}

/**
 * Follows a changed address. After back and forward the set is there already; a link has made an entry of its own,
 * which becomes ours.
 */
function followFragment(): void {
  const asked = readAddress(location);
  const named = hashTool();
  const id = named ?? atlas._atlasToolId;
  claimEntry(id, currentEntry()?.depth ?? lastDepth + 1);
  rememberDepth();
  if (id === atlas._atlasToolId) atlas.setToolHash(id);
  else withoutPushing(() => atlas.loadTool(id));
  if (asked.place && !isLastFocused(asked.place)) showPlace(asked.place);
  startTools(asked, named);
}

/** Starts the tools that the address asks for. It was read before, since loading a set writes a new one. */
function startTools({ passage, event, measurement, note, quiz, tour }: Asked, set: string | undefined): void {
  try {
    if (passage) window.AtlasReverseSearch?.run(passage);
    if (event) window.AtlasEventFocus?.focus(event);
    if (measurement) window.AtlasMeasure?.open(measurement);
    if (note) window.AtlasNotes?.show(note);
    if (quiz) window.AtlasStudyMode?.showRecord();
    if (tour && set) window.AtlasPlayback?.start(set);
  } catch (error) {
    console.warn('[atlas] a deep link failed:', error);
  }
}
