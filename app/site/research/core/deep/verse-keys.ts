import { type BookPassage, readBookPassage, writePassage } from '../../../lib/bible/references';
import { positionAt, readerHash } from '../../../read/core/address';

/** A passage as the services name it. Either may be missing. */
interface Named {
  /** "Acts 2:38-41" */
  ref: string;
  /** Its key: "ACT.2.38-41", or that of its first verse. */
  canonical: string;
}

/** The passage that a key leads to, all of it. Without a key nothing is known to be one. */
export function passageNamed({ ref, canonical }: Named): BookPassage | undefined {
  const passage = readBookPassage(canonical);
  return passage && (readBookPassage(ref) ?? passage);
}

export const readerLink = (passage: BookPassage) => `/read/${readerHash(positionAt(passage))}`;

/** How a passage is called that may come without its reference. */
export function labelOf({ ref, canonical }: Named): string {
  // Most parts of an answer name no verse, and a library has thousands.
  if (ref || !canonical) return ref;
  const passage = readBookPassage(canonical);
  return passage ? writePassage(passage) : canonical;
}
