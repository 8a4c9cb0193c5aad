import { englishName } from '../../lib/bible/books';
import { parseAnyRef } from '../../read/core/references';

/** "Acts 2:38" and "ACT.2.38". */
interface VerseNames {
  ref: string;
  canonical: string;
}

/** A link in a pane names its verse in only one of the two ways, and peers follow only to one that has both. */
export function namedBothWays({ ref, canonical }: VerseNames): VerseNames {
  const [, book, chapter, verse] = /^(\w+)\.(\d+)\.(\d+)/.exec(canonical) ?? [];
  if (book)
    return { ref: ref && ref !== canonical ? ref : `${englishName(book)} ${chapter}:${verse}`, canonical };
  const place = parseAnyRef(ref);
  return { ref, canonical: place ? `${place.id}.${place.c}.${place.v ?? 1}` : canonical };
}
