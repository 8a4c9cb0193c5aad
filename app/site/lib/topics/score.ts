import type { ParsedQuery, QueryTerm } from './query';

/** A shorter word is too easily found inside another, or mistaken for one. */
const LONG_WORD = 6;
const PHRASE_SCORE = 40;
const SCORE_PER_HIT = 15;

/** How well a topic's search form fits a query: above 0 where it matches, -1 where it is ruled out. */
export function scoreTopicParsed(slug: string, { must, should, not, phrases }: ParsedQuery): number {
  const words = slug.split(/\s+/);
  const occurs = ({ tok, phrase }: QueryTerm) =>
    words.includes(tok) || ((phrase || tok.length >= LONG_WORD) && slug.includes(tok));
  if (not.some(occurs) || !phrases.every((phrase) => slug.includes(phrase))) return -1;

  const required = must.map((term) => (term.phrase ? PHRASE_SCORE : termScore(term, slug, words)));
  if (required.includes(0)) return -1;
  const hits = should.map((term) => termScore(term, slug, words)).filter((score) => score > 0);
  const bonus = hits.length > 1 ? SCORE_PER_HIT * hits.length : 0;
  return [...required, ...hits].reduce((sum, score) => sum + score, bonus);
}

/** From the whole name down to a likely misspelling of one of its words. */
function termScore({ tok, stem: root = '' }: QueryTerm, slug: string, words: string[]): number {
  if (slug === tok) return 200;
  if (words.includes(tok)) return 100;
  if (slug.startsWith(tok)) return 70;
  if (words.some((word) => word.startsWith(tok))) return 55;

  // A word's own stem is its beginning, so this finds the words of the same stem too.
  const kindred = root.length >= 4 ? words.find((word) => word.startsWith(root)) : undefined;
  if (kindred) return kindred === root ? 60 : 45;

  if (tok.length < LONG_WORD) return 0;
  if (slug.includes(tok)) return 30;
  const near = words.filter((word) => Math.abs(word.length - tok.length) <= 2);
  const distance = Math.min(...near.map((word) => lev(word, tok)));
  if (distance === 1) return 20;
  return distance === 2 && tok.length >= 8 ? 8 : 0;
}

/** How many letters have to be added, dropped or changed to make one word of the other. */
function lev(one: string, other: string): number {
  let above = Array.from({ length: other.length + 1 }, (_, column) => column);
  let row = [...above];
  for (let line = 1; line <= one.length; line++) {
    row[0] = line;
    for (let column = 1; column <= other.length; column++) {
      const changed = (above[column - 1] ?? 0) + Number(one[line - 1] !== other[column - 1]);
      row[column] = Math.min(changed, (above[column] ?? 0) + 1, (row[column - 1] ?? 0) + 1);
    }
    [above, row] = [row, above];
  }
  return above[other.length] ?? 0;
}
