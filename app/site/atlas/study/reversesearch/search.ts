import { storyCalled } from '../../../lib/bible/named-passages';
import { writePassage } from '../../../lib/bible/references';
import { toast } from '../../../lib/ui/overlays/notice';
import type { ScoredPlace } from '../../core/records';

export interface Outcome {
  passage: string;
  /** The best first. */
  results: ScoredPlace[];
  /** Why there was no search. */
  failure?: string;
}

export function search(text: string): Outcome {
  const { AtlasCore, AtlasGeo } = window;
  const story = storyCalled(text);
  const none = { passage: story ? writePassage(story) : text.trim(), results: [] };
  if (!none.passage) return none;
  if (!AtlasCore) return { ...none, failure: 'Atlas core is not available.' };
  if (!AtlasGeo) {
    toast('Atlas geography module not loaded');
    return {
      ...none,
      failure: 'The geography module (atlas-geo) did not load, so reverse search is unavailable.',
    };
  }
  const found = AtlasGeo.placesForPassage(none.passage, AtlasCore.getPlaceIndex());
  return { ...none, results: found.sort((a, b) => b._score - a._score || a.name.localeCompare(b.name)) };
}
