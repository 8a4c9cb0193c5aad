import { broughtToRead } from '../../collab/core/kinds';
import { notesToRead } from '../../collab/core/notes-to-read';
import { finishBeforeLeaving } from '../../lib/page/leaving';
import { createStore } from '../../lib/store/synced-store';
import { type Fate, tellOfOtherVersion } from '../../lib/ui/overlays/other-version';
import { ensure, withFilled } from './folders';
import { hasGivenWayToRecovery, withMoreSetAside } from './history';
import { findNote, touched, uid, withActive, withNewNote, withoutNotes } from './notes';
import { isLastOpened, rememberOpened } from './on-show';
import { folderId, formerId, notebookForm } from './store/form';
import { withTimes } from './store/members';
import { asNote, asNotebook } from './store/parse';
import type { NotebookDb, NotebookNote } from './types';

export const NOTEBOOK_KEY = 'bible_study_notebook_v1';

/**
 * What became of a change. With `noRoom` it lives only as long as the page; with `gone` there was no such note; with
 * `outOfReach` it was to concern older notes too, which this page can't get at, so that nothing was changed.
 */
export type Saved = 'kept' | 'noRoom' | 'gone' | 'outOfReach';

/** Of what a note says. Its folder concerns the whole notebook, and changes by `save`. */
type Changes = Partial<Omit<NotebookNote, 'folder' | 'formerFolder'>>;
export type NoteChange = Changes | ((note: NotebookNote) => Changes);

/** The notebook's store. Every operation starts from what is stored at that moment, and finds its note by the id. */
export interface Notebook {
  /** Never to be changed in place. */
  load(): NotebookDb;
  find(id: string | null | undefined): NotebookNote | undefined;
  /** Whether the user has deleted a note, here or elsewhere. One that went with a sign-out wasn't deleted. */
  isDeleted(id: string): boolean;
  /** A note that may be old, or still on its way from the account. Nothing once it surely isn't there. */
  seek(id: string): Promise<NotebookNote | undefined>;
  /** Fulfils when the older notes are there too, which arrive a moment after the page; with false if they are out of reach. */
  whole(): Promise<boolean>;
  /** Whether the account's folders, and its recent notes, have yet to come to this device for the first time. */
  isAwaited(): boolean;
  /**
   * Any change of the whole. Notes and folders that are missing afterwards are deleted on all devices. It stamps no
   * note, so whatever it changes of one, but for its folder, must go through `stamped`.
   */
  save(change: (db: NotebookDb) => NotebookDb): Saved;
  /**
   * The same for whatever concerns many notes: it waits for the older ones, and until storage has taken them all. The
   * window asks before it closes earlier.
   */
  saveMany(change: (db: NotebookDb) => NotebookDb): Promise<Saved>;
  /** A change of a note's content: it is stamped, and its text becomes a version. */
  touch(id: string, change: NoteChange): Saved;
  /** Whether all changes are kept, once that is certain: what page storage refuses may find room among the older notes. */
  isKept(): Promise<boolean>;
  /** Whether they will be there when the browser has closed, also where its disk is full. */
  outlasts(): Promise<boolean>;
  /**
   * Puts a note first, and makes it the active one, unless another tool has made it. If its id is taken, it gets
   * another.
   */
  add(note: NotebookNote, options?: { isSent?: boolean }): { note: NotebookNote; saved: Saved };
  /**
   * Adds a note whose id says what it is made of. One that is there stays as it is, for the user may have written in it; it is
   * kept anew, since page storage may have refused it.
   */
  addOnce(note: NotebookNote): Promise<Saved>;
  /** Makes a note the active one, which is this device's business alone. */
  select(id: string): void;
  /** Deletes notes on all devices, and what others got to read of them. */
  remove(...ids: string[]): Saved;
  /** Takes back what others can read of notes that are deleted or locked by now, on whichever device that was done. */
  withdraw(): Promise<void>;
}

/**
 * `onNews` hears of what other scripts, pages and devices have changed. It may draw, and must not write. `onSetAside` hears of
 * each note of which one more text or title has given way, and is in the History now.
 */
