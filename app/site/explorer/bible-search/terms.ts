import type { TextTerms } from '../../lib/bible/text-search';

const TOKEN = /(-?)(?:["“”]([^"“”]+)["“”]|(\S+))/g;
/** Words of a query that say nothing, since a verse must have every term anyway. */
const CONNECTIVES = new Set(['and', 'or', 'not']);

/** Reads a query: words, "exact phrases", and with a "-" before them those that a verse must not have. */
export function parseTerms(query: string): Required<TextTerms> {
  const [pos, neg] = [new Set<string>(), new Set<string>()];
  for (const [, minus, phrase, word = ''] of query.toLowerCase().matchAll(TOKEN)) {
    const term = phrase ?? word.replace(/^["“”'([]+|[.,;:!?)\]]+$/g, '');
    if (!term) continue;
    if (minus) neg.add(term);
    else if (!CONNECTIVES.has(term)) pos.add(term);
  }
  return { pos: [...pos], neg: [...neg] };
}
