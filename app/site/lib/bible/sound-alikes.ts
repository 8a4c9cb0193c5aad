import { grouped } from '../basics/grouped';
import { asHeard, beginningsLike, byBeginning } from '../basics/misspelt';
import { whenNeeded } from '../basics/when-needed';
import { isFiller, smallWords, wordsIn } from './filler';
import {
  eachWordOf,
  isName,
  placesWritten,
  standsWith,
  vocabulary,
  vocabularySize,
  writtenWords,
} from './numbered-text';
import { inOldWords, spellingsOf } from './spellings';
import { stem } from './stem';

/** How the first vowels of a word may sound, by what is written from there on; a capital is a long one. */
const VOWELS: [written: RegExp, sounds: string][] = [
  [/^[ao]u?ght/, 'o'],
  [/^(?:eigh|aigh|ai|ay|ey)/, 'A'],
  [/^(?:igh|ied?$)/, 'I'],
  [/^ei/, 'AE'],
  [/^ear/, 'E'],
  [/^ea/, 'EeA'],
  [/^ee|^ie/, 'E'],
  [/^oy|^oi/, 'Y'],
  [/^oa|^oe/, 'O'],
  [/^oo|^ew/, 'UO'],
  [/^ou/, 'WUO'],
  [/^ow/, 'WO'],
  [/^u[ei]/, 'U'],
  [/^a[uw]/, 'o'],
  [/^a(?=[^aeiouy]+(?:e|le)s?$)/, 'A'],
  [/^e(?=[^aeiouy]es?$)/, 'Ee'],
  [/^[iy](?=[^aeiouy]+(?:e|le)s?$)/, 'I'],
  [/^o(?=[^aeiouy]es?$)|^o$/, 'O'],
  [/^u(?=[^aeiouy]es?$)/, 'U'],
  [/^a(?=[^aeiouy][aeiouy])/, 'aA'],
  [/^e(?=[^aeiouy][aeiouy])|^e$/, 'eE'],
  [/^[iy](?=[^aeiouy]?[aeiouy])|^y/, 'iI'],
  [/^o(?=[^aeiouy][aeiouy])/, 'oO'],
  [/^u(?=[^aeiouy][aeiouy])/, 'uU'],
  [/^a/, 'a'],
  [/^e/, 'e'],
  [/^i/, 'i'],
  [/^[ou]/, 'ou'],
];

/** How a word's first vowels may sound. */
function vowelsOf(word: string): string {
  if (/[bptw]ear/.test(word)) return 'EA'; // but not "fear"
  const rest = /(?!^y)[aeiouy].*/.exec(word)?.[0] ?? '';
  return VOWELS.find(([written]) => written.test(rest))?.[1] ?? '';
}

/** A word's consonants, with a mark for the vowels between them: "s_l" for "sail" and "sale". */
const frameOf = (word: string): string =>
  asHeard(word.replace(/^wr/, 'r').replace(/^wh(?!o)/, 'w'))
    .replace(/(?<=[aeiou])gh/g, '')
    .replace(/th/g, '0')
    .replace(/sh/g, '1')
    .replace(/ch/g, '2')
    .replace(/(?<=[^aeiou])le(?=s?$)/, 'el')
    .replace(/(?<=[aeiouy].*[^aeiouy])e(?=s?$)/, '')
    .replace(/(?!^[wy])[aeiouyw]+h?/g, '_');

/** Each word is heard once, when the first that begins like it is looked for: all of them would hold up a search. */
const frames = new Map<string, string>();

function frameHeard(word: string): string {
  const frame = frames.get(word) ?? frameOf(word);
  frames.set(word, frame);
  return frame;
}

const costOf = (word: string) => writtenWords().get(word) ?? 1;

/** With so much speaking against it, a word is rare in the text, so that another may be meant; but none that is rarer still. */
const RARE = 0.2;
const RARER = 0.15;

/** The words of the text that sound like a rare one: "steal" for "steel". */
function soundingLike(word: string): string[] {
  if (word.length < 3 || isFiller(word) || isName(word) || costOf(word) < RARE) return [];
  return heardAs(word).filter((other) => costOf(other) < costOf(word) + RARER);
}

const smallByFrame = whenNeeded(() => grouped(smallWords(), frameOf));

/** The small words that sound like one: "know" for "no", and "there" for "their". */
export const smallWordsLike = (word: string): string[] =>
  (smallByFrame().get(frameOf(word)) ?? []).filter((other) => other !== word && sharesVowels(word, other));

