import { isRecord, listIn } from '../../lib/store/storage';
import type { SavedItem } from '../../topics/core/saved-items';
import { explorerUrl } from './address';
import { asFilters, asTurns, SEARCH_MATCH_CAP } from './parse';
import { textOf } from './text';
import type { ChatSession, ChatTurn, Filters, LibraryEntry } from './types';

export const SNAPSHOT_SCHEMA = 'explorer_research_v1';
/** The type of the document that carries a snapshot to a friend. */
export const SHARED_DOC_TYPE = 'explorer_research';
export const MAX_SHARED_TURNS = 12;

/** Research as it is sent to friends. To a reader all of it but `schema` is optional. */
export interface ResearchSnapshot {
  schema: typeof SNAPSHOT_SCHEMA;
  title: string;
  mode: string;
  kind: string;
  tags: string[];
  turns?: ChatTurn[];
  createdAt: number;
  sourceUrl: string;
  search?: Record<string, unknown>;
  filters?: Filters;
  q?: string;
  n?: string;
  cat?: string;
  folderId?: string;
  /** Of research that came from a friend itself. */
  sharedKey?: string;
}

export function sessionSnapshot(session: ChatSession | LibraryEntry, origin: string): ResearchSnapshot {
  const { customTitle, title: own, turns, search } = session;
  const sharedKey = 'saved' in session ? textOf(session.saved?.sharedKey) : '';
  const title = customTitle || own || textOf(search?.q) || turns?.[0]?.q || 'Shared research';
  return { ...snapshotOf(session, title, session.kind || 'chat', origin), ...(sharedKey && { sharedKey }) };
}

export function savedSnapshot(item: SavedItem, origin: string): ResearchSnapshot {
  const { q, n, cat, folderId } = item;
  const sharedKey = textOf(item.sharedKey);
  const title = textOf(item.customTitle) || item.title || n || q || 'Shared item';
  return {
    ...snapshotOf(item, title, item.type === 'topic' ? 'topic' : 'search', origin),
    ...(q && { q }),
    ...(n && { n }),
    ...(cat && { cat }),
    ...(folderId && { folderId }),
    ...(sharedKey && { sharedKey }),
  };
}

function snapshotOf(
  { id, mode, tags, turns, created, search, filters: given }: ChatSession | LibraryEntry | SavedItem,
  title: string,
  kind: string,
  origin: string,
): ResearchSnapshot {
  const [filters, asked] = [asFilters(given), asTurns(turns)];
  return structuredClone({
    schema: SNAPSHOT_SCHEMA,
    title,
    mode: mode || 'ai',
    kind,
    tags,
    ...(asked.length > 0 && { turns: asked.slice(-MAX_SHARED_TURNS) }),
    createdAt: created,
    sourceUrl: explorerUrl(origin, id),
    ...(isRecord(search) && { search: sharedSearch(search) }),
    ...(filters && { filters }),
  });
}

/** What a friend needs of a search. Whatever else its tool has noted stays with its owner. */
function sharedSearch({ q, category, expandedQuery, total, matches, ts }: Record<string, unknown>) {
  return { q, category, expandedQuery, total, matches: listIn(matches).slice(0, SEARCH_MATCH_CAP), ts };
}
