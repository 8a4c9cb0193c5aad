import { byName } from '../../lib/basics/by-name';
import { onceEach } from '../../lib/basics/once-each';
import { asText } from '../../lib/basics/values';
import { changeTime } from '../../lib/store/latest';
import { deviceName, type Writers } from '../../lib/store/writers';
import { findNote, withChanged } from './notes';
import type { NotebookDb, NotebookNote } from './types';

/** The views that are no folders. */
export const ALL = '__all__';
export const UNFILED = '__unfiled__';
export const ARCHIVED = '__archived__';
/** The value of "+ New folder…" in a list of folders. */
export const NEW_FOLDER = '__new__';

export const MAX_NAME_LENGTH = 60;

/** The notebook after an operation, or what spoke against it. */
export type FolderResult<Done> = ({ ok: true; db: NotebookDb } & Done) | { ok: false; error: string };

/** An operation as a change for the store. One that is refused leaves all as it is. */
export function asChange<Done>(operation: (db: NotebookDb) => FolderResult<Done>) {
  return (db: NotebookDb): NotebookDb => {
    const result = operation(db);
    return result.ok ? result.db : db;
  };
}

const NOT_FOUND = { ok: false, error: 'Folder not found' } as const;

export function isSentinel(view: unknown): boolean {
  return view === ALL || view === UNFILED || view === ARCHIVED;
}

function cleanName(name: unknown): string {
  return (
    asText(name)
      // biome-ignore lint/suspicious/noControlCharactersInRegex: those that aren't white space are taken out
      .replace(/[\u0000-\u0008\u000e-\u001f\u007f]/g, '')
      .replace(/\s+/g, ' ')
      .trim()
  );
}

function faultOf(name: string): string | undefined {
  if (!name) return 'Folder name is required';
  if (name.length > MAX_NAME_LENGTH) return `Folder name must be ${MAX_NAME_LENGTH} characters or fewer`;
  return isSentinel(name) || name === NEW_FOLDER ? 'That name is reserved' : undefined;
}

/** The name as a folder would bear it; empty where none can. */
export function normalizeName(name: unknown): string {
  const cleaned = cleanName(name);
  return faultOf(cleaned) ? '' : cleaned;
}

/**
 * Registers every folder that a note names, each in the spelling first met, and files the notes under that spelling.
 * A note whose folder has another name by now goes there, and one whose folder has outlived its deletion goes back. The very
 * same notebook where all is in order, as the other rules expect it.
 */
export function ensure(db: NotebookDb): NotebookDb {
  const sound = soundFolders(db.folders);
  const isInPlace = (note: NotebookNote) => (note.folder ? sound?.has(note.folder) : !placeBack(db, note));
  if (sound && db.notes.every(isInPlace)) return db;
  const forms = new Map<string, string>();
  const canonical = new Map<string, string>();
  for (const found of new Set([...db.folders, ...db.notes.map((note) => note.folder)])) {
    const name = normalizeName(found);
    if (name && !forms.has(name.toLowerCase())) forms.set(name.toLowerCase(), name);
    canonical.set(found, forms.get(name.toLowerCase()) ?? '');
  }
  const folders = [...forms.values()];
  const notes = db.notes.map((note) => {
    const folder = canonical.get(note.folder) || placeBack({ ...db, folders }, note);
    // Whoever takes it out of there doesn't want it back.
    return folder === note.folder ? note : { ...note, folder, formerFolder: undefined };
  });
  return isSameList(folders, db.folders) && isSameList(notes, db.notes) ? db : { ...db, folders, notes };
}

/** The folder of a note that lost it: that stands after all where another device has filed something there meanwhile. */
function placeBack(db: NotebookDb, note: NotebookNote): string {
  const { formerFolder, staysOut } = note;
  if (!formerFolder || !db.folders.includes(formerFolder)) return placeAnew(db, note);
  return staysOut ? '' : formerFolder;
}

/** The folder of a note whose former one was renamed; empty where that is gone. Another of its name is another folder. */
export function placeAnew(
  { folders, renamed = {} }: NotebookDb,
  { formerFolder }: Pick<NotebookNote, 'formerFolder'>,
): string {
  const nameAfter = (name?: string) => (name && Object.hasOwn(renamed, name) ? renamed[name]?.to : undefined);
  const passed = new Set<string>();
  let folder = nameAfter(formerFolder);
  while (folder && !folders.includes(folder) && !passed.has(folder)) {
    passed.add(folder);
    folder = nameAfter(folder);
  }
  return folder && folders.includes(folder) ? folder : '';
}

/** Folders that need no mending. Each key that a user presses asks for those of thousands of notes. */
const soundFolders = onceEach((folders: string[]) => {
  const forms = new Set(folders.map((name) => normalizeName(name).toLowerCase()));
  const areSound = forms.size === folders.length && folders.every((name) => normalizeName(name) === name);
  return areSound ? new Set(folders) : undefined;
});

function isSameList<Item>(one: Item[], other: Item[]): boolean {
  return one.length === other.length && one.every((item, index) => item === other[index]);
}

/** A folder's registered spelling; empty where there is no such folder. */
export function canonicalName(db: NotebookDb, name: unknown): string {
  const wanted = cleanName(name).toLowerCase();
  return db.folders.find((folder) => folder.toLowerCase() === wanted) ?? '';
}

