/*
 * Reads the code of a Hebrew form letter by letter, as it has no separators within a word. The
 * second character names the part of speech, and that decides which tables the following ones are
 * looked up in. Capitals and small letters differ: as stems, "p" is Piel and "P" is Pual. Letters
 * that are absent or unknown mostly yield empty labels and keep the others in their places, while
 * an unknown part of speech makes the whole result undefined.
 */
import { type Label, type Labels, labelOf } from './labels';

const HB_POS: Labels = {
  A: ['Adjective', 'Adj'],
  C: ['Conjunction', 'Conj'],
  D: ['Adverb', 'Adv'],
  N: ['Noun', 'N'],
  P: ['Pronoun', 'Pron'],
  R: ['Preposition', 'Prep'],
  S: ['Suffix', 'Suf'],
  T: ['Particle', 'Part'],
  V: ['Verb', 'V'],
};
/** The rare stems have no short form. */
const HB_STEM: Labels = {
  q: ['Qal', 'Qal'],
  N: ['Niphal', 'Niph'],
  p: ['Piel', 'Piel'],
  P: ['Pual', 'Pual'],
  h: ['Hiphil', 'Hiph'],
  H: ['Hophal', 'Hoph'],
  t: ['Hithpael', 'Hith'],
  o: ['Polel', ''],
  O: ['Polal', ''],
  r: ['Hithpolel', ''],
  m: ['Poel', ''],
  M: ['Poal', ''],
  k: ['Palel', ''],
  K: ['Pulal', ''],
  Q: ['Qal Passive', ''],
  l: ['Pilpel', ''],
  L: ['Polpal', ''],
  f: ['Hithpalpel', ''],
  D: ['Pealal', ''],
  j: ['Pilel', ''],
  i: ['Hithpoel', ''],
  u: ['Hothpaal', ''],
  c: ['Tiphil', ''],
  v: ['Hishtaphel', ''],
  w: ['Nithpael', ''],
  y: ['Nithpoel', ''],
  z: ['Nithpaal', ''],
};
const HB_ASPECT: Labels = {
  p: ['Perfect', 'Pf'],
  q: ['Sequential Perfect', 'SeqPf'],
  i: ['Imperfect', 'Impf'],
  w: ['Sequential Imperfect', 'SeqImpf'],
  h: ['Cohortative', 'Coh'],
  j: ['Jussive', 'Juss'],
  v: ['Imperative', 'Imv'],
  r: ['Infinitive Construct', 'InfCon'],
  s: ['Infinitive Absolute', 'InfAbs'],
  a: ['Participle Active', 'PtcAct'],
  A: ['Participle Passive', 'PtcPass'],
};
const HB_STATE: Labels = { a: ['Absolute', 'Abs'], c: ['Construct', 'Con'], d: ['Determined', 'Det'] };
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
const HB_PERSON: Record<string, string> = { 1: '1st Person', 2: '2nd Person', 3: '3rd Person' };
const HB_GENDER: Record<string, string> = { m: 'Masculine', f: 'Feminine', c: 'Common', b: 'Both' };
const HB_NUMBER: Record<string, string> = { s: 'Singular', p: 'Plural', d: 'Dual' };

const person = (digit = ''): Label => [HB_PERSON[digit] ?? '', digit];
const gender = (letter = ''): Label => [HB_GENDER[letter] ?? '', letter];
/**
 * The dual has no entry among the short forms, so "d" becomes "Dual" in full and stays "d" in
 * short.
 */
const number = (letter = ''): Label => [HB_NUMBER[letter] ?? '', { s: 'Sg', p: 'Pl' }[letter] ?? letter];

/** Reads a code of the OpenScriptures morphology: "HVqp3ms", "HNcmsa". Of joined words, the first. */
export function hebrewForm(code: string): Label[] | undefined {
  // The first character is skipped unchecked. In "HC/Vqw3ms" the kind is "C", which takes no
  // details, so the verb after the slash is not read.
  const [, kind = '', ...form] = code;
  const partOfSpeech = HB_POS[kind];
  return partOfSpeech && [partOfSpeech, ...details(kind, form)];
}

function details(kind: string, form: string[]): Label[] {
  if (kind === 'V') {
    // "HVqp3ms" gives Qal, Perfect, 3rd Person, Masculine, Singular.
    const [stem, aspect, who, sex, count] = form;
    return [labelOf(HB_STEM, stem), labelOf(HB_ASPECT, aspect), person(who), gender(sex), number(count)];
  }
  if (kind === 'N' || kind === 'A') {
    // The same letter is read by its place: in "HNcmsc" the first "c" is Common and the last one
    // Construct. Anything after these four letters is ignored, such as a joined suffix.
    const [type, sex, count, state] = form;
    return [labelOf(NOUN_TYPE, type), gender(sex), number(count), labelOf(HB_STATE, state)];
  }
  if (kind === 'P') {
    // Its short label is the word alone.
    const [type = '', sex = '', count = '', who = ''] = form;
    const words = [PRONOUN_TYPE[type], HB_PERSON[who], HB_GENDER[sex], HB_NUMBER[count]];
    // The default turns a word that wasn't found into an empty text, so the labels hold no
    // undefined.
    return words.map((full = '') => [full, '']);
  }
  return [];
}
