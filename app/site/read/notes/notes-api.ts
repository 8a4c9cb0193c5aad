import { bookName } from '../../lib/bible/shown-name';
import { displayRef } from '../chapter/loaded-books';
import { cleanTags, parseKey, type UserNoteEntry, type VerseKey } from '../core/user-notes';
import { removeNote, type UnsavedNote, unsavedNotes } from './note-drafts';
import { getUserNote, getUserNoteEntry, getUserNoteTags, setUserNoteTags, storedNotes } from './notes-store';

/** The user's verse notes, for other modules. A key names a verse: "JHN.3.16". */
export interface QvNotesAPI {
  /** All notes, as they are stored: the oldest are plain texts. */
  load(): { key: string; entry: UserNoteEntry | string }[];
  entry(key: string): UserNoteEntry | null;
  text(key: string): string;
  tags(key: string): string[];
  /** The notes that hold something typed and not saved yet, as saving would make them. */
  unsaved(): UnsavedNote[];
  /** Does nothing for a verse without a note. */
  setTags(key: string, tags: unknown[]): void;
  /** With what was typed there and not saved. */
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

function keyToRef(key: string): string {
  const verse = parseKey(key);
  return verse ? displayRef(verse) : key;
}

window.QvNotesAPI = {
  load: storedNotes,
  entry: getUserNoteEntry,
  text: getUserNote,
  tags: getUserNoteTags,
  unsaved: unsavedNotes,
  setTags: setUserNoteTags,
  remove: removeNote,
  cleanTags,
  keyParse: parseKey,
  keyToRef,
  bookName,
};
