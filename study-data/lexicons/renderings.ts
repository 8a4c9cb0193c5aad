import { withoutBrackets } from '../../app/site/lib/bible/lexicon';
import { IRREGULAR_FORMS } from '../../app/site/lib/bible/stem';
import { textPlaces, type VerseRow } from '../../app/site/lib/bible/verse-text';

/** How often the text renders a Strong's number by a word. */
export type RenderingCounts = Map<string, Map<string, number>>;

/** By default, a word's forms count as one: "love", "loved" and "loveth". */
export function countRenderings(rows: VerseRow[], formOf = stemOf): RenderingCounts {
  const counts: RenderingCounts = new Map();
  for (const [, , tokens, strongs = {}] of rows) {
    for (const place of textPlaces(tokens)) {
      const number = strongs[place];
      if (!number) continue;
      const words = counts.get(number) ?? new Map<string, number>();
      const form = formOf(tokens[place] ?? '');
      counts.set(number, words.set(form, (words.get(form) ?? 0) + 1));
    }
  }
  return counts;
}

/**
 * Renderings by how often the text has them: of one word's forms the usual first, "hand" before "handed", and "sin" before
 * "offer for sin". Those that the text lacks stay in their order, after the others.
 */
export function mostFrequentFirst(
  terms: string[],
  counts = new Map<string, number>(),
  /** The same by each form of a word. */
  forms = new Map<string, number>(),
): string[] {
  const named = new Set(terms.flatMap(tellingWords).map((word) => word.toLowerCase()));
  const timesIn = (word: string) => counts.get(stemOf(word)) ?? 0;
  /** "Bear" stands for "bare" and "bearing" as well, and for "born" even where that is a rendering of its own. */
  const timesAsSuch = (word: string) => {
    const base = IRREGULAR_FORMS.get(word);
    if (base && base !== 'be' && named.has(base)) return 0;
    const others = base
      ? []
      : [...forms].filter(([form]) => !named.has(form) && stemOf(form) === stemOf(word));
    return others.reduce((sum, [, times]) => sum + times, forms.get(word) ?? 0);
  };
  const weightOf = (term: string) => {
    const words = tellingWords(term).map((word) => word.toLowerCase());
    const most = Math.max(0, ...words.map(timesIn));
    const asSuch = Math.max(0, ...words.filter((word) => timesIn(word) === most).map(timesAsSuch));
    return most && most + asSuch / (most + 1) - words.length / 100;
  };
  const weights = new Map(terms.map((term) => [term, weightOf(term)]));
  return terms.toSorted((a, b) => (weights.get(b) ?? 0) - (weights.get(a) ?? 0));
}

/** Of "be able" and "come to pass", "able" and "pass" count: the other words are in many renderings. */
const LIGHT = new Set(
  'a an the be to of in on up down out at by for with from into unto upon over through about round one it self come go make have do again back away forth off together'.split(
    ' ',
  ),
);

export const isLight = (word: string) => LIGHT.has(word.toLowerCase());

/** The words of a rendering that say what it means, of those outside its brackets. */
export function tellingWords(term: string): string[] {
  const words = withoutBrackets(term).match(/[A-Za-z]+/g) ?? [];
  const telling = words.filter((word) => !isLight(word));
  return telling.length > 0 ? telling : words;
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
