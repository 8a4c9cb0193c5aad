import { escapeRegExp } from '../../lib/basics/markup';
import { nearestWord } from '../../lib/basics/misspelt';
import { type Language, type LexiconEntry, normWord, type OccurrencePair } from '../../lib/bible/concordance';
import { isFiller, tellingWords } from '../../lib/bible/filler';
import { lemmaOf } from '../../lib/bible/inflected';
import {
  asTyped,
  asWrittenToday,
  entryOf,
  fold,
  type Lexicons,
  parseStrongsId,
  plainLetters,
  type StrongsId,
  soundsTyped,
  strongsMeant,
  unpointed,
} from '../../lib/bible/lexicon';
import {
  MOST_OF_WORD,
  mostFrequentFirst,
  NO_LEXICON_WORDS,
  soundsOf,
  wordOf,
} from '../../lib/bible/lexicon-words';
import { inEachAge, inOldWords, spellingsOf } from '../../lib/bible/spellings';
import { formsOf, stem } from '../../lib/bible/stem';
import { asInText, isLiteral, isSeveral, mayBeOne, parseTerms } from '../../lib/bible/text-search';

const WORD_SUGGESTIONS = 14;
const LEXICON_SUGGESTIONS = 16;
/** No verse has words that may be spelt in more ways. */
const MAX_SPELLINGS = 64;

/** "(loving-) kindness" stands for "lovingkindness". */
const WORD_START = /\((\w+)-\) ?/g;
const WORD_WITH_ENDS = /([a-z]+) ?\((-[a-z][^()]*)\)/g;

/** How a word is rendered, with the words that are only told by their ends: "saviour" for "save(-iour)". */
function renderingsOf({ kjv = '' }: LexiconEntry): string {
  const whole = kjv.replace(WORD_START, '$1');
  const told = Array.from(whole.matchAll(WORD_WITH_ENDS), ([, word = '', ends = '']) =>
    Array.from(ends.matchAll(/-([a-z]+)/g), ([, end = '']) => withEnd(word, end)),
  );
  return [whole, ...told.flat()].join(', ');
}

/** "Saviour", "purifying", "sanctified". */
const withEnd = (word: string, end: string) =>
  word.replace(/^i(?!ng)/.test(end) ? /[ey]$/ : /^[aeiou]/.test(end) ? /e$/ : /$/, '') + end;

export interface LexiconMatch {
  id: string;
  language: Language;
  entry: LexiconEntry;
}

/**
 * What a verse must have, and what it must not: words and "phrases", each in the spellings that the text may have, as the
 * concordance's words. Without quotation marks, "your" may also be "thy", and "birth right" one word.
 */
