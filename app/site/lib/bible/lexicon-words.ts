import type { Language } from './concordance';
import { createLoader, fetchDataFile } from './data-file';
import { asTyped, asWrittenToday, fold, plainLetters, soundOf } from './lexicon';

/**
 * The data file `/strongs/lexicon_words.js`: the Greek and Hebrew words for those who type them in English letters. It has a
 * fraction of the lexicons, so that a search may have it at hand.
 */
export interface LexiconWords {
  /** By their Strong's numbers, each as it is written in English letters, with its first renderings. */
  words: Record<string, [translit: string, gloss: string]>;
  /** By a sound, the numbers of the words that have it, with blanks between them. Those come first that the Bible has most. */
  sounds: Record<string, string>;
}

export interface LexiconWord {
  /** Its Strong's number. */
  id: string;
  translit: string;
  gloss: string;
  /** Whether it was typed letter for letter, but for its marks. */
  isExact: boolean;
}

export const NO_LEXICON_WORDS: LexiconWords = { words: {}, sounds: {} };

export const loadLexiconWords = createLoader<void, LexiconWords>(() =>
  fetchDataFile('/strongs/lexicon_words.js', 'LEXICON_WORDS'),
);

/** The Greek and Hebrew words that somebody may mean by one in English letters: "koinonia", "hesed", "ecclesia". */
export function wordsSpelt(typed: string, { words, sounds }: LexiconWords): LexiconWord[] {
  const letters = fold(typed);
  const found = (['G', 'H'] as const).flatMap((language) => {
    const ids = sounds[soundOf(letters, language)]?.split(' ') ?? [];
    return ids.filter((id) => id.startsWith(language));
  });
  const ranked = found.map((id): LexiconWord => {
    const [translit = '', gloss = ''] = words[id] ?? [];
    const forms = [fold(translit), plainLetters(translit), asTyped(translit), asWrittenToday(translit)];
    return { id, translit, gloss, isExact: forms.includes(letters) };
  });
  return ranked
    .filter(({ id, translit, isExact }) => isExact || maySpell(letters, id, fold(translit)))
    .sort((a, b) => Number(b.isExact) - Number(a.isExact));
}

/** Nobody writes "s" for "sh", nor "p" for "ph", nor Hebrew with a plain "c": "reset" is no "resheth", nor "comma" a "qomah". */
function maySpell(typed: string, id: string, translit: string): boolean {
  const isAlike = [/sh/, /ph|f/].every((sound) => sound.test(typed) === sound.test(translit));
  return isAlike && (id.startsWith('G') || !/c(?!h)|x/.test(typed));
}

/** How a word may sound, with and without the fleeting vowel of "bᵉrîyth", and with the soft "k" of "melekh". */
export function soundsOf(translit: string, language: Language): string[] {
  const spellings = [translit, translit.replaceAll('ᵉ', '')];
  const soft = language === 'H' ? spellings.map((one) => one.replace(/(?<=.)k/g, 'kh')) : [];
  return [...new Set([...spellings, ...soft].map((one) => soundOf(one, language)))].filter(Boolean);
}
