import {
  GK_CASE,
  GK_GENDER,
  GK_MOOD,
  GK_NUMBER,
  GK_POS,
  GK_TENSE,
  GK_VOICE,
  HB_ASPECT,
  HB_GENDER,
  HB_NUMBER,
  HB_POS,
  HB_STATE,
  HB_STEM,
  type Label,
  PERSON,
} from '../../words/core/morph-labels';

export type MorphField = [label: string, value: string];

/** One place of a code: what it tells, and what each letter there means. */
type Place = [label: string, meanings: Map<string, string>];

/**
 * A place with the reader's usual letters and the service's `own`. It gives some letters other meanings, and knows some
 * more.
 */
function place(
  label: string,
  usual: Record<string, Label | string>,
  own: Record<string, string> = {},
): Place {
  const full = (meaning: Label | string) => (typeof meaning === 'string' ? meaning : meaning[0]);
  return [
    label,
    new Map(Object.entries({ ...usual, ...own }).map(([code, meaning]) => [code, full(meaning)])),
  ];
}

const GREEK_POS = place('Part of Speech', GK_POS, {
  R: 'Pronoun',
  C: 'Pronoun',
  T: 'Article',
  K: 'Conjunction',
  Q: 'Particle',
});
const GREEK_CASE = place('Case', GK_CASE);
const GREEK_NUMBER = place('Number', GK_NUMBER, { D: 'Dual' });
const GREEK_GENDER = place('Gender', GK_GENDER);
const GREEK_VERB = [
  place('Tense', GK_TENSE, {
    '2F': '2nd Future',
    '2A': '2nd Aorist',
    R: 'Perfect',
    '2R': '2nd Perfect',
    L: 'Pluperfect',
    '2L': '2nd Pluperfect',
    X: 'No Tense',
  }),
  place('Voice', GK_VOICE, { N: 'Middle/Passive Deponent', X: 'No Voice' }),
  place('Mood', GK_MOOD, { M: 'Imperative', R: 'Imperative (middle)', D: 'Optative (middle)' }),
  place('Person', PERSON),
  GREEK_NUMBER,
  GREEK_CASE,
  GREEK_GENDER,
];

const HEBREW_POS = place('Part of Speech', HB_POS, {
  H: 'Article',
  R: 'Pronoun',
  P: 'Preposition',
  n: 'Proper Noun',
  x: 'Indefinite',
  d: 'Adverb',
  e: 'Interjection',
  i: 'Interrog.',
  j: 'Demonstrative',
  k: 'Relative',
  o: 'Other',
});
const HEBREW_GENDER = place('Gender', HB_GENDER);
const HEBREW_NUMBER = place('Number', HB_NUMBER);
const HEBREW_VERB = [
  place('Stem', HB_STEM, { D: 'Nithpael', j: 'Pealal', i: 'Pilel', w: 'Nithpalel', z: 'Hithpoel' }),
  place('Aspect', HB_ASPECT, { u: 'Participle Passive', c: 'Pronominal Suffix' }),
  place('Person', PERSON),
  HEBREW_GENDER,
  HEBREW_NUMBER,
];
const HEBREW_NOUN = [HEBREW_GENDER, HEBREW_NUMBER, place('State', HB_STATE)];

/** What a Greek code tells: "V-A-A-I-3-S", "greek/N-D-P-F". */
export function decodeGreekMorph(code: string): MorphField[] {
  const [first = '', ...rest] = code.replace(/^(greek\/|G-?)/i, '').split('-');
  const kind = first.charAt(0);
  const places = kind === 'V' ? GREEK_VERB : [GREEK_CASE, GREEK_NUMBER, GREEK_GENDER];
  return read([GREEK_POS[1].has(kind) ? kind : first, ...rest], [GREEK_POS, ...places]);
}

/** What a Hebrew code tells: "HVqp3ms", "hebrew/Nmsa". */
export function decodeHebrewMorph(code: string): MorphField[] {
  const letters = [...code.replace(/^(hebrew\/|H\/?)/i, '')];
  const [kind = ''] = letters;
  const places = kind === 'V' ? HEBREW_VERB : ['N', 'n', 'A'].includes(kind) ? HEBREW_NOUN : [];
  return read(letters, [HEBREW_POS, ...places]);
}

/** Reads the segments of a code, each at its place. One without a known meaning is shown as it stands. */
function read(segments: string[], places: Place[]): MorphField[] {
  return places.flatMap(([label, meanings], index): MorphField[] => {
    const segment = segments[index];
    return segment ? [[label, meanings.get(segment) ?? segment]] : [];
  });
}
