/*
 * Reads a Hebrew code letter by letter: the second letter is the part of speech and decides in
 * `details` what the places after it mean. Case matters, so "N" is a noun and "n" is nothing.
 */
import {
  HB_ASPECT,
  HB_GENDER,
  HB_NUMBER,
  HB_POS,
  HB_STATE,
  HB_STEM,
  type Label,
  type Labels,
  labelOf,
  PERSON,
} from '../core/morph-labels';

const NOUN_TYPE: Labels = { p: ['Proper', 'Prop'], c: ['Common', 'Com'] };
const PRONOUN_TYPE: Record<string, string> = {
  p: 'Personal',
  d: 'Demonstrative',
  f: 'Indefinite',
  i: 'Interrogative',
  r: 'Relative',
  x: 'Reflexive',
  s: 'Suffixed',
};

const person = (digit = ''): Label => [PERSON[digit] ?? '', digit];
const gender = (letter = ''): Label => [HB_GENDER[letter] ?? '', letter];
/**
 * A letter without a short form stands for itself: the dual stays "d".
 */
const number = (letter = ''): Label => [HB_NUMBER[letter] ?? '', { s: 'Sg', p: 'Pl' }[letter] ?? letter];

/** Reads a code of the OpenScriptures morphology: "HVqp3ms", "HNcmsa". Of joined words, the first. */
export function hebrewForm(code: string): Label[] | undefined {
  // Skips the leading "H" and spreads the rest into single letters.
  const [, kind = '', ...form] = code;
  const partOfSpeech = HB_POS[kind];
  return partOfSpeech && [partOfSpeech, ...details(kind, form)];
}

function details(kind: string, form: string[]): Label[] {
  if (kind === 'V') {
    // "qp3ms" is Qal, perfect, third person, masculine, singular.
    const [stem, aspect, who, sex, count] = form;
    return [labelOf(HB_STEM, stem), labelOf(HB_ASPECT, aspect), person(who), gender(sex), number(count)];
  }
  if (kind === 'N' || kind === 'A') {
    const [type, sex, count, state] = form;
    return [labelOf(NOUN_TYPE, type), gender(sex), number(count), labelOf(HB_STATE, state)];
  }
  if (kind === 'P') {
    // For a small space the part of speech is enough, so what follows has no short label.
    const [type = '', sex = '', count = '', who = ''] = form;
    // The code has the person last, "pms3", but it is worded before gender and number.
    const words = [PRONOUN_TYPE[type], PERSON[who], HB_GENDER[sex], HB_NUMBER[count]];
    return words.map((full = '') => [full, '']);
  }
  // Other kinds show their part of speech alone, so in "HC/Vqw3ms" the verb is passed over.
  return [];
}
