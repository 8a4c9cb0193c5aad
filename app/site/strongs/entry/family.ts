import { entryOf, type Lexicons, parseStrongsId } from '../../lib/bible/lexicon';

export interface WordFamily {
  /** The entries that the word's derivation names, of either language. */
  parentSids: string[];
  /** The entries of the word's language whose derivations name it. */
  childSids: string[];
}

export function buildWordFamily(id: string, lexicons: Partial<Lexicons>): WordFamily {
  const language = parseStrongsId(id)?.language ?? 'G';
  const named = entryOf(lexicons, id)?.derivation?.match(/\b[GH]\d{1,5}\b/g) ?? [];
  const namesIt = new RegExp(`\\b${id}\\b`);
  const derived = Object.entries(lexicons[language] ?? {})
    .filter(([, { derivation = '' }]) => namesIt.test(derivation))
    .map(([number]) => language + number);
  const others = (ids: string[]) => [...new Set(ids)].filter((other) => other !== id);
  return { parentSids: others(named), childSids: others(derived) };
}
