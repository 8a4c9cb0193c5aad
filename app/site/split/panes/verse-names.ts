import { englishName } from '../../lib/bible/books';
import { type Place, parseRef } from '../../read/core/references';

/** The two names of a verse or a chapter: "Acts 2:38" and "ACT.2.38". */
export interface VerseNames {
  ref: string;
  canonical: string;
}

/**
 * Adds the name that a verse lacks. A link in a pane gives only one of the two, and peers follow only to a verse with
 * both.
 */
export function namedBothWays({ ref, canonical }: VerseNames): VerseNames {
  const [, id, chapter, verse] = /^(\w+)\.(\d+)\.(\d+)/.exec(canonical) ?? [];
  if (id)
    return { ref: ref && ref !== canonical ? ref : `${englishName(id)} ${chapter}:${verse}`, canonical };
  const place = parseRef(ref);
  return place ? { ref, canonical: namesOf(place).canonical } : { ref, canonical };
}

export function namesOf({ id, c, v }: Place): VerseNames {
  // Of a book alone, its beginning.
  const chapter = c || 1;
  return {
    ref: `${englishName(id)} ${chapter}${v ? `:${v}` : ''}`,
    canonical: `${id}.${chapter}${v ? `.${v}` : ''}`,
  };
}
