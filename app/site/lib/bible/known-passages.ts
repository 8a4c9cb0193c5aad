import { createLoader, fetchDataFile } from './data-file';

/** `KNOWN_PASSAGES` in /sermon/known_passages.js: what people say when they ask for a passage, by its words. */
export interface KnownPassages {
  /** Each passage, and its first verse's place among all those of the Bible. */
  passages: [ref: string, place: number][];
  /** The passage of each phrase. */
  phrases: number[];
  /** The phrases that many take for a verse, though none has them: "God helps those who help themselves". */
  sayings: number[];
  /** The last phrases are stories' names, and these are the words of each that tell something. */
  names: string[];
  /** The phrases that have a word, in its common form. */
  words: [word: string, phrases: number[]][];
  /** The words as they are written, for those that are misspelt. */
  spellings: string[];
  /** Their stems, where nobody writes them so: "flips" is no slip where "flipped" is known. */
  stems: string[];
}

export const NONE_KNOWN: KnownPassages = {
  passages: [],
  phrases: [],
  sayings: [],
  names: [],
  words: [],
  spellings: [],
  stems: [],
};

export const loadKnownPassages = createLoader<void, KnownPassages>(() =>
  fetchDataFile('/sermon/known_passages.js', 'KNOWN_PASSAGES'),
);
