import { isFiller } from '../../app/site/lib/bible/filler';
import type { Lexicons } from '../../app/site/lib/bible/lexicon';
import type { MemoryAids } from '../../app/site/lib/bible/remembered';
import { stem } from '../../app/site/lib/bible/stem';

/** Such brackets tell of what a word is used, and not what it means: "tracked (with footprints of blood)". */
const USED_OF =
  /\((?:about|against|among|as|at|between|by|chiefly|especially|for|from|generally|in|like|mostly|of|often|on|through|to|upon|usually|when|where|with)\b[^)]*\)/g;

/** By the stem of an English word, the numbers of the entries that explain or render theirs by it. An English word that none does has none. */
export function meaningsOf(lexicons: Lexicons): MemoryAids['meanings'] {
  const numbers = new Map<string, Set<string>>();
  for (const [language, lexicon] of Object.entries(lexicons)) {
    for (const [number, { def = '', kjv = '' }] of Object.entries(lexicon)) {
      const stemsIn = (text: string) =>
        (text.toLowerCase().match(/[a-z]{2,}/g) ?? []).filter((word) => !isFiller(word)).map(stem);
      const meant = new Set(stemsIn(`${def.replace(USED_OF, ' ')} ${kjv}`));
      for (const one of stemsIn(`${def} ${kjv}`)) {
        const own = numbers.get(one) ?? new Set();
        numbers.set(one, meant.has(one) ? own.add(language + number) : own);
      }
    }
  }
  return Object.fromEntries([...numbers].map(([stem, own]) => [stem, [...own].join(' ')]));
}
