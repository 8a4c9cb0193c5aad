/*
 * Lists the selects for word forms by language. The panel draws those of a row's language in this
 * order and stores the chosen code in the row's `filter`.
 */
import type { Language } from '../../lib/bible/concordance';

/** A select for a word's form in a row of the advanced search. Its values tell capitals from small letters. */
export interface FormSelect {
  /**
   * The key of the choice in a row's `filter`. `readRows` looks up `pos` by this name, so the two
   * must agree.
   */
  name: string;
  label: string;
  /**
   * Codes and their labels. Case matters: among the Hebrew stems `p` is Piel and `P` is Pual.
   */
  options: Record<string, string>;
}

/**
 * A code has meaning only within its select and language: in Greek, `A` is Adjective, Accusative,
 * Aorist or Active, depending on the select.
 */
export const FORM_SELECTS: Record<Language, FormSelect[]> = {
  G: [
    {
      name: 'pos',
      label: 'POS',
      options: {
        N: 'Noun',
        V: 'Verb',
        A: 'Adjective',
        P: 'Pronoun',
        R: 'Pronoun (rel)',
        C: 'Pronoun (corr)',
        D: 'Adverb',
        T: 'Article',
        K: 'Conjunction',
        I: 'Interjection',
        X: 'Particle',
        Q: 'Particle (neg)',
      },
    },
    {
      name: 'case',
      label: 'Case',
      options: { N: 'Nominative', G: 'Genitive', D: 'Dative', A: 'Accusative', V: 'Vocative' },
    },
    {
      name: 'tense',
      label: 'Tense',
      options: { P: 'Present', I: 'Imperfect', F: 'Future', A: 'Aorist', R: 'Perfect', L: 'Pluperfect' },
    },
    {
      name: 'voice',
      label: 'Voice',
      options: { A: 'Active', M: 'Middle', P: 'Passive', E: 'Mid/Pass', D: 'Middle Dep', O: 'Passive Dep' },
    },
  ],
  H: [
    {
      name: 'pos',
      label: 'POS',
      options: {
        V: 'Verb',
        N: 'Noun',
        n: 'Proper Noun',
        A: 'Adjective',
        P: 'Preposition',
        H: 'Article',
        C: 'Conjunction',
        T: 'Particle',
        R: 'Pronoun',
        S: 'Suffix',
        d: 'Adverb',
      },
    },
    {
      name: 'stem',
      label: 'Stem',
      options: { q: 'Qal', N: 'Niphal', p: 'Piel', P: 'Pual', h: 'Hiphil', H: 'Hophal', t: 'Hithpael' },
    },
    {
      name: 'aspect',
      label: 'Aspect',
      options: {
        p: 'Perfect',
        i: 'Imperfect',
        v: 'Imperative',
        r: 'Inf. Construct',
        s: 'Inf. Absolute',
        a: 'Participle Act.',
        u: 'Participle Pass.',
      },
    },
  ],
};
