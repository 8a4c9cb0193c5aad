import type { Language } from './concordance';
import { createLoader, fetchDataFile } from './data-file';
import { asTyped, asWrittenToday, fold, plainLetters, soundOf } from './lexicon';

/**
 * The data file `/strongs/lexicon_words.js`: the Greek and Hebrew words for those who type them in English letters. It has a
 * fraction of the lexicons, so that a search may have it at hand.
 */
export interface LexiconWords {
  /** By their numbers, each as it is written in English letters, and behind a "|" its first renderings. */
  words: Record<Language, string[]>;
  /**
   * A line for each sound, "koinonia=G2842", with the numbers of all words that have it. Those come first that the Bible has
   * most. As one text, it is read at once.
   */
  sounds: string;
}

export interface LexiconWord {
  /** Its Strong's number. */
  id: string;
  translit: string;
  gloss: string;
  /** Whether it was typed letter for letter, but for its marks. */
  isExact: boolean;
}

export const NO_LEXICON_WORDS: LexiconWords = { words: { G: [], H: [] }, sounds: '' };

export const loadLexiconWords = createLoader<void, LexiconWords>(() =>
  fetchDataFile('/strongs/lexicon_words.js', 'LEXICON_WORDS'),
);

/** A word by its Strong's number. */
export function wordOf({ words }: LexiconWords, id: string): { translit: string; gloss: string } {
  const [translit = '', gloss = ''] = words[id[0] as Language]?.[Number(id.slice(1))]?.split('|') ?? [];
  return { translit, gloss };
}

function idsOf({ sounds }: LexiconWords, sound: string): string[] {
  const key = `\n${sound}=`;
  const at = sounds.indexOf(key);
  return at < 0 ? [] : sounds.slice(at + key.length, sounds.indexOf('\n', at + 1)).split(' ');
}

/** The Greek and Hebrew words that somebody may mean by one in English letters: "koinonia", "hesed", "ecclesia". */
export function wordsSpelt(typed: string, lexicon: LexiconWords): LexiconWord[] {
  const letters = fold(typed);
  const found = (['G', 'H'] as const).flatMap((language) => {
    return idsOf(lexicon, soundOf(letters, language)).filter((id) => id.startsWith(language));
  });
  const ranked = found.map((id): LexiconWord => {
    const { translit, gloss } = wordOf(lexicon, id);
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
