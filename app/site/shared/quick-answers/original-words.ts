import { isWithin } from '../../lib/basics/misspelt';
import { tellingWords } from '../../lib/bible/filler';
import { soundOf } from '../../lib/bible/lexicon';
import { type LexiconWord, mostFrequentFirst, wordOf, wordsSpelt } from '../../lib/bible/lexicon-words';
import { respellIn } from '../../lib/bible/respell';
import { stem } from '../../lib/bible/stem';
import { lexiconOf, MANY } from '../../topics/core/lexicon';
import { inEnglish, isSpanishPage } from '../../topics/core/spanish';
import { FEW, type TopicIndexEntry } from '../../topics/core/topic-files';
import type { AnswerSources } from './answers';

/** A Greek or Hebrew word that a text has in English letters. */
interface Original extends LexiconWord {
  typed: string;
  /** Whether the text's own answers come first: "agape" is asked for as love, and Hesed is also a man. */
  isKnown: boolean;
  /** Somebody of little renown who is called so. */
  name?: TopicIndexEntry;
}

/** In a longer text, such a word is rather a slip of the keys. */
const MOST_WORDS = 3;
/** With fewer letters, too many things sound alike, unless it is a word that the Bible has often: "yom", "navi". */
const LONG = 5;
const SHORTEST = 3;

/** The Greek and Hebrew words in a text: "koinonia", "what does hesed mean", "ruach elohim". */
export function originalsIn(text: string, sources: AnswerSources): Original[] {
  const words = tellingWords(text);
  // Beside other Spanish words, "pega" is one, too.
  const isSpanish = tellingWords(inEnglish(text, () => true)).join() !== words.join();
  if (words.length > MOST_WORDS || isSpanish) return [];
  return words.flatMap((word) => {
    const meant = originalsOf(word, sources).filter(
      ({ isExact }) => (words.length === 1 && !isSpanishPage()) || (isExact && word.length > SHORTEST),
    );
    // Of one sound, the lexicons have many words: the most frequent of each language will do.
    return meant.filter(({ id }, place) => meant.findIndex((one) => one.id[0] === id[0]) === place);
  });
}

/** "What is the Greek word for love?", "peace in Hebrew" */
const ASKS_FOR_WORD = [
  /\b(?<language>greek|hebrew)(?: (?:word|name|term)s?)? (?:for|of|meaning) (?:the )?["“]?(?<meaning>\p{L}+)["”]?\W*$/iu,
  /(?<meaning>\p{L}+)["”]? in (?:the )?(?<language>greek|hebrew)\W*$/iu,
];

/** The Greek or Hebrew words that a text asks for by their meaning, and that. */
export function originalsFor(text: string, { aids, lexicon }: AnswerSources) {
  const { language = '', meaning = '' } =
    ASKS_FOR_WORD.map((pattern) => pattern.exec(text)).find(Boolean)?.groups ?? {};
  const word = meaning.toLowerCase();
  const means = (id: string) =>
    id.startsWith(language.charAt(0).toUpperCase()) &&
    firstOf(wordOf(lexicon, id).gloss).toLowerCase() === word;
  const ids = word ? (aids.meanings[stem(word)] ?? '').split(' ').filter(means) : [];
  const words = mostFrequentFirst(ids, lexicon).map((id) => ({ id, ...wordOf(lexicon, id) }));
  return { meaning: word, words: words.slice(0, MOST_WORDS) };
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
  const name = topics.find(({ s }) => s === typed);
  if (name && name.r >= FEW) return [];
  const alike = wordsSpelt(typed, sources.lexicon);
  const isInText = ({ gloss }: LexiconWord) => firstOf(gloss).toLowerCase() === typed;
  // "Selah" stands in the text, and is nobody's name either.
  if (!name && alike.some(isInText))
    return topics.length > 0
      ? []
      : alike.filter(isInText).map((word) => ({ ...word, typed, isKnown: false }));
  // But few people ask for the man Hesed.
  const isRarerName = name?.c === 'people' && alike[0] !== undefined && !isInText(alike[0]);
  const isKnown = !isRarerName && (lexicon.words.has(typed) || topics.length > 0);
  const found = alike.filter((word) => {
    const { id, gloss, isExact, isCommon } = word;
    if (isInText(word)) return false;
    if (isKnown && !name)
      return topics.some(({ s }) => s === firstOf(gloss).toLowerCase().replace(/^the /, ''));
    if (isExact) return isCommon || typed.length > SHORTEST || id.startsWith('G');
    return (!name || isRarerName) && (typed.length >= LONG || (isCommon && typed.length > SHORTEST));
  });
  const exact = found.filter(({ isExact }) => isExact);
  if (exact.length > 0 || found.length === 0) return exact.map((word) => ({ ...word, typed, isKnown, name }));
  // "Jehile" sounds like a Greek word, and is Jehiel. But "kadosh" is rather the Hebrew for "holy" than Kadesh.
  const meant = lexicon.respell(typed);
  const isOfRenown = ({ gloss }: LexiconWord) =>
    lexicon.topicsFor(stem(firstOf(gloss)))?.some(({ r }) => r >= MANY) ?? false;
  const isAskedFor = (word: LexiconWord) => !soundAlike(typed, meant, word.id) && isOfRenown(word);
  const isSlip = meant !== typed && isWithin(1, typed, meant) && !found.some(isAskedFor);
  const corrected = isSlip ? originalsOf(meant, sources) : [];
  // "Navi" is rather the Hebrew for "prophet" than the navy, which the Bible hardly has.
  const isMeant =
    !isSlip || (corrected.length === 0 && found.some((word) => word.isCommon && isOfRenown(word)));
  const originals = isMeant ? found.map((word) => ({ ...word, isKnown, name })) : corrected;
  return originals.map((word) => ({ ...word, typed }));
}

const soundAlike = (one: string, other: string, id: string) => {
  const language = id.startsWith('G') ? 'G' : 'H';
  return soundOf(one, language) === soundOf(other, language);
};

/** What the Bible's text has for a word by which the lexicons explain it, and nothing else: "brimstone" for "sulphur". */
export function inWordsOfText(text: string, sources: AnswerSources): string | undefined {
  const { aids, lexicon } = sources;
  const [word = '', another] = tellingWords(inEnglish(text, isEnglishIn(sources)));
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
