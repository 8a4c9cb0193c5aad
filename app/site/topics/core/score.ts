import { stem } from '../../lib/bible/stem';
import type { ParsedQuery, QueryTerm } from './query';

/** From this length on, a word also excludes what has it inside another. */
const LONG_WORD = 6;
const PHRASE_SCORE = 40;
const SCORE_PER_HIT = 15;

/** How well a topic's search form fits a query with operators: above 0 where it matches, -1 where it is ruled out. */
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

/** Scores how a name holds a word: from the whole name down to the beginning of one of its words. */
function termScore({ tok, stem: wanted }: QueryTerm, slug: string): number {
  // All forms of a word begin alike.
  if (!slug.includes(tok.slice(0, 2))) return 0;
  const words = wordsOf(slug);
  if (slug === tok) return 200;
  if (words.includes(tok)) return 100;
  if (words.some((word) => stem(word) === wanted)) return 60;
  return words.some((word) => word.startsWith(tok)) ? 55 : 0;
}
