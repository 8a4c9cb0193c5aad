import type { Language, Lexicon, LexiconEntry } from './concordance';
import { createLoader, fetchDataFile } from './data-file';

export type Lexicons = Record<Language, Lexicon>;

/** A Strong's number, with its `id` in normal form: "G26". */
export interface StrongsId {
  id: string;
  language: Language;
  number: number;
}

export const LANGUAGE_NAMES = { G: 'Greek', H: 'Hebrew' } as const;

const STRONGS = /\bstrong['’]?s?(?:['’]?\s?(?:concordance|number|no\.?|#))*(?![a-z])/i;
const NUMBER = /^(?:([gh]|greek|griego|hebrew|hebreo)(?: word)?[\s-]{0,3})?(\d+)$/i;
/** The book, whose name many write so. */
const CHAPTER_OF_HEBREWS = /^\s?hebre[wo]\s?(?:\d|1[0-3])\s?$/i;
const LAST_NUMBERS = { G: 5624, H: 8674 } as const;

/** Reads a Strong's number as people write it: "G26", "g0026", "Strong's G26", "greek 26". */
export function parseStrongsId(text: string): StrongsId | undefined {
  const [, name, digits] = NUMBER.exec(text.replace(STRONGS, ' ').trim()) ?? [];
  if (!name || CHAPTER_OF_HEBREWS.test(text)) return undefined;
  const language = name.charAt(0).toUpperCase() as Language;
  const number = Number(digits);
  return { id: `${language}${number}`, language, number };
}

/** The words that a text may mean by their numbers: "strongs 3056" leaves open which of two. */
export function strongsMeant(text: string): StrongsId[] {
  const either = STRONGS.test(text) ? [`G ${text}`, `H ${text}`] : [];
  const named = parseStrongsId(text);
  return (named ? [named] : either.flatMap((one) => parseStrongsId(one) ?? [])).filter(
    ({ language, number }) => number <= LAST_NUMBERS[language],
  );
}

/** Makes the function that loads a language's lexicon. What has arrived belongs to the script that made it. */
export function createLexiconLoader(): (language: Language) => Promise<Lexicon> {
  return createLoader((language) => fetchDataFile(`/strongs/lexicon_${language}.js`, `LEX_${language}`));
}

export function entryOf(lexicons: Partial<Lexicons>, id: string): LexiconEntry | undefined {
  const named = parseStrongsId(id);
  return named && lexicons[named.language]?.[named.number];
}

const GLOSS_TERMS = 3;

/** What an entry's word means, as it goes along with the word: "charity · dear · love". */
export const mainMeanings = (entry: LexiconEntry): string =>
  renderingsOf(entry).slice(0, GLOSS_TERMS).join(' · ');

/** The same for the eye, which learns from "…" that the entry has more. */
export const englishGloss = (entry: LexiconEntry): string =>
  mainMeanings(entry) + (renderingsOf(entry).length > GLOSS_TERMS ? ' …' : '');

/** An entry's renderings, bare of their qualifiers. */
function renderingsOf({ kjv = '' }: LexiconEntry): string[] {
  const [renderings = ''] = kjv.split(/\.\s*Compare/i);
  const all = splitOutsideParentheses(renderings);
  // What renders an idiom or another word isn't what the word means: θεός is "God", not "exceeding", and שִׁיר "sing", not
  // "behold (by mistake for H7789)".
  const own = all.filter(
    (term) => !/^\s*\[idiom\]|\((?:perhaps )?(?:by \w+ (?:for|with|error)|from (?:the )?margin)/.test(term),
  );
  const found = (own.length > 0 ? own : all)
    .map((term) =>
      withoutBrackets(term.replaceAll('[idiom]', '')).replace(/\s+/g, ' ').replace(/-? ?$/, '').trim(),
    )
    .filter(Boolean);
  // Without their qualifiers, "(bond-) servant, (man-) servant" are one.
  return [...new Set(found)];
}

function splitOutsideParentheses(text: string): string[] {
  const terms = [''];
  let depth = 0;
  for (const character of text) {
    if (character === '(') depth++;
    if (character === ')' && depth > 0) depth--;
    if (character === ',' && depth === 0) terms.push('');
    else terms[terms.length - 1] += character;
  }
  return terms;
}

export function withoutBrackets(text: string): string {
  const bare = text.replace(/\([^()]*\)/g, '');
  return bare === text ? text : withoutBrackets(bare);
}

/**
 * The form in which words are compared: without accents, the raised "e" of transliterations, and capitals; "σ" for "ς",
 * "ae" for "æ", and a blank for the Hebrew hyphen. Hebrew keeps its vowels, but not the accents for reading aloud, nor
 * the unseen marks that are copied with text running from the right.
 */
export function fold(text: string): string {
  return text
    .normalize('NFD')
    .replace(/[\u0300-\u036f\u0591-\u05af\u05bd\u1d49\u200e\u200f\u202a-\u202e\u2066-\u2069]/g, '')
    .replaceAll('\u05be', ' ')
    .toLowerCase()
    .replaceAll('ς', 'σ')
    .replaceAll('æ', 'ae');
}

/** A Hebrew word's consonants, of a folded one. */
export const unpointed = (word: string) => word.replace(/\p{Mn}/gu, '');

/** A transliteration in plain letters: "elohiym" for "ʼĕlôhîym". */
export function plainLetters(translit: string): string {
  return fold(translit.replaceAll('ᵉ', 'e').replace(/ç/gi, 's')).replace(/[ʼʻ]/g, '');
}

/** The same as people type it: "elohim", and "berith" for "bᵉrîyth". */
export function asTyped(translit: string): string {
  return plainLetters(translit).replace(/(?<=i)y|(?<=[ou])w/g, '');
}

/** The same as scholars write it today, less their marks: "hesed", "berit", "sedeq". */
export function asWrittenToday(translit: string): string {
  return asTyped(translit).replace(/ch/g, 'h').replace(/th/g, 't').replace(/ts/g, 's');
}

/** The name of God, which is written with the vowels of another word: "Yᵉhôvâh", "Yahweh", "YHWH". */
const NAME_OF_GOD = /\b[jy](?:e?ho?|ah)[vw](?:[ae]h?)?\b/g;

/**
 * A transliteration by its sound, in which the ways to write it meet: "davar" is "dâbâr", "tzedek" is "tsedeq", and
 * "aggelos" is "ángelos".
 */
export function soundOf(translit: string, language: Language): string {
  const letters = plainLetters(translit)
    .replace(NAME_OF_GOD, 'yhwh')
    .replace(/[^a-z ]/g, '')
    .replaceAll('oo', 'u')
    .replace(/sch/g, language === 'G' ? 'sk' : 'sh')
    .replace(/[ck]h/g, language === 'G' ? 'k' : 'h')
    .replace(/c(?=[ei])/g, language === 'G' ? 'k' : 's')
    .replace(/ph|f/g, 'p')
    .replace(/th/g, 't')
    .replace(/sh|t[sz]|z/g, 's')
    .replace(/[cq]/g, 'k')
    .replace(/x/g, 'ks')
    .replaceAll('j', 'i');
  const sounds =
    language === 'G'
      ? letters
          .replace(/h|n(?=[gk])/g, '')
          .replace(/(?<=[ae])v/g, 'u')
          .replace(/e[iu]|ou|[uy]/g, 'i')
      : letters
          .replace(/(?<=[ou])w|h$/g, '')
          .replaceAll('y', 'i')
          .replaceAll('ei', 'e')
          .replace(/[vw]/g, 'b');
  return sounds.replace(/(.)\1+/g, '$1');
}

/** Vowels as English spells them: "agapay", "shaloam", "shalohm", "shalome", "charees", "koinonea". */
const BY_EAR: [typed: RegExp, meant: string][] = [
  [/[ae]y(?![aeiou])/g, 'e'],
  [/oa|oh(?![aeiou])/g, 'o'],
  [/(?<=o[^aeiou])e$/, ''],
  [/ee/g, 'i'],
  [/ea(?=h?$)/, 'ia'],
];
/** "Goel" is one who does what "gâʼal" says, and "shofet" one who does what "shâphaṭ" says. */
const DOER = /^([^aeiou]*)o([^aeiou]*)e([^aeiou]+)$/;
/** Many say "o" for the long "a": "sholom". */
const LONG_A = /o(?=[^aeiou]+o)/g;

/** A Greek word's sounds where an "i" may be an eta, as it is read today: "ekklisia", "dikaiosini", "irini". */
const withEta = (sound: string): string[] =>
  [...sound.matchAll(/(?<=.)i/g)]
    .map(({ index }) => `${sound.slice(0, index)}e${sound.slice(index + 1)}`)
    .concat(sound.replace(/(?<=.)i/g, 'e'));

/** The sounds that a typed word may have, the likeliest first. Of Greek words, English leaves out the ending: "paraclete". */
export function soundsTyped(typed: string, language: Language): string[] {
  const letters = plainLetters(typed);
  if (!/[a-z]/.test(letters)) return [];
  const heard = BY_EAR.reduce((rest, [spelt, meant]) => rest.replace(spelt, meant), letters);
  const others =
    language === 'H'
      ? [letters.replace(DOER, '$1a$2a$3'), letters.replace(LONG_A, 'a')]
      : letters.length > 7
        ? [letters, heard].map((word) => `${word.replace(/e$/, '')}os`)
        : [];
  const sounds = [letters, heard, ...others].map((word) => soundOf(word, language));
  const read = language === 'G' ? withEta(soundOf(letters, language)) : [];
  return [...new Set([...sounds, ...read])].filter(Boolean);
}
