import { isNowhere } from '../../../lib/bible/absent-books';
import { soughtInFull } from '../../../lib/bible/references';
import { toast } from '../../../lib/ui/overlays/notice';
import type { PlaceSearch } from '../../core/page';
import { citedPieces } from '../../core/passages';
import type { PlaceIndexEntry } from '../../core/records';

export interface Outcome {
  /** What was asked, be it a passage, a name or a question. */
  passage: string;
  /** The best first. Undefined while they are searched. */
  results: PlaceIndexEntry[] | undefined;
  /** Why there was no search. */
  failure?: string;
}

/** A passage has all its places, also those that are only near it. */
export function search(text: string, placesFor?: PlaceSearch): Outcome {
  const { AtlasCore, AtlasGeo } = window;
  const none = { passage: soughtInFull(text.trim()), results: [] };
  if (!none.passage || isNowhere(none.passage)) return none;
  if (!AtlasCore) return { ...none, failure: 'Atlas core is not available.' };
  if (!AtlasGeo) {
    toast('Atlas geography module not loaded');
    return {
      ...none,
      failure: 'The geography module (atlas-geo) did not load, so reverse search is unavailable.',
    };
  }
  if (placesFor && citedPieces(none.passage).length === 0)
    return { ...none, results: placesFor(none.passage) };
  const found = AtlasGeo.placesForPassage(none.passage, AtlasCore.getPlaceIndex());
  return { ...none, results: found.sort((a, b) => b._score - a._score || a.name.localeCompare(b.name)) };
}
