import { cut } from '../../lib/basics/values';
import { SEARCH_MATCH_CAP } from '../../research/core/parse';
import { type ResearchSnapshot, SNAPSHOT_SCHEMA } from '../../research/core/snapshot';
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

/** What is shared where the mode has no session: the topics that were found, or else the answer's text. */
export function snapshotOfPage(page: PageResearch, now = Date.now()): ResearchSnapshot {
  const { origin, mode, q, category, answer } = page;
  const matches = reduced(page.matches);
  const turns = [{ id: 'turn-1', ts: now, q, a: cut(answer, MAX_ANSWER) }];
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
