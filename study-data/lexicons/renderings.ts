import { IRREGULAR_FORMS } from '../../app/site/lib/bible/stem';
import { textPlaces, type VerseRow } from '../../app/site/lib/bible/verse-text';

/** How often the text renders a Strong's number by a word. Its forms count as one: "love", "loved" and "loveth". */
export type RenderingCounts = Map<string, Map<string, number>>;

export function countRenderings(rows: VerseRow[]): RenderingCounts {
  const counts: RenderingCounts = new Map();
  for (const [, , tokens, strongs = {}] of rows) {
    for (const place of textPlaces(tokens)) {
      const number = strongs[place];
      if (!number) continue;
      const words = counts.get(number) ?? new Map<string, number>();
      const stem = stemOf(tokens[place] ?? '');
      counts.set(number, words.set(stem, (words.get(stem) ?? 0) + 1));
    }
  }
  return counts;
}

/**
 * Renderings by how often the text has them, and "sin" before "offer for sin"; those that it lacks stay in their order,
 * after the others.
 */
export function mostFrequentFirst(terms: string[], counts = new Map<string, number>()): string[] {
  const times = new Map(terms.map((term) => [term, timesOf(term, counts)]));
  return terms.toSorted((a, b) => (times.get(b) ?? 0) - (times.get(a) ?? 0));
}

/** Of "be able" and "come to pass", "able" and "pass" count: the other words are in many renderings. */
const LIGHT = new Set(
  'a an the be to of in on up down out at by for with from into unto upon over through about round one it self come go make have do again back away forth off together'.split(
    ' ',
  ),
);

function timesOf(term: string, counts: Map<string, number>): number {
  const words = withoutBrackets(term).match(/[A-Za-z]+/g) ?? [];
  const telling = words.filter((word) => !LIGHT.has(word.toLowerCase()));
  const times = (telling.length > 0 ? telling : words).map((word) => counts.get(stemOf(word)) ?? 0);
  const most = Math.max(0, ...times);
  return most && most - times.length / 100;
}

export function withoutBrackets(term: string): string {
  const bare = term.replace(/\([^()]*\)/g, '');
  return bare === term ? term : withoutBrackets(bare);
}

/**
 * What a token's forms have in common: "lov" of "love", "loved" and "loveth". Unlike in a search, "bodily" is another word
 * than "body".
 */
export function stemOf(token: string): string {
  const word = token.toLowerCase().replace(/'s?$|[^a-z]/g, '');
  const base = IRREGULAR_FORMS.get(word) ?? word.replace(/men$/, 'man');
  if (base.length < 3 || base === 'one') return base;
  return base
    .replace(/(?<=..)(?:(?<=[aeiouy].*)ings?|eth|edst|est|(?<!e)ed|es|s|e)$/, '')
    .replace(/([^aeiou])\1$/, '$1')
    .replace(/(?<=..)y$/, 'i');
}
