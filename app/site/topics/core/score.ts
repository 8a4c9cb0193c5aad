import { isWithin } from '../../lib/basics/misspelt';
import type { ParsedQuery, QueryTerm } from './query';

/** From this length on, a word is also found inside others, or misspelt. A shorter one would be found too easily. */
const LONG_WORD = 6;
const PHRASE_SCORE = 40;
const SCORE_PER_HIT = 15;

/**
 * How well a topic's search form fits a query: above 0 where it matches, -1 where it is ruled out. It runs for every
 * topic at each pause in typing, so what is cheap to rule out comes first.
 */
export function scoreTopicParsed(slug: string, { must, should, not, phrases }: ParsedQuery): number {
  for (const term of not) if (excludes(term, slug)) return -1;
  for (const phrase of phrases) if (!slug.includes(phrase)) return -1;

  let total = 0;
  for (const term of must) {
    const score = term.phrase ? PHRASE_SCORE : termScore(term, slug);
    if (score === 0) return -1;
    total += score;
  }
  let hits = 0;
  for (const term of should) {
    const score = termScore(term, slug);
    if (score > 0) hits++;
    total += score;
  }
  return hits > 1 ? total + SCORE_PER_HIT * hits : total;
}

const wordsOf = (slug: string) => slug.split(' ');

function excludes({ tok, phrase }: QueryTerm, slug: string): boolean {
  return slug.includes(tok) && (phrase || tok.length >= LONG_WORD || wordsOf(slug).includes(tok));
}

function termScore({ tok, stem = tok }: QueryTerm, slug: string): number {
  // The stem is the word's beginning: a name without it can only be a misspelling away.
  const score = slug.includes(stem) ? literalScore(tok, stem, slug) : 0;
  return score || (tok.length >= LONG_WORD ? misspeltScore(tok, slug) : 0);
}

/** Scores how a name holds a word: from the whole name down to a part of one of its words. */
function literalScore(tok: string, stem: string, slug: string): number {
  const words = wordsOf(slug);
  if (slug === tok) return 200;
  if (words.includes(tok)) return 100;
  if (slug.startsWith(tok)) return 70;
  if (words.some((word) => word.startsWith(tok))) return 55;
  // This finds the words of the same stem, too.
  const kindred = stem.length >= 4 ? words.find((word) => word.startsWith(stem)) : undefined;
  if (kindred) return kindred === stem ? 60 : 45;
  return tok.length >= LONG_WORD && slug.includes(tok) ? 30 : 0;
}

function misspeltScore(tok: string, slug: string): number {
  const words = wordsOf(slug);
  if (words.some((word) => isWithin(1, word, tok))) return 20;
  return tok.length >= 8 && words.some((word) => isWithin(2, word, tok)) ? 8 : 0;
}
