/*
 * Sorts the words and phrases of a typed query into what a topic must, may or must not match.
 * Phrases are taken out first, each leaving a mark, and put back as the rest is read word by word.
 */
import { isFiller } from '../../lib/bible/filler';
import { stem } from '../../lib/bible/stem';
import type { ParsedQuery, QueryTerm } from './query';

/** Stands in for a quoted phrase while the rest is taken apart. Nobody can type it. */
const PHRASE = '\uE000';

/** Reads keywords with AND, OR, "quoted phrases" and -exclusions, of phrases too. */
export function parseQuery(text: string, respell = (word: string) => word): ParsedQuery {
  const quoted: string[] = [];
  const rest = text.replace(/((?<!\S)-)?["“”]([^"“”]+)["“”]/g, (_, minus = '', phrase: string) => {
    quoted.push(phrase.toLowerCase().trim());
    return ` ${minus}${PHRASE} `;
  });
  // Phrases are gone by now, so an “OR” within quotes doesn't count. If both stand, OR wins.
  const mode = /\bOR\b/.test(rest) ? 'OR' : /\bAND\b/.test(rest) ? 'AND' : 'NL';
  const query: ParsedQuery = { must: [], should: [], not: [], phrases: [], mode };

  for (const token of rest.replace(/\b(?:and|or)\b/gi, ' ').split(/\s+/)) {
    // Marks stand in the order of `quoted`, so each takes the next phrase.
    const term = token.endsWith(PHRASE) ? phraseTerm(quoted.shift()) : wordTerm(token, respell);
    if (!term) continue;
    if (token.startsWith('-')) {
      query.not.push(term);
    } else {
      (term.phrase || mode === 'AND' ? query.must : query.should).push(term);
      if (term.phrase) query.phrases.push(term.tok);
    }
  }
  // A single wanted word is no choice among several, so “faith” alone becomes a must.
  return mode === 'NL' && query.should.length === 1 ? { ...query, must: query.should, should: [] } : query;
}

function phraseTerm(phrase?: string): QueryTerm | undefined {
  return phrase ? { tok: phrase, phrase: true } : undefined;
}

function wordTerm(token: string, respell: (word: string) => string): QueryTerm | undefined {
  const word = token.toLowerCase().replace(/[^a-z0-9']/g, '');
  if (word.length < 2 || isFiller(word)) return undefined;
  const tok = respell(word);
  return { tok, stem: stem(tok) };
}
