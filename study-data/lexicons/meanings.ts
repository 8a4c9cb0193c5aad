import { isFiller } from '../../app/site/lib/bible/filler';
import type { Lexicons } from '../../app/site/lib/bible/lexicon';
import type { MemoryAids } from '../../app/site/lib/bible/remembered';
import { stem } from '../../app/site/lib/bible/stem';

/** By the stem of an English word, the numbers of the entries that explain or render theirs by it. */
export function meaningsOf(lexicons: Lexicons): MemoryAids['meanings'] {
  const numbers = new Map<string, Set<string>>();
  for (const [language, lexicon] of Object.entries(lexicons)) {
    for (const [number, { def = '', kjv = '' }] of Object.entries(lexicon)) {
      for (const word of `${def} ${kjv}`.toLowerCase().match(/[a-z]{2,}/g) ?? []) {
        if (isFiller(word)) continue;
        const shared = stem(word);
        numbers.set(shared, (numbers.get(shared) ?? new Set()).add(language + number));
      }
    }
  }
  return Object.fromEntries([...numbers].map(([stem, own]) => [stem, [...own].join(' ')]));
}
