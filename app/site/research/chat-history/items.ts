/*
 * Builds the members of the library that organise its records. Most of them hand `change` a
 * function from the core, which returns the next library, and only a list that was replaced is
 * written. Sessions and folders live in the state, saved items in a list of their own, so a member
 * that takes just an id may have to look in both. What a member returns is read from the store
 * again after the write.
 */
import { shownOf } from '../../lib/store/namesakes';
import { isRecord } from '../../lib/store/storage';
import {
  asDeleted,
  changed,
  freshFolder,
  liveAmong,
  liveFolders,
  moved,
  removed,
  restored,
  shownFolders,
  tagged,
  untagged,
  withFolderName,
  withMeta,
  withoutFolder,
} from '../core/organise';
import { copyOf, isNamed, withSaved, withSavedMeta } from '../core/saved';
import { searchSavedItems } from '../core/search';
import { isLive, liveSession } from '../core/sessions';
import { textOf } from '../core/text';
import type { MetaPatch } from '../core/types';
import type { Keeper } from './keeper';
import type { ChatHistory } from './types';

/**
 * A patch that isn't a record counts as one that asks for nothing: null becomes an empty object.
 */
const asPatch = (patch: MetaPatch): MetaPatch => (isRecord(patch) ? patch : {});

/** The members that save, file, tag, delete and restore. */
export function itemMembers({ store, read, write, change }: Keeper) {
  const listSavedItems = () => store.saved().filter(isLive).map(copyOf);
  // A deleted folder is not found, and gives null.
  const folderOf = (id: string) => store.state().folders.find(liveAmong([id])) ?? null;
  const restoreMany = (ids: string[]) => change((library, now) => restored(library, ids, now));

  /** The id of what was removed. A link may name a friend's research as its writer does. */
  function removedAs(id: string): string | undefined {
    const all = [...store.state().sessions, ...store.saved()].filter((one) => !isLive(one));
    // An exact id goes before a name, and only saved items are looked up by name.
    const found =
      all.find((one) => one.id === id) ?? store.saved().find((one) => !isLive(one) && isNamed(one, id));
    return found?.id;
  }

  function removeMany(ids: string[]): number {
    if (!Array.isArray(ids)) return 0;
    const { state, saved } = read();
    // Counted before the change, while the records are still live, and each id once: for a, a and
    // x, where x is unknown, the result is 1.
    const found = new Set([...state.sessions, ...saved].filter(liveAmong(ids)).map(({ id }) => id));
    change((library, now) => removed(library, ids, now));
    return found.size;
  }

  function setSavedMeta(id: string, patch: MetaPatch) {
    // The state is passed on as the same object, by which `change` knows that only the saved items
    // need writing.
    change(({ state, saved }, now) => ({ state, saved: withSavedMeta(saved, id, asPatch(patch), now) }));
    return structuredClone(store.saved().findLast(liveAmong([id]))) ?? null;
  }

  return {
    remove: (id) => removeMany([id]) > 0,
    removeMany,
    isRemoved: (id) => removedAs(id) !== undefined,
    // A folder is not among what `removedAs` searches, so its id is passed on as it came.
    restoreItem: (id) => restoreMany([removedAs(id) ?? id]),
    restoreMany,
    // An id that belongs to no live session is tried as that of a saved item.
    setMeta(id, patch) {
      const state = store.state();
      if (!liveSession(state, id)) return setSavedMeta(id, patch);
      // Writes directly, so listeners are told even if the patch alters nothing. The session
      // returned is the stored one, whereas a saved item comes back as a copy.
      write({ state: withMeta(state, id, asPatch(patch), Date.now()) });
      return liveSession(store.state(), id) ?? null;
    },
    // A single id becomes a list of one, and a list stays as it is.
    moveToFolder: (ids, folderId) =>
      void change((library, now) => moved(library, [ids].flat(), folderId, now)),
    addTags: (ids, tags) => void change((library) => tagged(library, [ids].flat(), tags)),
    removeTags: (ids, tags) => void change((library) => untagged(library, [ids].flat(), tags)),

    listFolders: () => shownOf(liveFolders(store.state()), shownFolders(store.state())),
    createFolder(name) {
      const state = store.state();
      const folder = freshFolder(state, name, Date.now());
      // Without a folder from `freshFolder` nothing is written, and the caller gets null.
      if (folder) write({ state: { ...state, folders: [...state.folders, folder] } });
      return folder ?? null;
    },
    renameFolder(id, name) {
      // The folder is returned as it now stands, whether or not its name has changed.
      change((library, now) => withFolderName(library, id, name, now));
      return folderOf(id);
    },
    deleteFolder: (id) => change((library, now) => withoutFolder(library, id, now)),

    listSavedItems,
    searchSaved: (query) => searchSavedItems(listSavedItems(), textOf(query)),
    saveItem(record) {
      if (!isRecord(record)) return null;
      // Copied on the way in and again on the way out, so that a tag which the caller later pushes
      // onto either record doesn't reach the store.
      const { list, item } = withSaved(store.saved(), structuredClone(record), Date.now());
      write({ saved: list });
      return structuredClone(item);
    },
    removeSavedItem: (id) =>
      change(({ state, saved }, now) => ({
        state,
        saved: changed(saved, liveAmong([id]), asDeleted, now),
      })),
    setSavedMeta,
  } satisfies Partial<ChatHistory>;
}
