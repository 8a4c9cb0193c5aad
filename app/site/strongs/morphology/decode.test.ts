/*
 * Pins what the decoders say for sample codes, with their prefixes, gaps and unknown letters.
 */
import { expect, test } from 'vitest';
import { decodeGreekMorph, decodeHebrewMorph, type MorphField } from './decode';

const said = (fields: MorphField[]) => fields.map(([, value]) => value).join(', ');

// An empty segment still takes its place: in "P--S" the person is skipped, so S is read as the
// number. Z has no meaning as a tense and stands as it is.
test.each([
  ['V-2A-A-M-2-P', 'Verb, 2nd Aorist, Active, Imperative, 2nd Person, Plural'],
  ['G-V-R-P-P--S-N-M', 'Verb, Perfect, Passive, Participle, Singular, Nominative, Masculine'],
  ['greek/N-D-P-F', 'Noun, Dative, Plural, Feminine'],
  ['C-G-S-M', 'Pronoun, Genitive, Singular, Masculine'],
  ['V-Z-A', 'Verb, Z, Active'],
  ['ZED-constructor', 'ZED, constructor'],
  ['', ''],
])('the Greek code "%s" says: %s', (code, meaning) => {
  expect(said(decodeGreekMorph(code))).toBe(meaning);
});

// A preposition has no further places, so "xyz" is dropped.
test.each([
  ['HVqp3ms', 'Verb, Qal, Perfect, 3rd Person, Masculine, Singular'],
  ['hebrew/VPu', 'Verb, Pual, Participle Passive'],
  ['H/VDi', 'Verb, Nithpael, Imperfect'],
  ['Hnfsc', 'Proper Noun, Feminine, Singular, Construct'],
  ['HPxyz', 'Preposition'],
  ['', ''],
])('the Hebrew code "%s" says: %s', (code, meaning) => {
  expect(said(decodeHebrewMorph(code))).toBe(meaning);
});
