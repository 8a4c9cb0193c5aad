import { greek } from './outdated/greek';
import { hebrew } from './outdated/hebrew';

/** What nobody holds today of the dictionaries of 1890 and 1894, by the entry's id: 'G26'. */
export interface Outdated {
  /**
   * Words whose derivation was given up long ago: "bread" isn't what is raised, and a man isn't he who looks up. Where
   * they come from is unknown, or in dispute.
   */
  uncertain: Set<string>;
  /** Those of which another derivation is known. */
  derivations: Record<string, string>;
  /**
   * What words mean whose definition neither their verses bear nor any lexicon of today has: a people "polished" in
   * Isaiah 18 isn't obstinate, and a talebearer's words are dainty morsels.
   */
  definitions: Record<string, string>;
}

function outdatedOf(id: string): Outdated {
  return id.startsWith('G') ? greek : hebrew;
}

/** The derivation, behind the word's other forms: "or ἄρσην; of uncertain derivation". */
export function derivationOfToday(id: string, derivation: string): string {
  const { uncertain, derivations } = outdatedOf(id);
  const known = uncertain.has(id) ? 'of uncertain derivation' : derivations[id];
  const [forms = ''] = /^(?:(?:or|and|also) [^;]*; )*/.exec(derivation) ?? [];
  return known ? forms + known : derivation;
}

/** The definition, if it still holds, without what explains it by such a derivation: "bread (as raised) or a loaf". */
export function definitionOfToday(id: string, def: string): string {
  const { uncertain, definitions } = outdatedOf(id);
  const known = definitions[id];
  if (known) return known;
  return uncertain.has(id) ? def.replace(/^((?:properly, )?[^(),;]+) \((?:as|from) [^()]*\)/, '$1') : def;
}
