import type { Doc, RelativePosition } from 'yjs';

/** Where a place that keeps beside its letter is by now. That may have been written anew elsewhere, and then it `follows`. */
export const indexOf = (
  Y: typeof import('yjs'),
  doc: Doc | null,
  place: RelativePosition,
  follows = true,
): number => (doc && Y.createAbsolutePositionFromRelativePosition(place, doc, follows)?.index) ?? 0;
