/*
 * Puts the folder rules on `window.NotebookFolders` for callers that hold a notebook as a plain
 * object. Whatever takes a notebook goes through `open` or `apply`: questions are answered from
 * the opened `db`, while changes are callbacks that `apply` runs on it. The constants,
 * `normalizeName` and `inheritFolder` need no notebook and are passed on as they are.
 */
import { isRecord } from '../lib/store/storage';
import * as rules from '../notebook/core/folders';
import {
  counts,
  type FolderRow,
  filterNotes,
  listFolders,
  type NoteCounts,
  type NoteFilter,
} from '../notebook/core/listing';
import { apply, open } from '../notebook/folders/in-place';

/**
 * Callers check `ok` before they read `name` or `moved`, which exist only on success.
 */
type Refusal = { ok: false; error: string };
type Found = Record<string, unknown>;

/**
 * The folder rules for a notebook as it was read from storage, which each of them repairs and changes in place.
 * Saving is the caller's business.
 */
export interface NotebookFolders {
  ALL: string;
  UNFILED: string;
  ARCHIVED: string;
  normalizeName(name: unknown): string;
  /** Its unlisted member `_nbFoldersChanged` tells whether there was anything to repair. */
  ensure(db?: object): Found;
  list(db: object): FolderRow[];
  counts(db: object): NoteCounts;
  create(db: object, name: unknown): { ok: true; name: string } | Refusal;
  rename(db: object, oldName: unknown, newName: unknown): { ok: true; name: string } | Refusal;
  remove(db: object, name: unknown): { ok: true; moved: number } | Refusal;
  /**
   * Answers only whether it worked; the reason for a refusal is dropped.
   */
  moveNote(db: object, noteId: string, name?: unknown): boolean;
  canonicalName(db: object, name: unknown): string;
  /**
   * Takes the notebook last, unlike the other functions here.
   */
  resolveView(view: unknown, db: object): string;
  inheritFolder(view: string): string;
  /** The notebook's own records, not copies. */
  filterNotes(db: object, filter?: NoteFilter): Found[];
}

declare global {
  interface Window {
    NotebookFolders?: NotebookFolders;
  }
}

// An object that is already there stays, so loading this twice doesn't replace what others hold.
window.NotebookFolders ??= {
  ALL: rules.ALL,
  UNFILED: rules.UNFILED,
  ARCHIVED: rules.ARCHIVED,
  normalizeName: rules.normalizeName,
  inheritFolder: rules.inheritFolder,
  ensure: (given) => open(given).found,
  list: (given) => listFolders(open(given).db),
  counts: (given) => counts(open(given).db),
  create: (given, name) => apply(given, (db) => rules.createFolder(db, name)),
  rename: (given, oldName, newName) => apply(given, (db) => rules.renameFolder(db, oldName, newName)),
  remove: (given, name) => apply(given, (db) => rules.removeFolder(db, name)),
  moveNote: (given, noteId, name) => apply(given, (db) => rules.moveNote(db, noteId, name)).ok,
  canonicalName: (given, name) => rules.canonicalName(open(given).db, name),
  resolveView: (view, given) => rules.resolveView(view, open(given).db),
  // The filter works on `db.notes`, but the caller gets entries of `records`, found by position.
  // So both lists must keep the same order, and the filter must return the very objects of
  // `db.notes`: a copy would give index -1, and `isRecord` would drop the missing record.
  filterNotes(given, filter) {
    const { db, records } = open(given);
    return filterNotes(db, filter)
      .map((note) => records[db.notes.indexOf(note)])
      .filter(isRecord);
  },
};
