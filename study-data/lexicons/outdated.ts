import { createRespeller, pairsOf } from '../respelling';
import { greek } from './outdated/greek';
import { hebrew } from './outdated/hebrew';

/** English words that say something else today, or nothing, and what is meant wherever a dictionary explains with them. */
const OLD_WORDS = `
  adulate praise, armament armed force, asperse sprinkle, aspersion a sprinkling, bestial animal, bondsman surety,
  conductor guide, confide trust, conjurer sorcerer, decadence downfall, demureness a downcast look, deplore lament,
  efficiency effective working, efficient effective, enervate pamper, equipage equipment,
  execrable accursed, fascinate bewitch, guardship guardianship, impracticable difficult, impracticably with difficulty,
  indoctrinate teach, inmate resident, inmates inhabitants, jetty jet-black, lethargy deep sleep, liberal generous,
  manipulate handle, matrix womb, mischievousness malice, naughtiness wickedness, oblivious forgetful,
  orphanage orphanhood, outlandish foreign, positiveness authority, preservative preserving, quotidian daily,
  romaic Roman, secrete hide, secreted hidden, sedentary sitting firm, senility old age, shrinkage a shrinking back,
  solicitude anxiety, steerage steering, tradesman trader, valve leaf, vindication vengeance`;

const inWordsOfToday = createRespeller(pairsOf(OLD_WORDS));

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
  return inWordsOfToday(known ? forms + known : derivation);
}

/** The definition, if it still holds, without what explains it by such a derivation: "bread (as raised) or a loaf". */
export function definitionOfToday(id: string, def: string): string {
  const { uncertain, definitions } = outdatedOf(id);
  const known = definitions[id];
  if (known) return inWordsOfToday(known);
  const plain = def.replace(/^((?:properly, )?[^(),;]+) \((?:as|from) [^()]*\)/, '$1');
  return inWordsOfToday(uncertain.has(id) ? plain : def);
}
