import { type Category, categoryOf, isInCategory } from './categories';
import { type ParsedQuery, parseQuery } from './query';
import { scoreTopicParsed } from './score';
import type { TopicEntry, TopicIndexEntry } from './topic-files';

export interface TopicMatch {
  name: string;
  /** How many references and sub-topics it has. */
  refs: number;
  entries: number;
  category: Category;
  score: number;
}

export interface TopicSearchResult {
  /** The best first. */
  matches: TopicMatch[];
  meta: { query: ParsedQuery };
}

export interface SearchFilters {
  category?: string | null;
  /** 60 unless given. */
  limit?: number;
}

export type TopicSearch = (text: string, filters?: SearchFilters) => Promise<TopicSearchResult>;

/** Finds topics by their names. Where none has all the words joined by AND, one of them is enough. */
export function searchTopics(
  index: TopicIndexEntry[],
  text: string,
  { category, limit }: SearchFilters = {},
): TopicSearchResult {
  const query = parseQuery(text);
  const rows = index.filter(({ n }) => isInCategory(n, category));
  let matches = matchesOf(rows, query);
  if (matches.length === 0 && query.mode === 'AND' && query.must.length > 1) {
    matches = matchesOf(rows, { ...query, must: [], should: query.must, mode: 'OR' });
  }
  matches.sort((a, b) => b.score - a.score || b.refs - a.refs);
  return { matches: matches.slice(0, limit || 60), meta: { query } };
}

function matchesOf(rows: TopicIndexEntry[], query: ParsedQuery): TopicMatch[] {
  const matches: TopicMatch[] = [];
  for (const { n, s, r, e } of rows) {
    const score = scoreTopicParsed(s, query);
    if (score > 0) matches.push({ name: n, refs: r, entries: e, category: categoryOf(n), score });
  }
  return matches;
}

/**
 * The topic of that name, however it is cased or punctuated; failing that, the best that a search for the name finds.
 * A remark is no part of the name: the atlas's "Ephesus (tradition)" is Ephesus, and not the topic of tradition.
 */
export async function findTopic(
  topics: TopicEntry[],
  name: string,
  search?: TopicSearch,
): Promise<TopicEntry | undefined> {
  const bare = name.replace(/ \(.*\)$| — .*/, '');
  const topic = [name, ...bare.split(/ [/&] /)].map((one) => topicNamed(topics, one)).find(Boolean);
  if (topic || !search) return topic;
  const [best] = (await search(bare, { limit: 1 })).matches;
  return best && topicNamed(topics, best.name);
}

function topicNamed(topics: TopicEntry[], name: string): TopicEntry | undefined {
  const lettersOf = (text: string) => text.toLowerCase().replace(/[\s,.'()-]/g, '');
  const [lower, letters] = [name.toLowerCase(), lettersOf(name)];
  return (
    topics.find(({ n }) => n === name) ??
    topics.find(({ n }) => n.toLowerCase() === lower) ??
    topics.find(({ n }) => lettersOf(n) === letters)
  );
}

/** Whether a text has a "-word" or an OR. It says exactly what is wanted, so no guess at its subject may replace it. */
export function hasOperators(text: string): boolean {
  return /(?:^|\s)-["\w]|\bOR\b/.test(text);
}

/** Searches for what a question was understood to be about, and where that finds nothing, for the text as typed. */
export async function searchQuestion(
  search: TopicSearch,
  typed: string,
  subject: string | undefined,
  filters: SearchFilters,
): Promise<TopicSearchResult> {
  if (subject && subject !== typed && !hasOperators(typed)) {
    const result = await search(subject, filters);
    if (result.matches.length > 0) return result;
  }
  return search(typed, filters);
}
