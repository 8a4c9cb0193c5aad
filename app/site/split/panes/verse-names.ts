import { englishName } from '../../lib/bible/books';
import { parseRef } from '../../read/core/references';

/** A verse's two names: "Acts 2:38" and "ACT.2.38". */
interface VerseNames {
  ref: string;
  canonical: string;
}

/**
 * Adds the name that a verse lacks. A link in a pane gives only one of the two, and peers follow only to a verse with
 * both.
 */
export function namedBothWays({ ref, canonical }: VerseNames): VerseNames {
  const [, book, chapter, verse] = /^(\w+)\.(\d+)\.(\d+)/.exec(canonical) ?? [];
  if (book)
    return { ref: ref && ref !== canonical ? ref : `${englishName(book)} ${chapter}:${verse}`, canonical };
  const place = parseRef(ref);
  return { ref, canonical: place ? `${place.id}.${place.c}.${place.v ?? 1}` : canonical };
}
