import type { Language } from './concordance';
import { createLoader, fetchDataFile } from './data-file';
import { asTyped, asWrittenToday, fold, plainLetters, soundOf, soundsTyped } from './lexicon';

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
  /** Whether the Bible has it more often than anything else of its sound, and more than a hundred times. */
  isCommon: boolean;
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

/** The sounds before this one are those of the words that the Bible has most. */
const LAST_COMMON = 10_000;

/** The words of a sound, or of the first that begins so. */
function idsOf({ sounds }: LexiconWords, sound: string, isWhole = true): { id: string; isCommon: boolean }[] {
  const at = sounds.indexOf(`\n${sound}${isWhole ? '=' : ''}`);
  if (at < 0) return [];
  const ids = sounds.slice(sounds.indexOf('=', at) + 1, sounds.indexOf('\n', at + 1)).split(' ');
  return ids.map((id, place) => ({ id, isCommon: place === 0 && at < LAST_COMMON }));
}

/** Of some words, given by their numbers, those first that the Bible has most. */
export function mostFrequentFirst(ids: string[], { sounds }: LexiconWords): string[] {
  // Whatever has few words has them at the end, or not at all.
  const placeOf = (id: string) => sounds.search(new RegExp(`[= ]${id}[ \\n]`)) >>> 0;
  const places = new Map(ids.map((id) => [id, placeOf(id)]));
  return ids.toSorted((a, b) => (places.get(a) ?? 0) - (places.get(b) ?? 0));
}

/** The Greek and Hebrew words that somebody may mean by one in English letters: "koinonia", "hesed", "ecclesia", "rooach". */
export function wordsSpelt(typed: string, lexicon: LexiconWords): LexiconWord[] {
  const letters = fold(typed);
  const read = ({ id, isCommon }: { id: string; isCommon: boolean }): LexiconWord => {
    const { translit, gloss } = wordOf(lexicon, id);
    // "Brit" is "bᵉrîyth" without its fleeting vowel.
    const today = [translit, translit.replaceAll('ᵉ', '')].map(asWrittenToday);
    const forms = [fold(translit), plainLetters(translit), asTyped(translit), ...today];
    return { id, translit, gloss, isExact: forms.includes(letters), isCommon };
  };
  const wordsOf = (language: Language, isWhole: boolean): LexiconWord[] => {
    for (const sound of soundsTyped(letters, language)) {
      const words = idsOf(lexicon, sound, isWhole)
        .filter(({ id }) => id.startsWith(language))
        .map(read)
        .filter(({ id, translit, isExact }) => isExact || maySpell(letters, id, fold(translit)));
      if (words.length > 0) return words;
    }
    return [];
  };
  const found = [...wordsOf('G', true), ...wordsOf('H', true)];
  // "Hallelu" is most of "hallelujah".
  if (found.length === 0 && letters.length >= MOST_OF_WORD) return wordsOf('G', false);
  return found.sort((a, b) => Number(b.isExact) - Number(a.isExact));
}

/** So many letters tell which word they begin. */
export const MOST_OF_WORD = 7;

/** Nobody writes "s" for "sh", nor "p" for "ph", nor Hebrew with a plain "c": "reset" is no "resheth", nor "comma" a "qomah", nor "zoom" a "sum". */
function maySpell(typed: string, id: string, translit: string): boolean {
  const isAlike =
    [/sc?h/, /ph|f/].every((sound) => sound.test(typed) === sound.test(translit)) &&
    (!typed.includes('z') || /z|ts/.test(translit));
  return isAlike && (id.startsWith('G') || !/c(?!h)|x/.test(typed));
}

/** How a word may sound, with and without the fleeting vowel of "bᵉrîyth", and with the soft "k" of "melekh". */
export function soundsOf(translit: string, language: Language): string[] {
  const spellings = [translit, translit.replaceAll('ᵉ', '')];
  const soft = language === 'H' ? spellings.map((one) => one.replace(/(?<=.)k/g, 'kh')) : [];
  return [...new Set([...spellings, ...soft].map((one) => soundOf(one, language)))].filter(Boolean);
}
