import { sameJson } from '../lib/store/json';
import { isRecord, recordIn } from '../lib/store/storage';
import * as rules from '../notebook/core/folders';
import {
  counts,
  type FolderRow,
  filterNotes,
  listFolders,
  type NoteCounts,
  type NoteFilter,
} from '../notebook/core/listing';
import { emptyDb } from '../notebook/core/notes';
import { asNote, asNotebook } from '../notebook/core/store/parse';
import type { NotebookDb } from '../notebook/core/types';

type Refusal = { ok: false; error: string };
type Found = Record<string, unknown>;

/**
 * The folder rules for a notebook as it was read from storage, which each of them repairs and changes in place.
 * Saving is the caller's business. The drawer has folders only on a page that has this module.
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
  moveNote(db: object, noteId: string, name?: unknown): boolean;
  canonicalName(db: object, name: unknown): string;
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

/** Repairs what was found, and gives it in the form that the rules work on, with the way back. */
function open(given: unknown) {
  const found = recordIn(given);
  const entries: unknown[] = Array.isArray(found.notes) ? found.notes : [];
  const records = entries.filter(isRecord);
  const db = rules.ensure({
    ...emptyDb(),
    folders: asNotebook({ folders: found.folders }).folders,
    notes: records.map(asNote),
  });

  function writeBack({ folders, notes }: NotebookDb): void {
    Object.assign(found, { folders, notes: entries });
    for (const [place, record] of records.entries()) record.folder = notes[place]?.folder;
  }

  const isInOrder =
    sameJson(found.folders, db.folders) &&
    records.every(({ folder }, place) => folder === db.notes[place]?.folder);
  writeBack(db);
  Object.defineProperty(found, '_nbFoldersChanged', {
    value: !isInOrder,
    configurable: true,
    writable: true,
  });
  return { found, records, db, writeBack };
}

function apply<Done>(given: unknown, rule: (db: NotebookDb) => rules.FolderResult<Done>) {
  const { db, writeBack } = open(given);
  const result = rule(db);
  if (!result.ok) return result;
  const { db: changed, ...done } = result;
  writeBack(changed);
  return done;
}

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
  filterNotes(given, filter) {
    const { db, records } = open(given);
    return filterNotes(db, filter)
      .map((note) => records[db.notes.indexOf(note)])
      .filter(isRecord);
  },
};
