import { explorerUrl } from '../../research/core/address';
import { SEARCH_MATCH_CAP } from '../../research/core/parse';
import { MAX_SHARED_TURNS, type ResearchSnapshot, SNAPSHOT_SCHEMA } from '../../research/core/snapshot';
import type { ChatSession, SearchSnapshot } from '../../research/core/types';
import { reducedMatch } from '../topic/match';

/** The research that the page shows, session or not. */
export interface PageResearch {
  origin: string;
  /** As the library calls it. */
  mode: string;
  q: string;
  category: string;
  /** Those of the last topic preview. */
  matches: unknown[];
  answer: string;
}

const UNTITLED = 'Explorer research';
const MAX_ANSWER = 4000;

const reduced = (matches: unknown[]) => matches.slice(0, SEARCH_MATCH_CAP).map(reducedMatch);

export function snapshotOfSession(session: ChatSession, page: PageResearch): ResearchSnapshot {
  const { id, customTitle, title, mode, kind, tags, created, search, turns, filters } = session;
  const { q, category, expandedQuery, total, matches = [], ts }: Partial<SearchSnapshot> = search ?? {};
  return {
    schema: SNAPSHOT_SCHEMA,
    title: customTitle || title || q || turns[0]?.q || page.q || UNTITLED,
    mode,
    kind,
    tags: [...tags],
    createdAt: created,
    sourceUrl: explorerUrl(page.origin, id),
    ...(search && { search: { q, category, expandedQuery, total, matches: reduced(matches), ts } }),
    ...(turns.length > 0 && { turns: turns.slice(-MAX_SHARED_TURNS) }),
    ...(filters && { filters }),
  };
}

/** What is shared where the mode has no session: the topics that were found, or else the answer's text. */
export function snapshotOfPage(page: PageResearch, now = Date.now()): ResearchSnapshot {
  const { origin, mode, q, category, answer } = page;
  const matches = reduced(page.matches);
  const turns = [{ id: 'turn-1', ts: now, q, a: answer.slice(0, MAX_ANSWER) }];
  return {
    schema: SNAPSHOT_SCHEMA,
    title: q || UNTITLED,
    mode,
    kind: 'search',
    tags: [],
    createdAt: now,
    sourceUrl: `${origin}/explorer/`,
    ...(matches.length > 0
      ? { search: { q, category, total: matches.length, matches, ts: now } }
      : answer && { turns }),
  };
}