/** A notebook with its folders as another one spells them. */
export function spelledAs(db: NotebookDb, other: NotebookDb): NotebookDb {
  const spelled = (name: string) => canonicalName(other, name) || name;
  const { folders, filled = {} } = db;
  if (folders.every((name) => spelled(name) === name)) return db;
  const filledAnew = Object.entries(filled).map(([name, writers]) => [spelled(name), writers]);
  return ensure({ ...db, folders: folders.map(spelled), filled: Object.fromEntries(filledAnew) });
}

export function createFolder(db: NotebookDb, wanted: unknown): FolderResult<{ name: string }> {
  return withName(db, '', cleanName(wanted));
}

export function renameFolder(db: NotebookDb, old: unknown, wanted: unknown): FolderResult<{ name: string }> {
  const current = canonicalName(db, old);
  return current ? withName(db, current, cleanName(wanted)) : NOT_FOUND;
}

/** Of a folder's notes, those that the user has seen; nothing where these are all. What else lies there is another folder's. */
function seenAmongOthers(db: NotebookDb, folder: string, seen: Set<string>): string[] | undefined {
  const ids = db.notes.filter((note) => note.folder === folder).map(({ id }) => id);
  return ids.every((id) => seen.has(id)) ? undefined : ids.filter((id) => seen.has(id));
}

/** Renames a folder as the user has seen it: with these notes. */
export function renameSeen(
  db: NotebookDb,
  old: string,
  wanted: unknown,
  seen: Set<string>,
): FolderResult<{ name: string }> {
  const own = seenAmongOthers(db, old, seen);
  if (!own) return renameFolder(db, old, wanted);
  const made = createFolder(db, wanted);
  if (!made.ok) return made;
  return { ...made, db: withChanged(made.db, own, (note) => ({ ...note, folder: made.name })) };
}

/** Registers a name, in the place of the current one if there is any. No note of a former folder of that name is in it. */
function withName(given: NotebookDb, current: string, name: string): FolderResult<{ name: string }> {
  // Nor of one that stands for what was filed there since, and now gets another name.
  const db = withoutMemory(given, name, current);
  const isTaken = ![current, ''].includes(canonicalName(db, name));
  const error = faultOf(name) ?? (isTaken ? 'A folder with that name already exists' : undefined);
  if (error) return { ok: false, error };
  const folders = [...db.folders.filter((folder) => folder !== current), name].sort(byName);
  if (!current || current === name) return { ok: true, name, db: { ...db, folders } };
  const renamed = { ...db.renamed, [current]: { to: name, at: changeTime(db.renamed?.[current]?.at) } };
  return { ok: true, name, db: { ...refiled(db, current, { folder: name }), folders, renamed } };
}

/** Deletes a folder. Its notes stay, unfiled, and remember it: another device may have renamed it, and then it keeps them. */
export function removeFolder(db: NotebookDb, name: unknown): FolderResult<{ moved: number }> {
  const current = canonicalName(db, name);
  if (!current) return NOT_FOUND;
  const moved = db.notes.filter((note) => note.folder === current).length;
  const without = { ...db, folders: db.folders.filter((folder) => folder !== current) };
  // An earlier folder of its name may have been renamed, and they don't belong there.
  const formerFolder = placeAnew(without, { formerFolder: current }) ? undefined : current;
  return { ok: true, moved, db: refiled(without, current, { folder: '', formerFolder, staysOut: true }) };
}

/** Deletes a folder as the user has seen it: with these notes. */
export function removeSeen(db: NotebookDb, name: string, seen: Set<string>): FolderResult<{ moved: number }> {
  const own = seenAmongOthers(db, name, seen);
  if (!own) return removeFolder(db, name);
  return { ok: true, moved: own.length, db: withChanged(db, own, (note) => ({ ...note, folder: '' })) };
}

/** The notebook after something was filed in these folders. */
export function withFilled(db: NotebookDb, names: Iterable<string>): NotebookDb {
  const device = deviceName();
  const filled = [...names].map((name): [string, Writers] => {
    const known = db.filled?.[name];
    return [name, { ...known, [device]: changeTime(known?.[device]) }];
  });
  return filled.length > 0 ? { ...db, filled: { ...db.filled, ...Object.fromEntries(filled) } } : db;
}

/** The notebook in which no unfiled note remembers these folders. */
function withoutMemory(db: NotebookDb, ...names: string[]): NotebookDb {
  const remember = ({ folder, formerFolder }: NotebookNote) =>
    !folder && formerFolder && names.includes(formerFolder);
  const ids = db.notes.filter(remember).map(({ id }) => id);
  return withChanged(db, ids, (note) => ({ ...note, formerFolder: undefined }));
}

function refiled(
  db: NotebookDb,
  from: string,
  place: Pick<NotebookNote, 'folder' | 'formerFolder' | 'staysOut'>,
): NotebookDb {
  return { ...db, notes: db.notes.map((note) => (note.folder === from ? { ...note, ...place } : note)) };
}

/** Files a note in a folder that exists, or by no name or `UNFILED` in none. */
export function moveNote(db: NotebookDb, id: string, to?: unknown): FolderResult<{ name: string }> {
  const isUnfiled = !to || to === UNFILED;
  const name = isUnfiled ? '' : canonicalName(db, to);
  if (!findNote(db, id) || (!isUnfiled && !name)) return NOT_FOUND;
  return { ok: true, name, db: withChanged(db, [id], (note) => ({ ...note, folder: name })) };
}

/** The view to show: all notes where the folder of the wanted one is gone. */
export function resolveView(view: unknown, db: NotebookDb): string {
  return isSentinel(view) ? String(view) : canonicalName(db, view) || ALL;
}

/** The folder of a note that is made in this view. */
export function inheritFolder(view: string): string {
  return isSentinel(view) ? '' : view;
}
