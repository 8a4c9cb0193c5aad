import type { SavedItem } from '../../topics/core/saved-items';

export const MODES = ['ai', 'dr', 'trace', 'passage', 'history'] as const;
export type ResearchMode = (typeof MODES)[number];

export type Filters = Record<string, unknown>;

/** One question and what came of it. All but `id`, `ts` and `q` belongs to the mode that wrote it, and is unchecked. */
export interface ChatTurn {
  id: string;
  ts?: number;
  q?: string;
  [member: string]: unknown;
}

export interface SearchSnapshot {
  q?: string;
  category?: string | null;
  filters?: Filters | null;
  key: string;
  matches: unknown[];
  total?: number;
  ts: number;
  [member: string]: unknown;
}

export interface ChatSession {
  id: string;
  mode: ResearchMode;
  /** "chat", or "search" where it holds a recorded search. */
  kind: string;
  title: string;
  customTitle: string | null;
  /** When the user last gave it a title, or took that away. */
  titledAt?: number;
  turns: ChatTurn[];
  /** What the AI is told of the conversation; in `ai` sessions only. */
  messages?: unknown[];
  search: SearchSnapshot | null;
  filters: Filters | null;
  tags: string[];
  pinned: boolean;
  folderId: string | null;
  metaUpdated: number;
  created: number;
  updated: number;
  deleted: boolean;
  deletedOf?: number;
  /** Old sessions name their topic category here. */
  cat?: unknown;
}

export interface ChatFolder {
  id: string;
  name: string;
  created: number;
  updated: number;
  deleted: boolean;
  deletedOf?: number;
}

/** Carries the deletion of a session or folder to the other devices, also after the record itself has gone. */
export interface Tombstone {
  id: string;
  deletedAt: number;
  /** When the version that was deleted had last changed: a later one, from another device, stays. */
  of?: number;
}

export interface ChatHistoryState {
  version: 2;
  /** Oldest first. */
  sessions: ChatSession[];
  folders: ChatFolder[];
  /** Newest first. */
  tombstones: Tombstone[];
  currentByMode: Record<ResearchMode, string | null>;
  currentId: string | null;
}

/** The two stored values of the research library. */
export interface Library {
  state: ChatHistoryState;
  saved: SavedItem[];
}

/** What the user can say of a session or saved item. Only the members that are present count. */
export interface MetaPatch {
  pinned?: unknown;
  /** A list, or a text with commas. */
  tags?: unknown;
  folderId?: string | null;
  customTitle?: string | null;
  kind?: string;
  [member: string]: unknown;
}

/** A session or a saved item, in one shape. */
export interface LibraryEntry {
  id: string;
  kind: string;
  mode: string;
  title: string;
  customTitle: string | null;
  tags: string[];
  pinned: boolean;
  folderId: string | null;
  folderName: string | null;
  created: number;
  updated: number;
  turns: ChatTurn[] | null;
  messages?: unknown[];
  search: SearchSnapshot | null;
  filters: Filters | null;
  q?: string;
  cat?: string | null;
  n?: string;
  /** Null for a session. */
  saved: SavedItem | null;
}

export type MatchField =
  | 'title'
  | 'customTitle'
  | 'tag'
  | 'folder'
  | 'query'
  | 'topic'
  | 'search.q'
  | 'search.match'
  | 'turn.q'
  | 'turn.a'
  | 'source.title'
  | 'source.snippet';

export interface LibraryMatch {
  field: MatchField;
  snippet: string;
  turnId?: string;
  resultName?: string;
}

export interface LibraryHit {
  item: LibraryEntry;
  matches: LibraryMatch[];
}

export interface LibraryFilters {
  mode?: string;
  /** Null asks for what is in no folder. */
  folderId?: string | null;
  pinned?: boolean;
  hasSources?: boolean;
  /** Calendar days in UTC, "2026-03-05". */
  dateFrom?: string;
  dateTo?: string;
}
