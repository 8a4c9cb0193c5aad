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

/** Reads a Strong's number as people write it: "G26", "g0026", "G 26". */
export function parseStrongsId(text: string): StrongsId | undefined {
  const [, letter, digits] = /^([GH])[\s-]?0*(\d+)$/.exec(text.trim().toUpperCase()) ?? [];
  if (!letter) return undefined;
  return { id: letter + digits, language: letter as Language, number: Number(digits) };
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

/** The first renderings of an entry, bare of their qualifiers: "charity · dear · love". */
export function englishGloss({ kjv = '' }: LexiconEntry): string {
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
  const terms = [...new Set(found)];
  return terms.slice(0, GLOSS_TERMS).join(' · ') + (terms.length > GLOSS_TERMS ? ' …' : '');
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

/**
 * A transliteration by its sound, in which the ways to write it meet: "davar" is "dâbâr", "tzedek" is "tsedeq", and
 * "kurios" is "kýrios".
 */
export function soundOf(translit: string, language: Language): string {
  const letters = plainLetters(translit)
    .replace(/[^a-z ]/g, '')
    .replace(/[ck]h/g, language === 'G' ? 'k' : 'h')
    .replace(/ph|f/g, 'p')
    .replace(/th/g, 't')
    .replace(/sh|t[sz]|z/g, 's')
    .replace(/[cq]/g, 'k');
  const sounds =
    language === 'G'
      ? letters.replaceAll('h', '').replaceAll('y', 'u')
      : letters
          .replace(/(?<=[ou])w|h$/g, '')
          .replaceAll('y', 'i')
          .replace(/[vw]/g, 'b');
  return sounds.replace(/(.)\1+/g, '$1');
}
