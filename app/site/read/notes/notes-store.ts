import { createStore } from '../../lib/store/synced-store';
import { bookName, displayRef } from '../chapter/loaded-books';
import {
  cleanTags,
  noteOn,
  parseKey,
  type UserNoteEntry,
  type UserNotes,
  userNotesStore,
  type VerseKey,
  withTags,
  withText,
} from '../core/user-notes';

/** The user's verse notes, for other modules. A key names a verse: "JHN.3.16". */
export interface QvNotesAPI {
  /** All notes, as they are stored: the oldest are plain texts. */
  load(): { key: string; entry: UserNoteEntry | string }[];
  entry(key: string): UserNoteEntry | null;
  text(key: string): string;
  tags(key: string): string[];
  /** Does nothing for a verse without a note. */
  setTags(key: string, tags: unknown[]): void;
  remove(key: string): void;
  cleanTags(tags: unknown[]): string[];
  keyParse(key: string): VerseKey | null;
  /** "John 3:16", with the book's name in the page's language. */
  keyToRef(key: string): string;
  bookName(id: string): string;
}

declare global {
  interface Window {
    QvNotesAPI?: QvNotesAPI;
  }
}

const store = createStore({ ...userNotesStore, onNews: announce });

/** Tells of a change, for the reader's marks and cards, and for other modules. */
function announce(): void {
  document.dispatchEvent(new Event('qv:notes-changed'));
}

function save(notes: UserNotes): void {
  if (notes === store.read()) return;
  store.write(notes);
  announce();
}

const getUserNoteEntry = (key: string) => noteOn(store.read(), key);
/** The text of the user's note on a verse; empty when there is none. */
export const getUserNote = (key: string) => getUserNoteEntry(key)?.t ?? '';
export const getUserNoteTags = (key: string) => [...(getUserNoteEntry(key)?.tags ?? [])];

/** Writes the note on a verse; an empty text deletes it, tags and all. */
export function setUserNote(key: string, text: string): void {
  save(withText(store.read(), key, text, Date.now()));
}

export function setUserNoteTags(key: string, tags: unknown[]): void {
  save(withTags(store.read(), key, tags, Date.now()));
}

function keyToRef(key: string): string {
  const verse = parseKey(key);
  return verse ? displayRef(verse) : key;
}

window.QvNotesAPI = {
  load() {
    const notes = store.read();
    return Object.entries(notes)
      .filter(([key]) => noteOn(notes, key))
      .map(([key, entry]) => ({ key, entry }));
  },
  entry: getUserNoteEntry,
  text: getUserNote,
  tags: getUserNoteTags,
  setTags: setUserNoteTags,
  remove: (key) => setUserNote(key, ''),
  cleanTags,
  keyParse: parseKey,
  keyToRef,
  bookName,
};
