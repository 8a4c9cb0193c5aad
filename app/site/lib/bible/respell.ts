import { asHeard, byBeginning, isWithin, nearestWord, withLostS } from '../basics/misspelt';
import { onceEach } from '../basics/once-each';
import { whenNeeded } from '../basics/when-needed';
import { fillerMeant, isFiller, tellingWords } from './filler';
import { isName, standsWith, vocabulary, writtenWords } from './numbered-text';
import type { MemoryAids } from './remembered';
import { spellingsOf, todaysWords } from './spellings';
import { familyOf, stem } from './stem';

type Meanings = MemoryAids['meanings'];

/** Of three letters too many words are made by one slip: "dad" isn't meant to be "did". */
const LONG_ENOUGH = 4;

/** With so few letters, many stems are near to each other. */
const MOST_LIKE_OTHERS = 5;

/**
 * The word of the text that sounds the same, where only lexicons have the stem, or somebody is called so: "climed" is no form of the
 * rare "clime", but "climbed", and "maried" none of "Mary".
 */
function heardInText(word: string): string | undefined {
  const isInText = (one: string) => vocabulary.has(one) && !isName(one);
  if (!/(?:ed|ing)$/.test(word) || spellingsOf(word).some((one) => isInText(stem(one)))) return undefined;
  const sound = asHeard(word);
  return [...writtenWords().keys()].find((one) => isWithin(2, word, one) && asHeard(one) === sound);
}

/**
 * The known word that is nearest to a misspelt one, or the form of one that sounds the same, though nothing has it: "worying" is meant to be
 * "worrying", and not "whoring".
 */
function nearestForm(word: string, known: [string, number][]): string | undefined {
  const nearest = nearestWord(word, known);
  const sound = asHeard(word);
  const [ending] = /(?:ed|ing)$/.exec(word) ?? [];
  if (!ending || (nearest && asHeard(nearest) === sound)) return nearest;
  const forms = (byBeginning(known).get(word.charAt(0)) ?? []).map(([one]) => one + ending);
  return forms.find((one) => one !== word && isWithin(2, word, one) && asHeard(one) === sound) ?? nearest;
}

/** Whether a word is a small one, or stands in the Bible's text or its lexicons, in whatever form and spelling. */
export const isKnownWord = (word: string, meanings: Meanings): boolean =>
  isFiller(word) || spellingsOf(word).some((one) => vocabulary.has(stem(one)) || stem(one) in meanings);

const stemsOf = onceEach((meanings: Meanings) => new Map(Object.keys(meanings).map((one) => [one, 0])));

/** All that a misspelt word may be meant for. They are put together once, until more of the text is read. */
const wordsWith = onceEach((written: Map<string, number>) =>
  onceEach((others: Map<string, number>) => [...written, ...todaysWords, ...others]),
);
const NO_OTHERS = new Map<string, number>();

/**
 * Tells of a text's words what they are meant to be. A misspelt one is one of the Bible's text or of the `others`, or else
 * the stem of another form, as for "shipwreked". What is near to none stays.
 */
export function respellIn(text: string, meanings: Meanings, others = NO_OTHERS) {
  // Nobody asks for a small word alone: "dna" isn't meant to be "and".
  const isAlone = !/\s/.test(text.trim());
  const isBeside = whenNeeded(() => standsWith(tellingWords(text).map(stem)));
  return (word: string): string => {
    const whole = withLostS(word, (one) => others.has(one) || writtenWords().has(one));
    if (whole) return whole;
    const isKnown = others.has(word) || others.has(stem(word)) || isKnownWord(word, meanings);
    if (isKnown) return heardInText(word) ?? word;
    if (word.length < LONG_ENOUGH) return (!isAlone && fillerMeant(word)) || word;
    const own = stem(word);
    const root = familyOf(own);
    // What is left of "delegation" is too short to tell.
    const isTelling = own.length > MOST_LIKE_OTHERS;
    const known = wordsWith(writtenWords())(others);
    const nearest = nearestForm(word, known);
    // No martyr stands beside Mary: there, "marther" is Martha.
    const isApart = !isAlone && nearest && writtenWords().has(nearest) && !isBeside()(nearest);
    return (
      (isApart ? nearestWord(word, known, undefined, isBeside()) : undefined) ??
      nearest ??
      (isTelling ? nearestWord(own, stemsOf(meanings)) : undefined) ??
      // "Pentacostal" is made of Pentecost.
      (root !== own && root.length > MOST_LIKE_OTHERS ? nearestWord(root, known) : undefined) ??
      word
    );
  };
}
