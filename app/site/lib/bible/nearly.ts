import { nearestWord } from '../basics/misspelt';
import { fillerMeant, isFiller, isNoun } from './filler';
import { inOneSpelling, isNumber } from './spellings';
import { areAkin, stem } from './stem';

/** Whatever holds less than this of a query, or of what the best one holds, isn't meant. */
export const ENOUGH = 0.5;
const NEAR_BEST = 0.8;

interface Weights {
  /** How much a word counts that no entry has, beside one that a single entry has. */
  unknown: number;
  /** The same of a number. */
  number: number;
  /** What a slip may cost, at most, in a word that is known: `nearestWord` tells it. */
  slip: number;
}

/** "Damascus road" means Damascus. */
const USUAL: Weights = { unknown: 0.5, number: 1, slip: 0 };

/** What each text tells. It is taken apart once: there may be thousands, and they are searched at every key. */
const known = new WeakMap<object, { text: string; stems: Set<string> }>();

/**
 * What holds most of a query's telling words, in any form, order and spelling, also misspelt ones. Where none has a word,
 * another that is made of the same stands for it: "prayer" for "praying". Those count most that few have. The best come
 * first. `textOf` gives what is searched of each, and `share` says how much of the query it has to hold: 1 for all of it. What `isWord`
 * knows is no slip, though the list hasn't got it: "food" isn't meant to be "flood".
 */
export function nearlyIn<One extends object>(
  list: One[],
  query: string,
  textOf: (one: One) => string,
  share = ENOUGH,
  isWord = (_word: string) => false,
  weights = USUAL,
): One[] {
  const entries = list.map((one) => {
    const text = textOf(one);
    const before = known.get(one);
    const stems = before?.text === text ? before.stems : stemsIn(text);
    if (stems !== before?.stems) known.set(one, { text, stems });
    return { one, stems };
  });
  const timesOf = (wanted: string) =>
    entries.reduce((times, { stems }) => (stems.has(wanted) ? times + 1 : times), 0);
  const wanted = [...new Set(lettersIn(query))].flatMap((word) => {
    // "In-laws" have nothing to do with the law.
    if (isFiller(word) && opensCompound(word, query))
      return { meant: `-${word}`, weight: weights.unknown * Math.log(list.length + 1) };
    const isMissing = stemsOf(word).some((one) => timesOf(one) === 0);
    if (isMissing && !isWord(word) && isSmallSlip(word)) return [];
    const isUnknown = isMissing && word.length > 3;
    const isThere = (other: string) => entries.some(({ stems }) => stems.has(other));
    const hasAll = (other: string) => stemsOf(other).length > 0 && stemsOf(other).every(isThere);
    const mostCost = isWord(word) ? weights.slip : undefined;
    const nearest = (one: string) => nearestWord(one, wordsOfTexts(), mostCost, hasAll);
    const isKin = ([other]: [string, number]) =>
      other.startsWith(word.slice(0, 3)) && areAkin(word, other) && hasAll(other);
    const akin = () => wordsOfTexts().find(isKin)?.[0];
    // "Farisees" may stand there as one.
    const slipFor = () =>
      mostCost === 0 ? undefined : (nearest(word) ?? nearest(word.replace(/(?<=[^s])s$/, '')));
    const meant = isUnknown && (akin() ?? slipFor());
    const worth = inOneSpelling(word).split(' ').every(isNumber) ? weights.number : 1;
    return stemsOf(meant || word).map((meant) => {
      const times = timesOf(meant);
      const rarity = Math.log((list.length + 1) / ((times || 1) + 0.5)) * worth;
      return { meant, weight: times > 0 ? rarity : rarity * weights.unknown };
    });
  });
  const total = wanted.reduce((sum, { weight }) => sum + weight, 0);
  const scored = entries.map(({ one, stems }) => ({
    one,
    score: wanted.reduce((sum, { meant, weight }) => (stems.has(meant) ? sum + weight : sum), 0),
  }));
  const best = scored.reduce((most, { score }) => Math.max(most, score), 0);
  const least = Math.max(total * share, best * NEAR_BEST);
  return scored
    .filter(({ score }) => score > 0 && score >= least)
    .sort((a, b) => b.score - a.score)
    .map(({ one }) => one);
}

/** Whether a word is a slip for a small one, which tells nothing: "abuot". But "three" isn't "there", nor is Sue a "use". */
const isSmallSlip = (word: string) => fillerMeant(word)?.[0] === word[0] && !isNumber(word);

const opensCompound = (word: string, text: string) =>
  new RegExp(`(?<!\\p{L})${word}-\\p{L}`, 'iu').test(text);

/** What a text tells, without the forms and spellings of its words. */
export function stemsIn(text: string): Set<string> {
  const stems = new Set<string>();
  for (const word of lettersIn(text)) {
    const bare = word.replace(/'s?$/, '');
    written.words.add(bare).add(bare.replace(/(?<=[^s])s$/, ''));
    for (const one of stemsOf(word)) stems.add(one);
  }
  return stems;
}

/** In any script. To ask what is a letter takes four times as long. The 10 of a verse or an hour, "10:25", is no ten. */
const lettersIn = (text: string): string[] => {
  const words =
    text
      .toLowerCase()
      .replace(/[‘’ʼ]/g, "'")
      .replace(/(?<=\d),(?=\d{3})/g, '')
      .match(/\d+:[\d:-]+|[a-z\d'\u00c0-\u1fff\u2c00-\uffff]+/g) ?? [];
  // No small word has a plural.
  return words.map((word, place) => (isNoun(word, place, words) ? `${word}s` : word));
};

/** The words of all texts, any of which a misspelt one may be meant for. */
const written = { words: new Set<string>(), listed: [] as [string, number][] };

function wordsOfTexts(): [string, number][] {
  const { words, listed } = written;
  if (listed.length !== words.size) written.listed = [...words].map((word) => [word, 0]);
  return written.listed;
}

/** What a word tells: nothing for a small one, and two things for "5000". */
const told = new Map<string, string[]>();

function stemsOf(word: string): string[] {
  const before = told.get(word);
  if (before) return before;
  // In one spelling, "will" is like "wilful".
  const words = isFiller(word) ? [] : inOneSpelling(word).split(' ');
  const stems = words.filter((one) => !isFiller(one)).map(stem);
  told.set(word, stems);
  return stems;
}