/** Whether two words sound the same: "sun" and "son". */
export const soundAlike = (word: string, other: string): boolean =>
  frameOf(word) === frameOf(other) && sharesVowels(word, other);

const sharesVowels = (word: string, other: string) =>
  [...vowelsOf(word)].some((sound) => vowelsOf(other).includes(sound));

function heardAs(word: string): string[] {
  const [frame, vowels] = [frameOf(word), [...vowelsOf(word)]];
  const written = byBeginning(writtenWords());
  const known = [...beginningsLike(word)].flatMap((letter) => written.get(letter) ?? []);
  return known.flatMap(([other]) =>
    frameHeard(other) === frame &&
    stem(other) !== stem(word) &&
    vowels.some((sound) => vowelsOf(other).includes(sound))
      ? other
      : [],
  );
}

/** One search asks for the same text several times. The answer holds until more of the Bible is read. */
const latest = { typed: '', words: 0, meant: '' };

/**
 * A text with the words that are meant by those that only sound alike, by what stands beside them in the Bible: "thou shalt
 * not steel", "Cane and Able".
 */
export function asMeantByEar(text: string): string {
  const words = vocabularySize();
  if (latest.words === words && [latest.typed, latest.meant].includes(text)) return latest.meant;
  const others = meantByEar(wordsIn(text));
  const meant = text.replace(/[a-z]+/gi, (word) => others.get(word.toLowerCase()) ?? word);
  Object.assign(latest, { typed: text, words, meant });
  return meant;
}

function meantByEar(words: string[]): Map<string, string> {
  const telling = words.filter((word) => !isFiller(word));
  const [first, second, third] = telling;
  if (first && second && !third && words.includes('and')) return pairMeant(first, second);
  const meant = words.map((word, at) => [word, meantAt(at, words)] as const);
  return new Map(meant.flatMap(([word, other]) => (other ? [[word, other]] : [])));
}

/** Two that are named together stand in one verse. */
function pairMeant(...pair: [string, string]): Map<string, string> {
  const alike = pair.map(soundingLike);
  const [one, other] = pair;
  if (alike.every(({ length }) => length === 0) || standsWith(stemsOf(other))(one)) return new Map();
  for (const [at, word] of pair.entries()) {
    const isBeside = standsWith(stemsOf(pair[1 - at] ?? ''));
    const meant = alike[at]?.find(isBeside);
    if (meant) return new Map([[word, meant]]);
  }
  const [names = [], others = []] = pair.map((word) => heardAs(word).filter(isName));
  for (const name of names) {
    const partner = others.find(standsWith([stem(name)]));
    if (partner)
      return new Map([
        [one, name],
        [other, partner],
      ]);
  }
  return new Map();
}

/** The neighbours of which two have to stand there, too. */
const BESIDE = [
  [-2, -1],
  [-1, 1],
  [1, 2],
] as const;

/** The word that is meant at a place among others: it stands in the Bible between the same ones, and the typed one never does. */
function meantAt(at: number, words: string[]): string | undefined {
  const typed = words[at] ?? '';
  const alike = soundingLike(typed);
  if (alike.length === 0) return undefined;
  const placesOf = (word = '') => stemsOf(word).flatMap((one) => vocabulary.get(one) ?? []);
  const beside = new Map([-2, -1, 1, 2].map((step) => [step, new Set(placesOf(words[at + step]))]));
  const wanted = new Map(
    [typed, ...alike].flatMap((word) => placesWritten(word).map((place) => [place, word] as const)),
  );
  /** Beside which of its neighbours each of them stands. */
  const found = new Map<string, Set<number>>();
  eachWordOf(wanted, (word, wordAt) => {
    const isThere = (step: number) => beside.get(step)?.has(wordAt(step));
    const steps = BESIDE.filter((steps) => steps.every(isThere)).flat();
    if (steps.length > 0) found.set(word, new Set([...(found.get(word) ?? []), ...steps]));
  });
  const [[meant, steps] = []] = [...found].sort(([, a], [, b]) => b.size - a.size);
  if (!meant || !steps || steps.size === found.get(typed)?.size) return undefined;
  // Small words stand beside many others.
  const telling = [...steps].filter((step) => !isFiller(words[at + step] ?? ''));
  const least = vocabulary.has(stem(typed)) ? 2 : 1;
  return steps.size > 2 || (telling.length >= least && !isFiller(meant)) ? meant : undefined;
}

const stemsOf = (word: string) => inOldWords(word).split('|').flatMap(spellingsOf).map(stem);
