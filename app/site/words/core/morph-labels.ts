/** What a letter of a code says: in full, and for a small space. Either may be empty. */
export type Label = readonly [full: string, short: string];

/**
 * Keys are case-sensitive. The type promises a label for any text, but a missing letter gives
 * undefined, so look letters up through `labelOf`.
 */
export type Labels = Record<string, Label>;

/** What a letter says. One that isn't in the table says nothing, nor does one that the code hasn't got. */
export function labelOf(table: Labels, letter = ''): Label {
  // The empty pair lets callers take both parts without a check. `labelOf(GK_TENSE, 'F')` gives
  // "Future" and "Fut", while a letter left out becomes '', which no table here has as a key.
  return table[letter] ?? ['', ''];
}

/**
 * A letter has a meaning only within its table: P is a pronoun here, but present as a tense,
 * passive as a voice and participle as a mood.
 */
export const GK_POS: Labels = {
  N: ['Noun', 'N'],
  V: ['Verb', 'V'],
  A: ['Adjective', 'Adj'],
  P: ['Pronoun', 'Pron'],
  D: ['Adverb', 'Adv'],
  C: ['Conjunction', 'Conj'],
  I: ['Interjection', 'Interj'],
  T: ['Definite Article', 'Art'],
  R: ['Relative Pronoun', 'RelPron'],
  X: ['Particle', 'Part'],
};
/**
 * X is the perfect here, though it marks a particle in `GK_POS`.
 */
export const GK_TENSE: Labels = {
  P: ['Present', 'Pres'],
  I: ['Imperfect', 'Impf'],
  F: ['Future', 'Fut'],
  A: ['Aorist', 'Aor'],
  X: ['Perfect', 'Perf'],
  Y: ['Pluperfect', 'Plup'],
};
/**
 * E leaves open whether the form is middle or passive, and N does the same for deponents, so
 * neither may be folded into M or P.
 */
export const GK_VOICE: Labels = {
  A: ['Active', 'Act'],
  M: ['Middle', 'Mid'],
  P: ['Passive', 'Pass'],
  E: ['Middle/Passive', 'Mid/Pass'],
  D: ['Middle Deponent', 'MidDep'],
  O: ['Passive Deponent', 'PassDep'],
  N: ['Middle or Passive Deponent', 'MidPassDep'],
  Q: ['Impersonal Active', 'ImpersAct'],
};
/**
 * Infinitive and participle are looked up here like the moods, although neither is a finite form.
 */
export const GK_MOOD: Labels = {
  I: ['Indicative', 'Ind'],
  D: ['Imperative', 'Imp'],
  S: ['Subjunctive', 'Subj'],
  O: ['Optative', 'Opt'],
  N: ['Infinitive', 'Inf'],
  P: ['Participle', 'Ptcp'],
};
export const GK_CASE: Labels = {
  N: ['Nominative', 'Nom'],
  G: ['Genitive', 'Gen'],
  D: ['Dative', 'Dat'],
  A: ['Accusative', 'Acc'],
  V: ['Vocative', 'Voc'],
};
export const GK_GENDER: Labels = { M: ['Masculine', 'M'], F: ['Feminine', 'F'], N: ['Neuter', 'N'] };
/**
 * Plain texts without a short form, so `labelOf` doesn't take this table and a missing letter
 * gives undefined. The same holds for the other tables of plain texts.
 */
export const GK_NUMBER: Record<string, string> = { S: 'Singular', P: 'Plural' };
/**
 * Number keys are stored as texts, so the character "3" finds "3rd Person".
 */
export const PERSON: Record<string, string> = { 1: '1st Person', 2: '2nd Person', 3: '3rd Person' };

/**
 * Not interchangeable with `GK_POS`: R is a preposition here and a relative pronoun there, and T a
 * particle instead of the article.
 */
export const HB_POS: Labels = {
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
export const HB_STEM: Labels = {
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
/**
 * Case matters: "a" is the active participle and "A" the passive, so a code must not be changed to
 * one case before the lookup. The letters also differ from the stems, where "p" is Piel and not
 * the perfect.
 */
export const HB_ASPECT: Labels = {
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
/**
 * "c" is the construct here but the common gender in `HB_GENDER`.
 */
export const HB_STATE: Labels = { a: ['Absolute', 'Abs'], c: ['Construct', 'Con'], d: ['Determined', 'Det'] };
export const HB_GENDER: Record<string, string> = { m: 'Masculine', f: 'Feminine', c: 'Common', b: 'Both' };
/**
 * Lower-case keys, unlike `GK_NUMBER`, and with a dual that the Greek table lacks.
 */
export const HB_NUMBER: Record<string, string> = { s: 'Singular', p: 'Plural', d: 'Dual' };
