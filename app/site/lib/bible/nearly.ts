import { nearestWord } from '../basics/misspelt';
import { isFiller, tellingWords } from './filler';
import { stem } from './stem';

/** Whatever holds less than this of a query, or of what the best one holds, isn't meant. */
const ENOUGH = 0.5;
/** How much a word counts that no entry has, beside one that a single entry has: "damascus road" means Damascus. */
const UNKNOWN = 0.5;
const NEAR_BEST = 0.8;

/**
 * Makes the search of a short list by words in any form and order, also misspelt ones. Those count most that few entries
 * have. The best come first.
 */
export function createNearlySearch<One>(list: One[], textOf: (one: One) => string): (query: string) => One[] {
  const entries = list.map((one) => {
    const words = tellingWords(textOf(one));
    return { one, words, stems: new Set(words.map(stem)) };
  });
  const known = new Map(entries.flatMap(({ words }) => words.map((word) => [word, 0])));
  const timesOf = (wanted: string) => entries.filter(({ stems }) => stems.has(wanted)).length;

  return (query) => {
    const words = tellingWords(query).filter((word) => !isFiller(word));
    const wanted = words.map((word) => {
      const own = stem(word);
      const times = timesOf(own);
      const meant = times > 0 || word.length < 4 ? own : stem(nearestWord(word, known) ?? word);
      const found = timesOf(meant);
      const rarity = Math.log((list.length + 1) / ((found || 1) + 0.5));
      return { meant, weight: found > 0 ? rarity : rarity * UNKNOWN };
    });
    const total = wanted.reduce((sum, { weight }) => sum + weight, 0);
    const scored = entries.map(({ one, stems }) => ({
      one,
      score: wanted.reduce((sum, { meant, weight }) => (stems.has(meant) ? sum + weight : sum), 0),
    }));
    const least = Math.max(total * ENOUGH, NEAR_BEST * Math.max(0, ...scored.map(({ score }) => score)));
    return scored
      .filter(({ score }) => score > 0 && score >= least)
      .sort((a, b) => b.score - a.score)
      .map(({ one }) => one);
  };
}
