/*
 * Decides which entries the drawer lists and in what order, and what is shown or copied of each.
 * The choices of the filter row are turned into the library's own filters by filtersOf, and listed
 * applies them together with the tab, the rail and the sort. Hits come in as pairs of an entry and
 * its matches; the matches serve snippetFor and focusFor, while the narrowing looks at the entry
 * alone. Apart from copying a topic or a text with its verses, all of it works at once on what it
 * is given.
 */
import { byName } from '../../lib/basics/by-name';
import { DAY } from '../../lib/basics/dates';
import { counted, dotted } from '../../lib/basics/wording';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { phrase } from '../../lib/page/translate';
import { loadTopics } from '../../topics/core/files';
import { findTopic } from '../../topics/core/find-topic';
import { isReceived } from '../../topics/core/saved-items';
import { passagesOfTopic } from '../../topics/core/sub-topics';
import { answerOf } from '../core/answer-text';
import { matchFilters } from '../core/entries';
import { answerWithVerses } from '../core/in-full';
import type { RecallFocus } from '../core/recall';
import { clamp, withoutMarkdown } from '../core/text';
import type { LibraryEntry, LibraryFilters, LibraryHit, LibraryMatch, MatchField } from '../core/types';

const RECENT_MS = 7 * DAY;
const SNIPPET_LENGTH = 200;

export type TabName = 'all' | 'chats' | 'searches' | 'topics';
export type Sort = 'newest' | 'oldest' | 'title' | 'mode';

/** What is chosen in the rail. `id` is a folder's id or a tag's text. */
export interface RailChoice {
  type: 'all' | 'pinned' | 'recent' | 'unfiled' | 'folder' | 'tag';
  id?: string;
}

/** The values of the filter row's controls, each empty for any. */
export const NO_FILTERS = { mode: '', folder: '', pinned: '', sources: '', dateFrom: '', dateTo: '' };
export type FilterRow = typeof NO_FILTERS;
/**
 * A value of the folder filter that is no folder's id; filtersOf turns it into a folderId of null.
 */
export const UNFILED = '(unfiled)';

export interface Narrowing {
  tab: TabName;
  sort: Sort;
  rail: RailChoice;
  filters: FilterRow;
}

/**
 * A control left empty adds no key at all, so it doesn't narrow. A folder of UNFILED with pinned
 * 'no' gives { folderId: null, pinned: false }: here null and false are wishes, not gaps.
 */
export function filtersOf({ mode, folder, pinned, sources, dateFrom, dateTo }: FilterRow): LibraryFilters {
  return {
    ...(mode && { mode }),
    ...(folder && { folderId: folder === UNFILED ? null : folder }),
    ...(pinned && { pinned: pinned === 'yes' }),
    ...(sources && { hasSources: sources === 'yes' }),
    ...(dateFrom && { dateFrom }),
    ...(dateTo && { dateTo }),
  };
}

export function isInRail(entry: LibraryEntry, { type, id = '' }: RailChoice, now = Date.now()): boolean {
  if (type === 'pinned') return entry.pinned;
  // An entry of exactly seven days still counts as recent.
  if (type === 'recent') return entry.updated >= now - RECENT_MS;
  if (type === 'unfiled') return entry.folderId === null;
  if (type === 'folder') return entry.folderId === id;
  // What is left is 'all' or a tag, and tags are compared without regard to case.
  return type === 'all' || entry.tags.some((tag) => tag.toLowerCase() === id.toLowerCase());
}

/** Each spelling of a tag, with how many entries carry just that one. */
export function tagCounts(entries: LibraryEntry[]): [tag: string, count: number][] {
  const counts = new Map<string, number>();
  // The Set keeps a tag that is twice on one entry from counting twice.
  for (const tag of entries.flatMap(({ tags }) => [...new Set(tags)]))
    counts.set(tag, (counts.get(tag) ?? 0) + 1);
  return [...counts].sort(([a], [b]) => a.toLowerCase().localeCompare(b.toLowerCase()));
}

/** What "Clear recent" takes: the last week's entries that the user has done nothing to keep. */
export function isUnorganised(entry: LibraryEntry, now = Date.now()): boolean {
  return (
    !entry.pinned && !entry.folderId && entry.tags.length === 0 && isInRail(entry, { type: 'recent' }, now)
  );
}