export function soughtBy(query: string): { wanted: string[][][]; unwanted: string[][][] } {
  const { pos, neg } = parseTerms(query);
  const inAnyAge = isLiteral(query) ? (word: string) => word : isSeveral(pos) ? inOldWords : inEachAge;
  const inText = (word: string) => inAnyAge(word).split('|').flatMap(spellingsOf);
  const asOne = (word = '', next = '') => (!isLiteral(query) && mayBeOne(word, next) ? [word + next] : []);
  const phrasesOf = (term: string, place: number, terms: string[]) => {
    const words = asInText(term).split(/\s+/).map(normWord).filter(Boolean);
    const together = [...asOne(terms[place - 1], term), ...asOne(term, terms[place + 1])];
    const spellings = words.map((word) => [...new Set([...inText(word), ...together])]);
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
export const namedEntry = (text: string, language: Language) =>
  parseStrongsId(text) ?? parseStrongsId(`${language} ${text}`);

/** The language whose letters a text is written in, unless those are Latin. */
export function scriptOf(text: string): Language | undefined {
  if (/\p{Script=Hebrew}/u.test(text)) return 'H';
  return /\p{Script=Greek}/u.test(text) ? 'G' : undefined;
}

/** Makes the searches of the lexicons. The entries of each are folded once, so that a key costs only a scan. */
export function createLexiconSearch(lexicons: Lexicons, lexiconWords = NO_LEXICON_WORDS) {
  const folded: Partial<Record<Language, FoldedEntry[]>> = {};
  const english: Partial<Record<Language, EnglishWords>> = {};
  const lemmas: Partial<Record<Language, Set<string>>> = {};

  function entriesOf(language: Language): FoldedEntry[] {
    folded[language] ??= Object.entries(lexicons[language]).map(([number, entry]) => ({
      match: { id: language + number, language, entry },
      names: namesOf(entry, language),
      sounds: soundsOf(entry.translit ?? '', language),
      meanings: wordOf(lexiconWords, language + number).gloss.toLowerCase(),
      kjv: fold(renderingsOf(entry)),
      def: fold(entry.def ?? ''),
    }));
    return folded[language];
  }

  /** The word of which a Greek or Hebrew one is a form. */
  function lemmaIn(language: Language, word: string): string | undefined {
    if (scriptOf(word) !== language) return undefined;
    lemmas[language] ??= new Set(entriesOf(language).flatMap(({ names }) => names));
    const known = lemmas[language];
    return known.has(word) ? undefined : lemmaOf(word, (one) => known.has(one));
  }

  /**
   * The entries that pass the first test, then those that pass the second …, each in the order of their numbers, and no
   * more than are wanted.
   */
  function ranked(language: Language, tests: Test[], most = Number.POSITIVE_INFINITY): LexiconMatch[] {
    const found = new Set<LexiconMatch>();
    for (const test of tests) {
      for (const entry of entriesOf(language)) {
        if (test(entry)) found.add(entry.match);
        if (found.size === most) return [...found];
      }
    }
    return [...found];
  }

  function search(text: string, language: Language): LexiconMatch[] {
    const { isElided, forms, consonants, heard, words } = soughtOf(text, language);
    const holds = (name: string) => forms.some((form) => (isElided ? name === form : name.includes(form)));
    const holdsConsonants: Test = ({ names }) => names.some((name) => name.includes(consonants));
    const isPointed = !isElided && consonants !== words;
    const lemma = isElided ? undefined : lemmaIn(language, consonants);
    const isCalled: Test = ({ names }) =>
      forms.some((form) => names.includes(form)) || (lemma !== undefined && names.includes(lemma));
    const others = ranked(language, [
      isRenderedBy(words),
      ...(isHeard(words) ? soundTests(heard) : []),
      ({ names }) => names.some(holds),
      ...(isPointed ? [holdsConsonants] : []),
      ({ kjv }) => kjv.includes(words),
      ({ def }) => !isElided && def.includes(words),
      ...(isHeard(words) ? [] : soundTests(heard)),
    ]);
    const found = new Set([...ranked(language, [isCalled]), ...meaning(words, language), ...others]);
    return found.size > 0
      ? [...found]
      : ranked(language, [...deedsOf(words).map(isRenderedBy), isExplainedBy(words)]);
  }

  /** The entries whose words mean the typed one, those first that the Bible has most: of many, few are meant. */
  function meaning(words: string, language: Language): LexiconMatch[] {
    const beginning = beginningOf(words);
    const near = entriesOf(language).filter(({ meanings }) => meanings.includes(beginning));
    return meaningTests(words).flatMap((test) => {
      const found = new Map(near.filter(test).map(({ match }) => [match.id, match]));
      return mostFrequentFirst([...found.keys()], lexiconWords).flatMap((id) => found.get(id) ?? []);
    });
  }

  /** "Hallelu" is most of "hallelujah". */
  function begunWith(text: string, language: Language): LexiconMatch[] {
    const { words, heard } = soughtOf(text, language);
    const isBegun: Test = ({ sounds }) => heard.some((one) => sounds.some((sound) => sound.startsWith(one)));
    return words.length < MOST_OF_WORD ? [] : ranked(language, [isBegun]);
  }

  function numbered({ id, language }: StrongsId): LexiconMatch[] {
    const entry = entryOf(lexicons, id);
    return entry ? [{ id, language, entry }] : [];
  }

  return {
    suggest(text: string, language: Language): LexiconMatch[] {
      const named = namedEntry(text, language);
      if (named) return numbered(named);
      const { forms, consonants, heard, words } = soughtOf(text, language);
      const begins = (sought: string) => (name: string) => name.startsWith(sought);
      const beginnings = forms.map(begins);
      const called = ranked(
        language,
        [
          ({ names }) => beginnings.some((isBegun) => names.some(isBegun)),
          ({ names }) => consonants !== words && names.some(begins(consonants)),
          ...(isHeard(words) ? soundTests(heard) : []),
        ],
        LEXICON_SUGGESTIONS,
      );
      if (called.length === LEXICON_SUGGESTIONS) return called;
      const others = ranked(
        language,
        [({ kjv }) => kjv.includes(words), ({ sounds }) => heard.some((sound) => sounds.some(begins(sound)))],
        LEXICON_SUGGESTIONS,
      );
      const found = new Set([...called, ...meaning(words, language), ...others]);
      return [...found].slice(0, LEXICON_SUGGESTIONS);
    },

    /**
     * The entries of the very word: "agape", "λόγος", "ruach"; or of its number, in both languages. Where there is none, those
     * that explain theirs by it.
     */
    named(text: string): LexiconMatch[] {
      const ids = strongsMeant(`strongs ${text}`);
      if (ids.length > 0) return ids.flatMap(numbered);
      const find = (testOf: (sought: Sought) => Test) =>
        (['G', 'H'] as const).flatMap((language) => ranked(language, [testOf(soughtOf(text, language))]));
      const tests: ((sought: Sought) => Test)[] = [
        ({ forms }) =>
          ({ names }) =>
            forms.some((form) => names.includes(form)),
        ({ consonants }) =>
          ({ names }) =>
            names.includes(consonants),
        ({ heard }) =>
          ({ sounds }) =>
            heard.some((sound) => sounds.includes(sound)),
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

    search,

    /** The entries of a word in its own letters, in whatever form it stands in the text: "λόγον". */
    written(text: string, language: Language): LexiconMatch[] {
      const { forms, consonants } = soughtOf(text, language);
      const lemma = lemmaIn(language, consonants) ?? consonants;
      return ranked(language, [({ names }) => [...forms, lemma].some((form) => names.includes(form))]);
    },

    /** The entries for a text that no lexicon has as it was typed: "Zakeus". Of "Pontius Pilate", each name has its own. */
    searchAlike(text: string, language: Language): LexiconMatch[] {
      english[language] ??= englishWords(lexicons, language);
      const words = tellingWords(text).map(meantIn(english[language]));
      const together = words.length > 0 ? search(words.join(' '), language) : [];
      const isCalled =
        (word: string): Test =>
        ({ kjv, match }) =>
          kjv === word && match.entry.kjv !== word;
      if (together.length > 0) return together;
      // What somebody has misspelt may sound like the beginning of another word: "shepard" like a Hebrew frog.
      if (words.length < 2) return begunWith(text, language);
      const named = words.map((word) => ranked(language, [isCalled(word)]));
      return named.every(({ length }) => length > 0) ? [...new Set(named.flat())] : [];
    },
  };
}

/** Makes the test whether a word is a rendering. That says more than a part of another word does: "die" stands in "anekdiḗgētos". */
const isRenderedBy = (words: string): Test => {
  const isIn = findsForms(words);
  return ({ kjv }) => isIn(kjv);
};

/**
 * Makes the tests whether the typed word is what an entry's word means: above all, among others, or in another form, as "judge" for
 * "judgment". "Hand breadth" only happens to have "bread".
 */
function meaningTests(words: string): Test[] {
  const isMeaning = (before: string, meant: string): Test => {
    const meaning = new RegExp(`${before}(?:the |an? )?(?:${meant})(?= ·| …|$)`);
    return ({ meanings }) => meaning.test(meanings);
  };
  const spelt = spellingsOf(words).map(escapeRegExp).join('|');
  const tests = [isMeaning('^', spelt), isMeaning('(?:^|· )', spelt)];
  if (!isWord(words)) return tests;
  const isForm = isMeaning('(?:^|· )', formsOf(words));
  const hasStem: Test = ({ meanings }) => meanings.split(/\W+/).some((one) => stem(one) === stem(words));
  return [...tests, (entry) => isForm(entry) && hasStem(entry)];
}

/** The same for the explanation, which has words of today: "plans". */
const isExplainedBy = (words: string): Test => {
  const isIn = findsForms(words);
  return ({ def }) => isIn(def);
};

/** Whether a text is an English word that may stand in other forms. */
const isWord = (text: string) => /^[a-z]{4,}$/.test(text);

/** What all forms of a word have in common, which is nothing for "death" and "die". */
function beginningOf(word: string): string {
  const root = isWord(word) ? stem(word).slice(0, -1) : word;
  return word.startsWith(root) ? root : '';
}

/** Finds a whole word in whatever form: "Pharisee" for "pharisees". */
function findsForms(words: string): (text: string) => boolean {
  const tests = (isWord(words) ? spellingsOf(words) : [words]).map((word) => {
    const beginning = beginningOf(word);
    const forms = isWord(words) ? `|${formsOf(word)}` : '';
    const whole = new RegExp(`(?<!\\p{L})${escapeRegExp(word)}(?!\\p{L})${forms}`, 'u');
    return (text: string) => text.includes(beginning) && whole.test(text);
  });
  return (text) => tests.some((isIn) => isIn(text));
}

/** What somebody does who is called so: "help" for "helper", which may be the only word that a lexicon has. */
const deedsOf = (word: string) => (/^[a-z]{3,}er$/.test(word) ? [word.slice(0, -2), word.slice(0, -1)] : []);

/** Whether a word that sounds like an entry's is meant to be that, and no English one: צֵן is no "sin". */
const isHeard = (word: string) => word.length >= 5;

/** A typed or copied text, in the ways in which an entry may have it. */
interface Sought {
  words: string;
  /** Several for a word that has lost its last vowel. */
  forms: string[];
  isElided: boolean;
  /** A pointed Hebrew word may have other vowels in the lexicon: most Bibles print "יְהוָה" for its "יְהֹוָה". */
  consonants: string;
  /** The sounds that it may have, the likeliest first. */
  heard: string[];
}

const soundTests = (heard: string[]): Test[] =>
  heard.map(
    (sound) =>
      ({ sounds }) =>
        sounds.includes(sound),
  );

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
    heard: soundsTyped(words, language),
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

/** The words by which the lexicons render and explain theirs. */
interface EnglishWords {
  /** Each word with what speaks against it where a misspelt one is near. */
  costs: Map<string, number>;
  byStem: Map<string, string>;
}

/** Those of one lexicon come before the other's: Greek has "Mathusala", and Hebrew "Methuselah". */
function englishWords(lexicons: Lexicons, language: Language): EnglishWords {
  const costs = new Map<string, number>();
  const add = (text: string, cost: number) => {
    for (const word of text.toLowerCase().match(/[a-z]{3,}/g) ?? [])
      if (!costs.has(word) && !isFiller(word)) costs.set(word, cost);
  };
  const entries = Object.values(lexicons[language]);
  for (const { kjv = '' } of entries) add(kjv, 0);
  for (const { kjv = '' } of Object.values(lexicons[language === 'G' ? 'H' : 'G'])) add(kjv, 0.4);
  for (const { def = '' } of entries) add(def, 0.8);
  return { costs, byStem: new Map([...costs.keys()].reverse().map((word) => [stem(word), word])) };
}

function meantIn({ costs, byStem }: EnglishWords): (typed: string) => string {
  const meant = (word: string) =>
    spellingsOf(word).find((one) => costs.has(one)) ?? byStem.get(stem(word)) ?? nearestWord(word, costs);
  // "Farisees", "serafim"
  return (typed) => meant(typed) ?? meant(typed.replace(/(?:im)?s?$/, '')) ?? typed;
}

interface FoldedEntry {
  match: LexiconMatch;
  names: string[];
  sounds: string[];
  /** The first of its renderings, bare of all else. */
  meanings: string;
  kjv: string;
  def: string;
}

type Test = (entry: FoldedEntry) => boolean;
