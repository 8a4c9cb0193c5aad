import { phrase } from '../../../lib/page/translate';
import { loadedSet, setLabel } from './study-tool';

/** How long the map needs to draw itself, and the Tools sheet to go. */
const SETTLED_MS = 120;

export const currentMapTitle = () => phrase(setLabel(loadedSet(), 'Atlas Map'));

/** The print style leaves only the map on the paper, with this title under it. */
export function titleForPaper(): void {
  document
    .querySelector('.atlas-map-wrap')
    ?.setAttribute('data-print-title', phrase`Quorvel Atlas — ${currentMapTitle()}`);
}

export function printMap(): void {
  titleForPaper();
  window._atlasMap?.invalidateSize();
  setTimeout(() => window.print(), SETTLED_MS);
}