const KIND_OF_TAB = { chats: 'chat', searches: 'search', topics: 'topic' };
export const MODE_RANKS = ['ai', 'dr', 'passage', 'trace', 'history'] as const;
/**
 * A mode that isn't in MODE_RANKS gets -1, and so comes before 'ai' when sorted by mode.
 */
const rankOf = ({ mode }: LibraryEntry) => (MODE_RANKS as readonly string[]).indexOf(mode);

const ORDERS: Record<Sort, (a: LibraryEntry, b: LibraryEntry) => number> = {
  newest: (a, b) => b.updated - a.updated,
  oldest: (a, b) => a.updated - b.updated,
  title: (a, b) => byName(a.title, b.title),
  // Within one mode the difference of ranks is 0, and the newest comes first.
  mode: (a, b) => rankOf(a) - rankOf(b) || b.updated - a.updated,
};

/** The rows to show, in their order. */
export function listed(
  hits: LibraryHit[],
  { tab, sort, rail, filters }: Narrowing,
  now = Date.now(),
): LibraryHit[] {
  const wanted = filtersOf(filters);
  // The filters make a new array, so the sort leaves the caller's hits in their order.
  return hits
    .filter(({ item }) => tab === 'all' || item.kind === KIND_OF_TAB[tab])
    .filter(({ item }) => isInRail(item, rail, now) && matchFilters(item, wanted))
    .sort((a, b) => ORDERS[sort](a.item, b.item));
}

export const MATCH_REASONS: Record<MatchField, string> = {
  title: 'Title',
  customTitle: 'Title',
  tag: 'Tag',
  folder: 'Folder',
  query: 'Query',
  topic: 'Topic',
  'search.q': 'Search',
  'search.match': 'Result',
  'turn.q': 'Question',
  'turn.a': 'Answer',
  'source.title': 'Source',
  'source.snippet': 'Source',
};

/**
 * Takes the first that applies: a match's snippet of more than two characters, the user's own
 * saved topic or search, the search with its number of matches, and at last the latest turn.
 */
export function snippetFor({ item, matches }: LibraryHit): string {
  const found = matches.find(({ snippet }) => snippet.length > 2);
  if (found) return found.snippet;
  const { saved, kind, search } = item;
  if (saved && !isReceived(saved))
    return kind === 'topic'
      ? dotted(phrase('Saved topic'), item.cat)
      : dotted(phrase('Saved search'), item.q);
  if (search?.q)
    return dotted(phrase('Search'), search.q, search.total && counted(search.total, 'match', 'matches'));
  const last = item.turns?.at(-1);
  // Only the first 2000 characters are freed of Markdown, which spares the work on a long answer
  // of which 200 are shown. Where nothing is left of the answer, the question stands in.
  return last
    ? clamp(withoutMarkdown(answerOf(last).slice(0, 10 * SNIPPET_LENGTH)) || (last.q ?? ''), SNIPPET_LENGTH)
    : '';
}

export function focusFor(matches: LibraryMatch[]): RecallFocus {
  // The first match with a place decides, even if a later one names a turn. Within that match the
  // turn goes before the result. Matches with no place, or none at all, give null.
  const { turnId, resultName } = matches.find((match) => match.turnId || match.resultName) ?? {};
  if (turnId) return { turnId };
  return resultName ? { resultName } : null;
}

const books = createVerseLoader('/strongs/');

/** What "Copy text" copies. */
export async function itemText({ saved, kind, n, q, title, turns, search }: LibraryEntry): Promise<string> {
  // An entry without turns has no exchanges to copy, so its topic, its question or its title must
  // do.
  if (!turns?.length) {
    if (saved && kind === 'topic') return topicText(n || saved.title || '');
    if (saved) return q ?? '';
    return search?.q || title;
  }
  const exchanges = turns.map(async (turn) => {
    const answer = await answerWithVerses(turn, books);
    return [turn.q && `Q: ${turn.q}`, answer && `A: ${answer}`].filter(Boolean).join('\n');
  });
  // The answers are fetched side by side, yet Promise.all keeps the order of the turns. A turn
  // with neither question nor answer leaves no gap.
  return (await Promise.all(exchanges)).filter(Boolean).join('\n\n');
}

/** A topic is its passages; by its name alone, where they can't be had. */
async function topicText(name: string): Promise<string> {
  // A failed load counts as having no topics, so that copying goes on.
  const topics = await loadTopics().catch(() => []);
  const topic = await findTopic(topics, name);
  return topic ? `${name}\n${passagesOfTopic(topic)}` : name;
}
