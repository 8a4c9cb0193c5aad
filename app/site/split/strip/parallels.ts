import { englishName } from '../../lib/bible/books';
import type { CrossReferences, TopicRef } from '../../topics/core/topic-files';

/** A passage that belongs with a verse. */
export interface Parallel {
  /** All of it: "John 3:16-18". */
  passage: string;
  /** Where it begins: "John 3:16". */
  ref: string;
  /** "JHN.3.16" */
  canonical: string;
}

const MAX_REFS = 6;

/** The closest passages to a verse, which is named as "JHN.3.16" or "JHN|3:16". */
export function parallelsOf(verse: string, table: CrossReferences): Parallel[] {
  const key = verse.trim().replace(/^([^.|]*)\.([^.|]*)\.([^.|]*)$/, '$1|$2:$3');
  const entries = key.includes('|') ? (table[key] ?? []) : [];
  return [...new Set(entries)]
    .filter((entry) => entry !== key)
    .slice(0, MAX_REFS)
    .map(parallelOf);
}

function parallelOf(entry: TopicRef): Parallel {
  const [book = '', place] = entry.split('|');
  if (place === undefined) return { passage: entry, ref: entry, canonical: entry };
  const [first = ''] = place.split('-');
  const name = englishName(book);
  return {
    passage: `${name} ${place}`,
    ref: `${name} ${first}`,
    canonical: `${book}.${first.replace(':', '.')}`,
  };
}
