import type { CopySource } from '../../builder/core/types';
import type { WordPayload } from '../../lib/links/thing';
import type { Marks } from '../../lib/store/removals';
import type { Writers } from '../../lib/store/writers';

export type { WordPayload };

/** All of a user's notes, as they are stored and as they follow the account. */
export interface NotebookDb {
  version: 1;
  /** The note that was opened last on this device. It may name none that exists: see `activeNote`. */
  activeNoteId: string | null;
  /** A folder is nothing but its name. */
  folders: string[];
  /** What folders are called now, by their earlier names: another device may have filed a note by one meanwhile. */
  renamed?: Record<string, Renaming>;
  /** By folder and device, when something was last filed there: another device may delete it without knowing of that. */
  filled?: Record<string, Writers>;
  /** A new note goes to the front; a merge puts the last changed first. */
  notes: NotebookNote[];
}

export interface Renaming {
  to: string;
  at: number;
}

/** A note. Other tools write some too, with fewer members or with some of their own, which travel along untouched. */
export interface NotebookNote {
  id: string;
  title: string;
  /** When the user last changed the title, so that a pin on another device takes none back. */
  titledAt?: number;
  /** Titles that gave way to another device's, or to one that was recovered. Newest first. */
  formerTitles?: FormerTitle[];
  /** Plain text with a light Markdown; of an encrypted note, the envelope. */
  body: string;
  refs: NoteRef[];
  /** Empty for a note that is unfiled. */
  folder: string;
  /**
   * Where it was filed before that folder went. It may only have another name, or stand after all, of which this device hears a
   * moment later.
   */
  formerFolder?: string;
  /** The user has deleted that folder, with this note in it: should it stand after all, the note isn't what it stands for. */
  staysOut?: boolean;
  /** When it was last moved. A move is no change of the note, and leaves `updatedAt` as it is. */
  filedAt?: number;
  tags?: string[];
  /** Which tags and cards were taken off. The others come together from all devices. */
  takenOff?: Marks;
  color?: string;
  pinned?: boolean;
  status?: string;
  studyType?: string;
  crossRefs?: NoteCrossRef[];
  /** By device, when it last changed the text. Without it, `updatedAt` tells. */
  writers?: Writers;
  /** Oldest first. */
  history?: NoteSnapshot[];
  aiSummary?: string | null;
  aiKeyThemes?: string | null;
  aiPrayerPoints?: string | null;
  /** The hash of the body from which the assistant's results were made. */
  aiBodyHash?: string | null;
  studyGoalId?: string;
  studyGoalTitle?: string;
  encrypted?: boolean;
  createdAt?: number;
  updatedAt?: number;
  templateId?: string;
  /** For one that was begun for a task of a study plan: that task. */
  madeFor?: string;
  /** For one that came from a friend: who has sent it, with their words, for its owner alone. Of a locked note, an envelope. */
  gift?: string | undefined;
  /** For one that somebody has brought into a session: what it was made of. */
  copyOf?: CopySource;
  /** For one that keeps what was said in a session. */
  session_id?: string;
}

export interface FormerTitle {
  title: string;
  /** When it was given. */
  ts: number;
}

export interface NoteSnapshot {
  ts: number;
  body: string;
  /** Its number of words. */
  wc: number;
  /** The device that wrote it, where it gave way to another device's text. Else it is an earlier text of the note. */
  by?: string;
  /** Given where it is an earlier title that may be restored, and no text. */
  title?: string;
}

/** A card of verses, or of a lexicon's word, that is attached to a note. */
export interface NoteRef {
  ref: string;
  text: string;
  /** Empty for what was typed in the notebook. */
  sourceTool: string;
  addedAt: number;
  /** What "Insert" puts into the note, where that isn't the reference with its text. */
  insertOverride?: string;
  /** Where that opens which isn't a passage or a word, as an event or a place. It may be a friend's. */
  link?: string;
}

export interface NoteCrossRef {
  ref: string;
  text: string;
  reason: string;
  addedAt: number;
}

/** What a note's status is called, by its stored value. */
export const STATUSES: ReadonlyMap<string, string> = new Map([
  ['draft', 'Draft'],
  ['in-progress', 'In Progress'],
  ['complete', 'Complete'],
  ['archived', 'Archived'],
]);

export const STUDY_TYPES: ReadonlyMap<string, string> = new Map([
  ['verse-study', 'Verse Study'],
  ['topical', 'Topical'],
  ['sermon', 'Sermon'],
  ['character', 'Character'],
  ['prayer', 'Prayer'],
  ['devotional', 'Devotional'],
  ['free', 'Free'],
]);
