import { describe } from '../words/morph-codes/describe';

/** Says in English what the code of a Greek or Hebrew word's form means. A text that is no code stays as it is. */
export interface QvMorphCodes {
  /** "V-AAI-3S" becomes "Verb Aorist Active Indicative 3rd Person Singular". */
  expand(code: string): string;
  /** The meaning for a small space: "V.Aor.Act.Ind.3.Sg". */
  short(code: string): string;
  /** Always empty: no transliterations come with the codes. */
  translit(strong: string): string;
}

declare global {
  interface Window {
    QvMorphCodes?: QvMorphCodes;
  }
}

window.QvMorphCodes = {
  expand: (code) => describe(code, ([full]) => full, ' '),
  short: (code) => describe(code, ([, short]) => short, '.'),
  translit: () => '',
};
