import type { Category } from './categories';

/** A chapter, a verse or verses of one chapter, by the book's code: "JHN|3", "JHN|3:16", "JHN|3:16-18". */
export type TopicRef = string;

/** A row of `TOPIC_INDEX` in /sermon/topics_index.js. */
export interface TopicIndexEntry {
  /** The topic's name, in capitals. */
  n: string;
  /** What a search is matched against: the name's words in lower case. */
  s: string;
  /** Number of references. */
  r: number;
  /** Number of sub-topics. */
  e: number;
  /** Its category, where the name doesn't tell: Aaron is a person, and a chariot isn't. */
  c?: Category;
}

/**
 * A row of `TOPIC_LEADS` in /sermon/topics_leads.js, in the order of the index: the name of the topic that has the passages,
 * which may be another one, and the first few of these. So who only shows them needn't load all topics.
 */
export type TopicLead = [treated: string, ...refs: TopicRef[]];
export const MOST_LEADING = 3;

/** A row of `TOPICS` in /sermon/topics.js. */
export interface TopicEntry {
  /** The name and the category, as in the index. */
  n: string;
  c?: Category;
  e: TopicSubEntry[];
}

export interface TopicSubEntry {
  /** The heading. It may be empty. */
  t: string;
  r?: TopicRef[];
  /** The name of a topic to see also. */
  x?: string;
}

/** `XREFS` in /sermon/xrefs.js: by a single verse, the passages that belong with it, the closest first. */
export type CrossReferences = Record<TopicRef, TopicRef[]>;

export function topicRef(book: string, chapter: number, verse?: number, lastVerse?: number): TopicRef {
  if (!verse) return `${book}|${chapter}`;
  return `${book}|${chapter}:${verse}${lastVerse && lastVerse > verse ? `-${lastVerse}` : ''}`;
}

/** A topic with fewer references treats of a mere word. */
export const FEW = 4;
