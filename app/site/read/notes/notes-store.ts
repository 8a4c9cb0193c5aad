import { createStore } from '../../lib/store/synced-store';
import { noteOn, type UserNotes, userNotesStore, withTags, withText } from '../core/user-notes';

const store = createStore({ ...userNotesStore, onNews: announce });

/** Tells of a change, for the reader's marks and cards, and for other modules. */
export function announce(): void {
  document.dispatchEvent(new Event('qv:notes-changed'));
}

function save(notes: UserNotes): void {
  if (notes === store.read()) return;
  store.write(notes);
  announce();
}

export const getUserNoteEntry = (key: string) => noteOn(store.read(), key);
/** The text of the user's note on a verse; empty when there is none. */
export const getUserNote = (key: string) => getUserNoteEntry(key)?.t ?? '';
export const getUserNoteTags = (key: string) => [...(getUserNoteEntry(key)?.tags ?? [])];

/** All notes, as they are stored. */
export function storedNotes() {
  const notes = store.read();
  return Object.entries(notes)
    .filter(([key]) => noteOn(notes, key))
    .map(([key, entry]) => ({ key, entry }));
}

/** Writes the note on a verse; an empty text deletes it, tags and all. */
export function setUserNote(key: string, text: string): void {
  save(withText(store.read(), key, text, Date.now()));
}

export function setUserNoteTags(key: string, tags: unknown[]): void {
  save(withTags(store.read(), key, tags, Date.now()));
}
