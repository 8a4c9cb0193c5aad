import { type Category, categoryOf, isInCategory } from './categories';
import { type ParsedQuery, parseQuery } from './query';
import { scoreTopicParsed } from './score';
import { topicsAbout } from './subjects';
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

/** The score of a topic that a question is about, whatever its name. */
const SUBJECT_SCORE = 100;

export type TopicSearch = (text: string, filters?: SearchFilters) => Promise<TopicSearchResult>;

/**
 * Finds topics for keywords or a question: the topic of that very name, then in turn what the question is about and
 * whose names have its words. Where no name has all the words joined by AND, one of them is enough.
 */
export function searchTopics(
  index: TopicIndexEntry[],
  text: string,
  { category, limit }: SearchFilters = {},
): TopicSearchResult {
  const query = parseQuery(text);
  const rows = index.filter(({ n }) => isInCategory(n, category));
  let named = matchesOf(rows, query);
  if (named.length === 0 && query.mode === 'AND' && query.must.length > 1) {
    named = matchesOf(rows, { ...query, must: [], should: query.must, mode: 'OR' });
  }
  named.sort((a, b) => b.score - a.score || b.refs - a.refs);
  const isQuestion = query.mode === 'NL' && !hasOperators(text) && query.phrases.length === 0;
  const subjects = isQuestion ? topicsAbout(text) : [];
  const about = subjects.flatMap(
    (name) => named.find((match) => match.name === name) ?? matchNamed(rows, name),
  );
  const isWhole = ({ name }: TopicMatch) => name.toLowerCase() === text.trim().toLowerCase();
  const matches = eachOnce([...named.filter(isWhole), ...inTurn(about, named)]);
  return { matches: matches.slice(0, limit || 60), meta: { query } };
}

function matchNamed(rows: TopicIndexEntry[], name: string): TopicMatch[] {
  return rows.filter(({ n }) => n === name).map((row) => matchOf(row, SUBJECT_SCORE));
}

function eachOnce(matches: TopicMatch[]): TopicMatch[] {
  const seen = new Set<string>();
  return matches.filter(({ name }) => !seen.has(name) && seen.add(name));
}

function inTurn<Item>(first: Item[], second: Item[]): Item[] {
  const length = Math.max(first.length, second.length);
  return Array.from({ length }, (_, place) => [
    ...first.slice(place, place + 1),
    ...second.slice(place, place + 1),
  ]).flat();
}

function matchesOf(rows: TopicIndexEntry[], query: ParsedQuery): TopicMatch[] {
  const matches: TopicMatch[] = [];
  for (const row of rows) {
    const score = scoreTopicParsed(row.s, query);
    if (score > 0) matches.push(matchOf(row, score));
  }
  return matches;
}

function matchOf({ n, r, e }: TopicIndexEntry, score: number): TopicMatch {
  return { name: n, refs: r, entries: e, category: categoryOf(n), score };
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
  if (topic || !search) return topic && referredTo(topics, topic);
  const [best] = (await search(bare, { limit: 1 })).matches;
  const found = best && topicNamed(topics, best.name);
  return found && referredTo(topics, found);
}

/** A topic without passages of its own is but a way to others: "THANKSGIVING" to "THANKFULNESS". */
function referredTo(topics: TopicEntry[], topic: TopicEntry): TopicEntry {
  if (topic.e.some(({ r = [] }) => r.length > 0)) return topic;
  const others = topic.e.flatMap(({ x }) => (x && x !== topic.n ? (topicNamed(topics, x) ?? []) : []));
  const stem = topic.n.slice(0, 5);
  return others.find(({ n }) => n.startsWith(stem)) ?? others[0] ?? topic;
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

/** Searches for a question as typed, and puts first what it was understood to be about. */
export async function searchQuestion(
  search: TopicSearch,
  typed: string,
  subject: string | undefined,
  filters: SearchFilters,
): Promise<TopicSearchResult> {
  const result = await search(typed, filters);
  if (!subject || subject === typed || hasOperators(typed)) return result;
  const { matches } = await search(subject, { ...filters, limit: 1 });
  const all = eachOnce([...matches, ...result.matches]);
  return { ...result, matches: all.slice(0, filters.limit || 60) };
}
