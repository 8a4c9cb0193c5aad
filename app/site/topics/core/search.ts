import { withoutOpening } from '../../lib/bible/opening';
import { writtenOut } from '../../lib/bible/short-words';
import { stem } from '../../lib/bible/stem';
import { type Category, categoryOf } from './categories';
import { askingWho } from './doers';
import { lexiconOf } from './lexicon';
import { hasOperators, type ParsedQuery, parseQuery } from './query';
import { topicsAbout, writtenIn } from './question';
import { scoreTopicParsed } from './score';
import { inEnglish } from './spanish';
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

/**
 * Finds topics for keywords or a question. `headings` has what is searched of each topic's headings, in the order of the
 * index. Where no name has all the words joined by AND, one of them is enough.
 */
export function searchTopics(
  index: TopicIndexEntry[],
  text: string,
  { category, limit }: SearchFilters = {},
  headings?: string[],
  isWord?: (stem: string) => boolean,
): TopicSearchResult {
  const query = parseQuery(text, lexiconOf(index).respell);
  const found = hasOperators(text) ? matchesOf(index, query) : answersTo(index, text, headings, isWord);
  const matches = found.filter((match) => !category || category === 'all' || match.category === category);
  return { matches: matches.slice(0, limit || 60), meta: { query } };
}

type Known = [headings?: string[], isWord?: (stem: string) => boolean];

function answersTo(index: TopicIndexEntry[], asked: string, ...known: Known): TopicMatch[] {
  const isWritten = writtenIn(...known);
  const isKnown = (word: string) => isWritten(stem(word));
  return topicsFor(index, withoutOpening(writtenOut(inEnglish(asked, isKnown)), isKnown).about, ...known);
}

/** The topic of that very name, then what an English question is about. The score only tells their order. */
export function topicsFor(index: TopicIndexEntry[], asked: string, ...known: Known): TopicMatch[] {
  const text = askingWho(asked);
  const name = text.trim().toUpperCase();
  const rows = topicsAbout(index, text, ...known);
  const whole = index.filter(({ n }) => n === name);
  return [...new Set([...whole, ...rows])].map((row, place) => matchOf(row, 200 / (place + 1)));
}

function matchesOf(index: TopicIndexEntry[], query: ParsedQuery): TopicMatch[] {
  const matches = index.flatMap((row) => {
    const score = scoreTopicParsed(row.s, query);
    return score > 0 ? matchOf(row, score) : [];
  });
  if (matches.length === 0 && query.mode === 'AND' && query.must.length > 1) {
    return matchesOf(index, { ...query, must: [], should: query.must, mode: 'OR' });
  }
  return matches.sort((a, b) => b.score - a.score || b.refs - a.refs);
}

function matchOf(row: TopicIndexEntry, score: number): TopicMatch {
  return { name: row.n, refs: row.r, entries: row.e, category: categoryOf(row), score };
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
export function referredTo(topics: TopicEntry[], topic: TopicEntry): TopicEntry {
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
