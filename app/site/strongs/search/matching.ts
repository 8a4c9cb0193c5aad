import { type Language, type LexiconEntry, normWord, type OccurrencePair } from '../../lib/bible/concordance';
import {
  asTyped,
  asWrittenToday,
  entryOf,
  fold,
  type Lexicons,
  parseStrongsId,
  plainLetters,
  soundOf,
  unpointed,
} from '../../lib/bible/lexicon';
import { inOldWords, spellingsOf } from '../../lib/bible/spellings';
import { asInText, isLiteral, parseTerms } from '../../lib/bible/text-search';

const WORD_SUGGESTIONS = 14;
const LEXICON_SUGGESTIONS = 16;
/** No verse has words that may be spelt in more ways. */
const MAX_SPELLINGS = 64;

/** "(loving-) kindness" stands for "lovingkindness". */
const WORD_START = /\((\w+)-\) ?/g;

export interface LexiconMatch {
  id: string;
  language: Language;
  entry: LexiconEntry;
}

/**
 * What a verse must have, and what it must not: words and "phrases", each in the spellings that the text may have, as the
 * concordance's words. Of several words, "your" may also be "thy".
 */
export function soughtBy(query: string): { wanted: string[][][]; unwanted: string[][][] } {
  const { pos, neg } = parseTerms(query);
  const inText = (word: string) =>
    !isLiteral(query) && pos.length > 1
      ? inOldWords(word).split('|').flatMap(spellingsOf)
      : spellingsOf(word);
  const phrasesOf = (term: string) => {
    const words = asInText(term).split(/\s+/).map(normWord).filter(Boolean);
    const spellings = words.map((word) => [...new Set(inText(word))]);
    const [first, ...others] = spellings;
    if (!first) return [];
    const phrases = others.reduce((beginnings, next) => {
      const isTooMuch = beginnings.length * next.length > MAX_SPELLINGS;
      const words = isTooMuch ? next.slice(0, 1) : next;
      return beginnings.flatMap((beginning) => words.map((word) => `${beginning} ${word}`));
    }, first);
    return [phrases.map((phrase) => phrase.split(' '))];
  };
  return { wanted: pos.flatMap(phrasesOf), unwanted: neg.flatMap(phrasesOf) };
}

/** Whether a phrase stands among a verse's tokens from a place on. Punctuation doesn't part it. */
export function isPhraseAt(phrase: string[], tokens: string[], place: number): boolean {
  const words = tokens.slice(place).map(normWord).filter(Boolean);
  return phrase.every((word, index) => words[index] === word);
}

/** The words to suggest for a text: the first of the list that begin with it, and of those the most frequent first. */
export function suggestWords(words: [string, number][], text: string): [word: string, count: number][] {
  const beginnings = spellingsOf(asInText(text));
  const found: [string, number][] = [];
  for (const row of words) {
    const begins = beginnings.some((beginning) => row[0].startsWith(beginning));
    if (begins && found.push(row) === WORD_SUGGESTIONS) break;
  }
  return found.sort(([, a], [, b]) => b - a);
}

/** One occurrence for each verse that is in all lists: its first in the first list. */
export function sharedVerses([first = [], ...others]: OccurrencePair[][]): OccurrencePair[] {
  const versesOfOthers = others.map((pairs) => new Set(pairs.map(([vid]) => vid)));
  const seen = new Set<number>();
  return first.filter(
    ([vid]) => !seen.has(vid) && seen.add(vid) && versesOfOthers.every((verses) => verses.has(vid)),
  );
}

/** The entry that a text names where one lexicon is open: by its id, or by its number alone. */
export function namedEntry(text: string, language: Language) {
  return parseStrongsId(text) ?? (/^\d+$/.test(text) ? parseStrongsId(language + text) : undefined);
}

/** The language whose letters a text is written in, unless those are Latin. */
export function scriptOf(text: string): Language | undefined {
  if (/\p{Script=Hebrew}/u.test(text)) return 'H';
  return /\p{Script=Greek}/u.test(text) ? 'G' : undefined;
}

