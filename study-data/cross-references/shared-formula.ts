import { countVerses, stemsOf } from './likeness';
import type { Passage } from './quotations';
import { type Links, neighboursOf } from './rank';

/** The Treasury relates all sayings that begin so to each other, whatever they say. */
const FORMULA = /\bverily,? i say unto (?:you|thee)/i;
/** A word that stands in more verses than this says little about any of them. */
const RARE = 600;

/**
 * Tells whether two verses are related by nothing but that formula: they have no telling word in common beside it, and no
 * verse without it is related to both.
 */
export function createSharedFormula(
  links: Links,
  passages: Passage[],
): (verse: number, target: number) => boolean {
  const neighbours = neighboursOf(links.map((list) => new Set(list)));
  const haveFormula = passages.map(({ text }) => FORMULA.test(text));
  const words = passages.map(({ text }) => stemsOf(text));
  const counts = countVerses(words);
  const haveTellingWord = (verse: number, target: number) =>
    !!words[verse]?.some((word) => (counts.get(word) ?? 0) <= RARE && words[target]?.includes(word));
  const meetWithout = (verse: number, target: number) =>
    !!neighbours[verse]?.some((between) => !haveFormula[between] && neighbours[target]?.includes(between));

  return (verse, target) =>
    !!haveFormula[verse] &&
    !!haveFormula[target] &&
    !haveTellingWord(verse, target) &&
    !meetWithout(verse, target);
}