export function openNotebook(onNews?: () => void, onSetAside = tellOfHistory): Notebook {
  const repaired = new WeakSet<NotebookDb>();
  const store = createStore<NotebookDb>({
    ...notebookForm,
    key: NOTEBOOK_KEY,
    tool: 'notebook',
    sharedIn: [
      { table: 'shared_notes', owner: 'user_id', record: 'note_id' },
      broughtToRead('notebook'),
      {
        ...{ table: 'document_shares', owner: 'sender_id', record: 'record_id', takenAt: 'imported_at' },
        only: { doc_type: 'notebook_note' },
      },
    ],
    followedIn: notesToRead,
    parse(found) {
      const asFound = asNotebook(found);
      const db = ensure(asFound);
      if (db !== asFound) repaired.add(db);
      return db;
    },
    onNews,
    onMet(earlier, present) {
      for (const note of withMoreSetAside(earlier.notes, present.notes))
        onSetAside(note, hasGivenWayToRecovery(note) ? 'set aside' : 'joined in part');
    },
  });

  function load(): NotebookDb {
    const db = store.read();
    // A value that had to be mended is written back, for the tools that read the key itself. The account isn't told.
    if (repaired.delete(db)) store.write(db);
    return db;
  }

  function save(change: (db: NotebookDb) => NotebookDb): Saved {
    const before = load();
    const changed = change(before);
    const after = withChangeTimes(before, ensure(changed));
    return store.write(after, removedIds(before, after)) ? 'kept' : 'noRoom';
  }

  const find: Notebook['find'] = (id) => findNote(load(), id);
  const seek = (id: string) => store.find((db) => findNote(db, id));

  async function saveMany(change: (db: NotebookDb) => NotebookDb): Promise<Saved> {
    if (!(await store.whole())) return 'outOfReach';
    const saved = save(change);
    if (saved === 'kept') return saved;
    onNews?.();
    return (await store.isKept()) ? 'kept' : 'noRoom';
  }

  return {
    load,
    find,
    isDeleted: store.isRemoved,
    seek,
    whole: store.whole,
    isAwaited: store.isAwaited,
    isKept: store.isKept,
    outlasts: store.outlasts,
    save,
    saveMany: (change) => finishBeforeLeaving(saveMany(change)),
    touch(id, change) {
      const db = load();
      const note = findNote(db, id);
      if (!note) return 'gone';
      const next = touched(note, typeof change === 'function' ? change(note) : change);
      // Each key comes here, and leaves thousands of other notes alone.
      const notes = db.notes.with(db.notes.indexOf(note), withTimes(note, next));
      // Another window may have opened another note since, but the user is at this one.
      const current = isLastOpened(id) ? withActive(db, id) : db;
      return store.write({ ...current, notes }) ? 'kept' : 'noRoom';
    },
    add(wanted, { isSent = false } = {}) {
      // The note is copied: the caller, which may be any tool, keeps its own objects.
      const note = asNote(JSON.parse(JSON.stringify(wanted)));
      if (!note.id || find(note.id)) note.id = uid();
      const saved = save((db) => {
        const next = withNewNote(db, note);
        return isSent ? next : withActive(next, note.id);
      });
      if (!isSent) rememberOpened(note.id);
      return { note: find(note.id) ?? note, saved };
    },
    async addOnce(note) {
      await seek(note.id);
      return save((db) => (findNote(db, note.id) ? db : withNewNote(db, note)));
    },
    select(id) {
      if (withActive(load(), id) !== load()) save((db) => withActive(db, id));
    },
    remove(...ids) {
      if (!ids.some(find)) return 'gone';
      return save((db) => withoutNotes(db, ids));
    },
    withdraw: store.withdraw,
  };
}

const tellOfHistory = ({ title }: NotebookNote, fate: Fate) =>
  tellOfOtherVersion(title || 'Untitled', fate, 'in its History');

function withChangeTimes(before: NotebookDb, after: NotebookDb): NotebookDb {
  const changed = new Set(idsOnlyIn(after, before));
  if (changed.size === 0) return after;
  const earlier = new Map(before.notes.filter(({ id }) => changed.has(id)).map((note) => [note.id, note]));
  const timed = (note: NotebookNote) => withTimes(earlier.get(note.id) ?? note, note);
  const filed = after.notes.filter(
    ({ id, folder }) => changed.has(id) && folder && folder !== earlier.get(id)?.folder,
  );
  return {
    ...withFilled(after, new Set(filed.map(({ folder }) => folder))),
    notes: after.notes.map((note) => (changed.has(note.id) ? timed(note) : note)),
  };
}

function removedIds(before: NotebookDb, after: NotebookDb): string[] {
  const changed = new Set(idsOnlyIn(after, before));
  const folders = before.folders.filter((name) => !after.folders.includes(name));
  const isRenamed = (name: string) => after.renamed?.[name] !== before.renamed?.[name];
  const idOf = (name: string) => (isRenamed(name) ? formerId(name) : folderId(name));
  return [...idsOnlyIn(before, after).filter((id) => !changed.has(id)), ...folders.map(idOf)];
}

/** The notes that read otherwise in the other notebook, or aren't there. */
function idsOnlyIn({ notes }: NotebookDb, other: NotebookDb): string[] {
  const known = new Set(other.notes);
  return notes.filter((note) => !known.has(note)).map(({ id }) => id);
}
