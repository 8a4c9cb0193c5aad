/*
 * Checks the full and the short wording of Greek and Hebrew codes through the functions that the
 * shared module puts on `window`.
 */
import { expect, test, vi } from 'vitest';

// Must come before the module is loaded, because that needs a `window`. A static import would be
// hoisted above this line, hence the awaited one below.
vi.stubGlobal('window', {});
await import('../../shared/morph-codes');

// Each case has the code, its full wording and its short one. Codes that can't be read, such as
// "G26", are expected back as they are.
test.each([
  ['V-AAI-3S', 'Verb Aorist Active Indicative 3rd Person Singular', 'V.Aor.Act.Ind.3.Sg'],
  ['V-PAP-NSM', 'Verb Present Active Participle Nominative Singular Masculine', 'V.Pres.Act.Ptcp.Nom.Sg.M'],
  ['V-PAP-SM', 'Verb Present Active Participle Singular Masculine', 'V.Pres.Act.Ptcp.Sg.M'],
  ['V-AAN', 'Verb Aorist Active Infinitive', 'V.Aor.Act.Inf'],
  ['V-2AAI-3S', 'Verb Active 3rd Person Singular', 'V.Act.3.Sg'],
  [' n-nsm ', 'Noun Nominative Singular Masculine', 'N.Nom.Sg.M'],
  ['A-GSF-C', 'Adjective Genitive Singular Feminine Comparative', 'Adj.Gen.Sg.F.Comp'],
  ['d', 'Adverb', 'Adv'],
  ['ADV', 'ADV', 'ADV'],
  ['Conj-x', 'CONJ-X', 'CONJ-X'],
  ['HVqp3ms', 'Verb Qal Perfect 3rd Person Masculine Singular', 'V.Qal.Pf.3.m.Sg'],
  ['HVop3ms', 'Verb Polel Perfect 3rd Person Masculine Singular', 'V.Pf.3.m.Sg'],
  ['hNcmda', 'Noun Common Masculine Dual Absolute', 'N.Com.m.d.Abs'],
  ['HPpms3', 'Pronoun Personal 3rd Person Masculine Singular', 'Pron'],
  ['HC/Vqw3ms', 'Conjunction', 'Conj'],
  ['hncmsa', 'hncmsa', 'hncmsa'],
  ['G26', 'G26', 'G26'],
  ['', '', ''],
])('the form %s', (code, full, short) => {
  expect([window.QvMorphCodes?.expand(code), window.QvMorphCodes?.short(code)]).toEqual([full, short]);
});