/** Makes the searches of the lexicons. The entries of each are folded once, so that a key costs only a scan. */
export function createLexiconSearch(lexicons: Lexicons) {
  const folded: Partial<Record<Language, FoldedEntry[]>> = {};

  /**
   * The entries that pass the first test, then those that pass the second …, each in the order of their numbers, and no
   * more than are wanted.
   */
  function ranked(language: Language, tests: Test[], most = Number.POSITIVE_INFINITY): LexiconMatch[] {
    folded[language] ??= Object.entries(lexicons[language]).map(([number, entry]) => ({
      match: { id: language + number, language, entry },
      names: namesOf(entry, language),
      sounds: soundsOf(entry, language),
      kjv: fold((entry.kjv ?? '').replace(WORD_START, '$1')),
      def: fold(entry.def ?? ''),
    }));
    const found = new Set<LexiconMatch>();
    for (const test of tests) {
      for (const entry of folded[language]) {
        if (test(entry)) found.add(entry.match);
        if (found.size === most) return [...found];
      }
    }
    return [...found];
  }

  return {
    suggest(text: string, language: Language): LexiconMatch[] {
      const named = namedEntry(text, language);
      if (named) {
        const entry = entryOf(lexicons, named.id);
        return entry ? [{ id: named.id, language: named.language, entry }] : [];
      }
      const { forms, consonants, sound, words } = soughtOf(text, language);
      const begins = (sought: string) => (name: string) => name.startsWith(sought);
      const beginnings = forms.map(begins);
      const tests: Test[] = [
        ({ names }) => beginnings.some((isBegun) => names.some(isBegun)),
        ({ names }) => consonants !== words && names.some(begins(consonants)),
        ({ kjv }) => kjv.includes(words),
        ({ sounds }) => sound !== '' && sounds.some(begins(sound)),
      ];
      return ranked(language, tests, LEXICON_SUGGESTIONS);
    },

    /** The entries of the very word: "agape", "λόγος", "ruach". Where there is none, those that explain theirs by it. */
    named(text: string): LexiconMatch[] {
      const find = (testOf: (sought: Sought) => Test) =>
        (['G', 'H'] as const).flatMap((language) => ranked(language, [testOf(soughtOf(text, language))]));
      const tests: ((sought: Sought) => Test)[] = [
        ({ forms }) =>
          ({ names }) =>
            forms.some((form) => names.includes(form)),
        ({ consonants }) =>
          ({ names }) =>
            names.includes(consonants),
        ({ sound }) =>
          ({ sounds }) =>
            sound !== '' && sounds.includes(sound),
        ({ words }) =>
          ({ def }) =>
            ` ${def.replace(/\P{L}+/gu, ' ')} `.includes(` ${words} `),
      ];
      for (const test of tests) {
        const found = find(test);
        if (found.length > 0) return found;
      }
      return [];
    },

    search(text: string, language: Language): LexiconMatch[] {
      const { isElided, forms, consonants, sound, words } = soughtOf(text, language);
      const holds = (name: string) => forms.some((form) => (isElided ? name === form : name.includes(form)));
      return ranked(language, [
        ({ names }) => names.some(holds),
        ({ names }) => !isElided && names.some((name) => name.includes(consonants)),
        ({ kjv }) => kjv.includes(words),
        ({ def }) => !isElided && def.includes(words),
        ({ sounds }) => sound !== '' && sounds.includes(sound),
      ]);
    },
  };
}

/** A typed or copied text, in the ways in which an entry may have it. */
interface Sought {
  words: string;
  /** Several for a word that has lost its last vowel. */
  forms: string[];
  isElided: boolean;
  /** A pointed Hebrew word may have other vowels in the lexicon: most Bibles print "יְהוָה" for its "יְהֹוָה". */
  consonants: string;
  sound: string;
}

function soughtOf(text: string, language: Language): Sought {
  const whole = fold(text.trim());
  // Copied words bring the comma behind them along.
  const words = whole.replace(/^[^\p{L}\p{N}]+|[^\p{L}\p{N}\p{Mn}]+$/gu, '') || whole;
  const isElided = /\p{Script=Greek}['’ʼ᾽᾿]$/u.test(whole);
  return {
    words,
    isElided,
    forms: isElided ? unelided(words) : [words],
    consonants: unpointed(words),
    sound: soundOf(words, language),
  };
}

/** What a word that has lost its last vowel may be: "αλλα" for "αλλ’", "κατα" for "καθ’". */
function unelided(word: string): string[] {
  const stems = [word, word.replace(/θ$/, 'τ').replace(/φ$/, 'π')];
  return stems.flatMap((stem) => [...'αειο'].map((vowel) => stem + vowel));
}

/**
 * The forms by which a word is found: lemma and transliteration; of a Hebrew word also as people type them: "אלהים",
 * "elohiym", "elohim"; "chesed", "hesed".
 */
function namesOf({ lemma = '', translit = '' }: LexiconEntry, language: Language): string[] {
  const names = [fold(lemma), fold(translit)];
  if (language === 'G') return names;
  return [
    ...names,
    unpointed(fold(lemma)),
    plainLetters(translit),
    asTyped(translit),
    asWrittenToday(translit),
  ];
}

/** How a word sounds, with and without the fleeting vowel of "bᵉrîyth". */
function soundsOf({ translit = '' }: LexiconEntry, language: Language): string[] {
  return [translit, translit.replaceAll('ᵉ', '')].map((spelling) => soundOf(spelling, language));
}

interface FoldedEntry {
  match: LexiconMatch;
  names: string[];
  sounds: string[];
  kjv: string;
  def: string;
}

type Test = (entry: FoldedEntry) => boolean;
