/** The forms of the lexicons and of the concordance, and their paths below /strongs/. */

/** The letter of a Strong's number: Greek or Hebrew. */
export type Language = 'G' | 'H';

/** A word of a lexicon. What its source doesn't tell is left out. */
export interface LexiconEntry {
  /** The word in its own script. */
  lemma?: string;
  translit?: string;
  /** How to say it: "ag-ah'-pay". */
  pron?: string;
  /** Cites other entries as "G25". */
  derivation?: string;
  def?: string;
  /** The renderings in the text, with commas between them. "[idiom]" marks loose ones; ". Compare …" may follow. */
  kjv?: string;
}

/** The data files `lexicon_G.js` and `lexicon_H.js`, `LEX_G` and `LEX_H`: entries by their number, '26'. */
export type Lexicon = Record<string, LexiconEntry>;

/** A word of the text. Verses count from 0 through the whole Bible, tokens from 0 through the verse's row. */
export type OccurrencePair = [verseId: number, tokenIndex: number];

/** An occurrence chunk by number ('26'), or a word index by word. Each list is in the order of the text. */
export type OccurrenceFile = Record<string, OccurrencePair[]>;

/** The data file `idx/words.js`, `WORDS`: how often each word occurs, the most frequent first. */
export type WordCounts = Record<string, number>;

export interface StrongsManifestChunk {
  min: number;
  max: number;
  file: string;
}

/** The data file `idx/strong_manifest.js`, `STRONGM`. */
export type StrongsManifest = Record<Language, StrongsManifestChunk[]>;

export const STRONG_CHUNK_SIZE = 1000;

/** The chunk that holds the occurrences of a number from 1 on. */
export function chunkOf(language: Language, number: number): StrongsManifestChunk {
  const max = Math.ceil(number / STRONG_CHUNK_SIZE) * STRONG_CHUNK_SIZE;
  const min = max - STRONG_CHUNK_SIZE + 1;
  const range = [min, max].map((end) => String(end).padStart(4, '0')).join('_');
  return { min, max, file: `idx/s_${language}_${range}.json` };
}

/** A word as the concordance lists it: "lord's" of "(LORD's,". Nothing is left of punctuation. */
export function normWord(word: string): string {
  return word.toLowerCase().replace(/^\W+|\W+$/g, '');
}

/** The index that holds a word in that form. There is one for whatever `normWord` gives. */
export function wordIndexPath(word: string): string {
  return `idx/w_${word[0] ?? '_'}.json`;
}
