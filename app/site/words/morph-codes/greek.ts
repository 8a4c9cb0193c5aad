/*
 * Reads a Greek code into labels, part of speech first. `greekForm` splits it at the hyphens;
 * verbs go through `verbForm`, the rest through `declension`, which also serves participles.
 */
import {
  GK_CASE,
  GK_GENDER,
  GK_MOOD,
  GK_NUMBER,
  GK_POS,
  GK_TENSE,
  GK_VOICE,
  type Label,
  type Labels,
  labelOf,
  PERSON,
} from '../core/morph-labels';

const GK_DEGREE: Labels = { C: ['Comparative', 'Comp'], S: ['Superlative', 'Superl'] };

const number = (letter = ''): Label => [GK_NUMBER[letter] ?? '', letter === 'S' ? 'Sg' : 'Pl'];
const person = (digit = ''): Label => [PERSON[digit] ?? '', digit];

/** Reads a code of Robinson's analysis, in capitals: "V-AAI-3S", "N-NSM", "A-GSF-C". */
export function greekForm(code: string): Label[] | undefined {
  // A code of another shape leaves `kind` empty, which is no part of speech, so the result is
  // undefined.
  const [, kind = '', form = '', ending = ''] = /^([A-Z]+)(?:-([A-Z\d]+))?(?:-([A-Z\d]+))?$/.exec(code) ?? [];
  const partOfSpeech = GK_POS[kind];
  if (!partOfSpeech) return undefined;
  if (kind === 'V') return [partOfSpeech, ...verbForm(form, ending)];
  return [partOfSpeech, ...declension(form), labelOf(GK_DEGREE, ending)];
}

function verbForm(form: string, ending: string): Label[] {
  const [tense, voice, mood] = form;
  if (!mood) return [];
  const labels = [labelOf(GK_TENSE, tense), labelOf(GK_VOICE, voice), labelOf(GK_MOOD, mood)];
  // An infinitive, "V-AAN", has neither person nor number.
  if (mood === 'N' || ending.length < 2) return labels;
  if (mood !== 'P') return [...labels, person(ending[0]), number(ending[1])];
  // A participle without a case: "SM" is singular, masculine.
  if (ending.length === 2) return [...labels, number(ending[0]), labelOf(GK_GENDER, ending[1])];
  return [...labels, ...declension(ending)];
}

function declension([nounCase, count, gender]: string): Label[] {
  // Fewer than three letters give no labels at all.
  return gender ? [labelOf(GK_CASE, nounCase), number(count), labelOf(GK_GENDER, gender)] : [];
}
