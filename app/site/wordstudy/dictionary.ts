/** The form of the dictionary. All its texts are plain and on one line; what they quote from the Bible stands in ''. */

export interface WordStudyWord {
  lang: 'Greek' | 'Hebrew' | 'Aramaic';
  /** The lexicon's, without its accents. */
  translit: string;
  /** "G26". An expression of two words has both numbers, joined by " / ". */
  strong: string;
}

export interface MapItem {
  type: 'map';
  title?: string;
  lat: number;
  lng: number;
  zoom?: number;
  caption?: string;
}

export interface PictureItem {
  type: 'diagram' | 'image';
  /** Relative to the page. Drawings ship with it; photographs come from the website, if at all. */
  src: string;
  title?: string;
  caption?: string;
  credit?: string;
}

export type WordStudyMedia = MapItem | PictureItem;

export interface WordStudyEntry {
  /** Links and the user's notes are kept by it, so it never changes. */
  id: string;
  headword: string;
  cat: string;
  /** The first is the one that other tools are given. */
  words: WordStudyWord[];
  pos: string;
  meaning: string;
  /** How the King James Version renders the words. */
  kjv: string;
  refs: string[];
  /** What can be learned from the words and their use. */
  study: string;
  /** What Apostolic teaching draws from it. */
  apostolic: string;
  assignment: string;
  /** Headwords of other entries. */
  seealso: string[];
  media?: WordStudyMedia[];
}

export interface Category {
  label: string;
  entries: Omit<WordStudyEntry, 'cat'>[];
}

export interface FrontMatter {
  title: string;
  subtitle: string;
  howToUse: string[];
  guide: string[];
  errors: string[];
  lexTools: { name: string; url: string }[];
  abbrev: Record<string, string>;
}

export interface Dictionary extends FrontMatter {
  categories: string[];
  entries: WordStudyEntry[];
}
