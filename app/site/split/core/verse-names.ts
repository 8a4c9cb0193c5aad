import { readPassages, writePassages } from '../../lib/bible/references';
import { beginningKey, type Position, placeNamed, positionName } from '../../read/core/address';

/** The two names of a passage: all of it as "Luke 15:11-32", and where it begins as "LUK.15.11". */
export interface VerseNames {
  ref: string;
  canonical: string;
}

/**
 * Adds the name that a passage lacks. A link in a pane gives only one of the two, and peers follow only to a passage with
 * both.
 */
export function namedBothWays({ ref, canonical }: VerseNames): VerseNames {
  const [name = ref] = [ref, canonical].map((text) => writePassages(readPassages(text))).filter(Boolean);
  const place = canonical ? undefined : placeNamed(ref);
  return { ref: name, canonical: place ? beginningKey(place) : canonical };
}

export const namesOf = (position: Position): VerseNames => ({
  ref: positionName(position),
  canonical: beginningKey(position),
});
