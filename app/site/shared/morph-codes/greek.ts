/*
 * Turns the code of a Greek form into labels, each with a full and a short wording. `greekForm`
 * splits the code at its hyphens, and the part of speech decides whether the rest is read as a
 * verb or as a declined word. The tables are kept apart by position because a letter changes its
 * meaning with its place: "A" is Adjective, Aorist, Active or Accusative.
 */
import { type Label, type Labels, labelOf } from './labels';

const GK_POS: Labels = {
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
const GK_TENSE: Labels = {
  P: ['Present', 'Pres'],
  I: ['Imperfect', 'Impf'],
  F: ['Future', 'Fut'],
  A: ['Aorist', 'Aor'],
  X: ['Perfect', 'Perf'],
  Y: ['Pluperfect', 'Plup'],
};
const GK_VOICE: Labels = {
  A: ['Active', 'Act'],
  M: ['Middle', 'Mid'],
  P: ['Passive', 'Pass'],
  E: ['Middle/Passive', 'Mid/Pass'],
  D: ['Middle Deponent', 'MidDep'],
  O: ['Passive Deponent', 'PassDep'],
  N: ['Middle or Passive Deponent', 'MidPassDep'],
  Q: ['Impersonal Active', 'ImpersAct'],
};
const GK_MOOD: Labels = {
  I: ['Indicative', 'Ind'],
  D: ['Imperative', 'Imp'],
  S: ['Subjunctive', 'Subj'],
  O: ['Optative', 'Opt'],
  N: ['Infinitive', 'Inf'],
  P: ['Participle', 'Ptcp'],
};
const GK_CASE: Labels = {
  N: ['Nominative', 'Nom'],
  G: ['Genitive', 'Gen'],
  D: ['Dative', 'Dat'],
  A: ['Accusative', 'Acc'],
  V: ['Vocative', 'Voc'],
};
const GK_GENDER: Labels = { M: ['Masculine', 'M'], F: ['Feminine', 'F'], N: ['Neuter', 'N'] };
const GK_DEGREE: Labels = { C: ['Comparative', 'Comp'], S: ['Superlative', 'Superl'] };
const GK_NUMBER: Record<string, string> = { S: 'Singular', P: 'Plural' };
const GK_PERSON: Record<string, string> = { 1: '1st Person', 2: '2nd Person', 3: '3rd Person' };

const number = (letter = ''): Label => [GK_NUMBER[letter] ?? '', letter === 'S' ? 'Sg' : 'Pl'];
const person = (digit = ''): Label => [GK_PERSON[digit] ?? '', digit];

/** Reads a code of Robinson's analysis, in capitals: "V-AAI-3S", "N-NSM", "A-GSF-C". */
export function greekForm(code: string): Label[] | undefined {
  // "A-GSF-C" gives the kind "A", the form "GSF" and the ending "C". A text that doesn't match
  // leaves all three empty, which ends in undefined below.
  const [, kind = '', form = '', ending = ''] = /^([A-Z]+)(?:-([A-Z\d]+))?(?:-([A-Z\d]+))?$/.exec(code) ?? [];
  const partOfSpeech = GK_POS[kind];
  if (!partOfSpeech) return undefined;
  if (kind === 'V') return [partOfSpeech, ...verbForm(form, ending)];
  return [partOfSpeech, ...declension(form), labelOf(GK_DEGREE, ending)];
}

function verbForm(form: string, ending: string): Label[] {
  const [tense, voice, mood] = form;
  // Fewer than three letters can't be told apart by place, so only "Verb" remains.
  if (!mood) return [];
  const labels = [labelOf(GK_TENSE, tense), labelOf(GK_VOICE, voice), labelOf(GK_MOOD, mood)];
  // An infinitive has neither person nor number, so its ending is left out.
  if (mood === 'N' || ending.length < 2) return labels;
  // For "V-AAI-3S" the ending "3S" adds 3rd Person and Singular.
  if (mood !== 'P') return [...labels, person(ending[0]), number(ending[1])];
  // A participle is declined like a noun: "NSM" gives case, number and gender. With two letters
  // the case is lacking, so "SM" is read as Singular Masculine.
  if (ending.length === 2) return [...labels, number(ending[0]), labelOf(GK_GENDER, ending[1])];
  return [...labels, ...declension(ending)];
}

function declension([nounCase, count, gender]: string): Label[] {
  // All three letters are needed; a shorter form adds no labels.
  return gender ? [labelOf(GK_CASE, nounCase), number(count), labelOf(GK_GENDER, gender)] : [];
}
