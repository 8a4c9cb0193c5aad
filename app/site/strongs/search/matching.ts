import { type Language, type LexiconEntry, normWord, type OccurrencePair } from '../../lib/bible/concordance';
import {
  asTyped,
  asWrittenToday,
  entryOf,
  fold,
  type Lexicons,
  parseStrongsId,
  plainLetters,
} from '../../lib/bible/lexicon';
import { asInText } from '../../lib/bible/text-search';

const WORD_SUGGESTIONS = 14;
const LEXICON_SUGGESTIONS = 16;

/** "(loving-) kindness" stands for "lovingkindness". */
const WORD_START = /\((\w+)-\) ?/g;

export interface LexiconMatch {
  id: string;
  language: Language;
  entry: LexiconEntry;
}

/** The words of a query as the concordance lists them. */
export function wordsOf(query: string): string[] {
  return asInText(query).split(/\s+/).map(normWord).filter(Boolean);
}

/** The words to suggest for a text: the first of the list that begin with it, and of those the most frequent first. */
export function suggestWords(words: [string, number][], text: string): [word: string, count: number][] {
  const beginning = asInText(text);
  const found: [string, number][] = [];
  for (const row of words) {
    if (row[0].startsWith(beginning) && found.push(row) === WORD_SUGGESTIONS) break;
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

  /** The entries that pass the first test, then those that pass the second …, each in the order of their numbers. */
  function ranked(language: Language, tests: ((entry: FoldedEntry) => boolean)[]): LexiconMatch[] {
    folded[language] ??= Object.entries(lexicons[language]).map(([number, entry]) => ({
      match: { id: language + number, language, entry },
      names: namesOf(entry, language),
      kjv: fold((entry.kjv ?? '').replace(WORD_START, '$1')),
      def: fold(entry.def ?? ''),
    }));
    const ranks = tests.map((): LexiconMatch[] => []);
    for (const entry of folded[language]) ranks[tests.findIndex((test) => test(entry))]?.push(entry.match);
    return ranks.flat();
  }

  return {
    suggest(text: string, language: Language): LexiconMatch[] {
      const named = namedEntry(text, language);
      if (named) {
        const entry = entryOf(lexicons, named.id);
        return entry ? [{ id: named.id, language: named.language, entry }] : [];
      }
      const sought = fold(text);
      return ranked(language, [
        ({ names }) => names.some((name) => name.startsWith(sought)),
        ({ kjv }) => kjv.includes(sought),
      ]).slice(0, LEXICON_SUGGESTIONS);
    },

    /** The entries of the very word: "agape", "λόγος", "ruach". */
    named(text: string): LexiconMatch[] {
      const sought = fold(text.trim());
      return (['G', 'H'] as const).flatMap((language) =>
        ranked(language, [({ names }) => names.includes(sought)]),
      );
    },

    search(text: string, language: Language): LexiconMatch[] {
      const sought = fold(text);
      return ranked(language, [
        ({ names }) => names.some((name) => name.includes(sought)),
        ({ kjv }) => kjv.includes(sought),
        ({ def }) => def.includes(sought),
      ]);
    },
  };
}

/**
 * The forms by which a word is found: lemma and transliteration; of a Hebrew word also as people type them: "אלהים",
 * "elohiym", "elohim"; "chesed", "hesed".
 */
function namesOf({ lemma = '', translit = '' }: LexiconEntry, language: Language): string[] {
  const names = [fold(lemma), fold(translit)];
  if (language === 'G') return names;
  const unpointed = fold(lemma).replace(/\p{Mn}/gu, '');
  return [...names, unpointed, plainLetters(translit), asTyped(translit), asWrittenToday(translit)];
}

interface FoldedEntry {
  match: LexiconMatch;
  names: string[];
  kjv: string;
  def: string;
}
