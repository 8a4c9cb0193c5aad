import { isWithin } from '../../lib/basics/misspelt';
import { tellingWords } from '../../lib/bible/filler';
import { type LexiconWord, wordOf, wordsSpelt } from '../../lib/bible/lexicon-words';
import { respellIn } from '../../lib/bible/respell';
import { stem } from '../../lib/bible/stem';
import { FEW, lexiconOf } from '../../topics/core/lexicon';
import { inEnglish } from '../../topics/core/spanish';
import type { AnswerSources } from './answers';

/** A Greek or Hebrew word that a text has in English letters. */
interface Original extends LexiconWord {
  typed: string;
  /** Whether the text's own answers come first: "agape" is asked for as love, and Hesed is also a man. */
  isKnown: boolean;
}

/** In a longer text, such a word is rather a slip of the keys. */
const MOST_WORDS = 3;
/** With fewer letters, too many things sound alike. */
const LONG = 5;
const SHORTEST = 3;

/** The Greek and Hebrew words in a text: "koinonia", "what does hesed mean", "ruach elohim". */
export function originalsIn(text: string, sources: AnswerSources): Original[] {
  const words = tellingWords(text);
  // Beside other Spanish words, "pega" is one, too.
  const isSpanish = tellingWords(inEnglish(text, isEnglishIn(sources))).join() !== words.join();
  if (words.length > MOST_WORDS || isSpanish) return [];
  return words.flatMap((word) => {
    const meant = originalsOf(word, sources).filter(
      ({ isExact }) => words.length === 1 || (isExact && word.length > SHORTEST),
    );
    // Of one sound, the lexicons have many words: the most frequent of each language will do.
    return meant.filter(({ id }, place) => meant.findIndex((one) => one.id[0] === id[0]) === place);
  });
}

/** A text with what its Greek and Hebrew words mean. */
export const withMeanings = (text: string, originals: Original[]): string =>
  originals.reduce(
    (rest, { typed, gloss }) => rest.replace(typed, firstOf(gloss)),
    tellingWords(text).join(' '),
  );

function originalsOf(typed: string, sources: AnswerSources): Original[] {
  if (typed.length < SHORTEST || isEnglishIn(sources)(typed)) return [];
  const lexicon = lexiconOf(sources.index);
  const topics = lexicon.topicsFor(stem(typed), typed) ?? [];
  const isKnown = lexicon.words.has(typed) || topics.length > 0;
  if (topics.some(({ s, r }) => s === typed && r >= FEW)) return [];
  const isNamed = topics.some(({ s }) => s === typed);
  const alike = wordsSpelt(typed, sources.lexicon);
  const isInText = ({ gloss }: LexiconWord) => firstOf(gloss).toLowerCase() === typed;
  // "Selah" stands in the text, and is nobody's name either.
  if (!isNamed && alike.some(isInText)) return [];
  const found = alike.filter((word) => {
    const { id, gloss, isExact } = word;
    if (isInText(word)) return false;
    if (isKnown && !isNamed) return topics.some(({ s }) => s === firstOf(gloss).toLowerCase());
    if (isExact) return typed.length > SHORTEST || id.startsWith('G');
    return !isNamed && typed.length >= LONG;
  });
  const exact = found.filter(({ isExact }) => isExact);
  if (exact.length > 0 || found.length === 0) return exact.map((word) => ({ ...word, typed, isKnown }));
  // "Petter" sounds like a Hebrew word, and is Peter.
  const name = lexicon.respell(typed);
  const isSlip = name !== typed && isWithin(1, typed, name);
  return isSlip ? originalsOf(name, sources) : found.map((word) => ({ ...word, typed, isKnown }));
}

/** What the Bible's text has for a word by which the lexicons explain it, and nothing else: "brimstone" for "sulphur". */
export function inWordsOfText(text: string, { aids, lexicon }: AnswerSources): string | undefined {
  const [word = '', another] = tellingWords(text);
  if (another) return undefined;
  const ids = aids.meanings[stem(respellIn(word, aids.meanings)(word))]?.split(' ') ?? [];
  const [rendering, other] = new Set(ids.map((id) => firstOf(wordOf(lexicon, id).gloss)));
  return other === undefined ? rendering : undefined;
}

const firstOf = (gloss = '') => gloss.split(' · ')[0] ?? '';

/** Whether the lexicons explain or render words by one. What only names have is no English: "shalom" is in "Jehovahshalom". */
const isEnglishIn =
  ({ aids, lexicon }: AnswerSources) =>
  (word: string): boolean =>
    (aids.meanings[stem(word)] ?? '').split(' ').some((id) => /^[^A-Z]+$/.test(wordOf(lexicon, id).gloss));
