import type { TextTerms } from '../../lib/bible/text-search';

const TOKEN = /(-?)(?:"([^"]+)"|(\S+))/g;
/** Every term is required, so these say nothing. */
const CONNECTIVES = new Set(['and', 'or', 'not']);

/** Words, "exact phrases", and with a "-" before them those that a verse must not have. */
export function parseTerms(query: string): Required<TextTerms> {
  const [pos, neg] = [new Set<string>(), new Set<string>()];
  for (const [, minus, phrase, word = ''] of query.toLowerCase().matchAll(TOKEN)) {
    const term = phrase ?? word.replace(/^["'([]+|[.,;:!?)\]]+$/g, '');
    if (!term) continue;
    if (minus) neg.add(term);
    else if (!CONNECTIVES.has(term)) pos.add(term);
  }
  return { pos: [...pos], neg: [...neg] };
}
