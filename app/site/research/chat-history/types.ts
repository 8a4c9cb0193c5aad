import type { SavedItem, SavedRecord } from '../../topics/core/saved-items';
import type { LibraryExport } from '../core/backup';
import type { ShareNote } from '../core/saved';
import type { SearchRecord } from '../core/sessions';
import type {
  ChatFolder,
  ChatHistoryState,
  ChatSession,
  ChatTurn,
  LibraryEntry,
  LibraryFilters,
  LibraryHit,
  MetaPatch,
  ResearchMode,
} from '../core/types';

type Ids = string | string[];

/**
 * Everything that the explorer's modes produce. Each member has finished, listeners and all, when it returns.
 * A session that it returns is the stored record until the session next changes: what a caller sets on it is stored by
 * the next write. Saved items are copies.
 */
export interface ChatHistory {
  load(): ChatHistoryState;
  /**
   * Fulfils when the older part of the library is there, too. Whoever speaks of all of it waits for this. False where
   * some is out of reach.
   */
  whole(): Promise<boolean>;
  /** What may be old, or still on its way from the account: `pick` looks until it is there, or surely isn't. */
  find<Found>(pick: () => Found | undefined): Promise<Found | undefined>;
  /** The mode's current session; failing that its newest, which becomes current. */
  getCurrent(mode: ResearchMode): ChatSession | null;
  ensureCurrent(mode: ResearchMode): ChatSession;
  getById(id: string): ChatSession | null;
  /** Newest first. */
  listAll(): ChatSession[];
  /** Adds a turn to the mode's current session. */
  saveTurn(mode: ResearchMode, turn?: Partial<ChatTurn>, messages?: unknown[]): ChatSession;
  /** An empty current session: the one that is there, or a new one. */
  startNew(mode: ResearchMode): ChatSession;
  switchTo(id: string): ChatSession | null;
  recordSearch(search: SearchRecord): ChatSession | null;

  /** Deletes a session or a saved item, so that it can be restored. */
  remove(id: string): boolean;
  removeMany(ids: string[]): number;
  /** Whether a session or a saved item was deleted and can be restored. */
  isRemoved(id: string): boolean;
  /** Restores a session, a folder or a saved item. */
  restoreItem(id: string): boolean;
  /** Restores many of them, in one write. */
  restoreMany(ids: string[]): boolean;
  setMeta(id: string, patch: MetaPatch): ChatSession | SavedItem | null;
  /** Sorted by name. */
  listFolders(): ChatFolder[];
  createFolder(name: string): ChatFolder | null;
  renameFolder(id: string, name: string): ChatFolder | null;
  deleteFolder(id: string): boolean;
  moveToFolder(ids: Ids, folderId: string | null): void;
  /** Tags are a list, or a text with commas. */
  addTags(ids: Ids, tags: string | string[]): void;
  removeTags(ids: Ids, tags: string | string[]): void;

  listSavedItems(): SavedItem[];
  /** Saving the same topic or search again clears its tags, pin and folder, unless they are passed. */
  saveItem(record: SavedRecord): SavedItem | null;
  removeSavedItem(id: string): boolean;
  searchSaved(query: string): SavedItem[];
  setSavedMeta(id: string, patch: MetaPatch): SavedItem | null;

  /** Sessions, then saved items. */
  listItems(): LibraryEntry[];
  searchLibrary(query: string, filters?: LibraryFilters): LibraryHit[];
  exportLibrary(): LibraryExport;
  /** Takes a file's text or value; returns how many folders, sessions and saved items the library has gained. */
  importLibrary(file: unknown): number;
  /** Takes in a friend's research; returns the id of the saved item that holds it. */
  importShared(snapshot: unknown, note?: ShareNote): string | null;
  /** Deletes all that there is, but for what came after the user was asked. */
  clearAll(askedAt?: number): void;

  /** False when there is no room for the last changes, of which the user has then been told. */
  isKept(): Promise<boolean>;
  /** Returns what unregisters the listener. */
  onChange(listener: () => void): () => void;
}

declare global {
  interface Window {
    ChatHistory?: ChatHistory;
  }
}
