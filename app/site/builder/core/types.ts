import type { Writers } from '../../lib/store/writers';

export type DocType = 'sermon' | 'study';
export type DocStatus = 'draft' | 'review' | 'published' | 'archived';

/** A tree as JSON text where it begins with "{", else plain text. Never to be searched, counted or changed as text. */
export type RichText = string;

/** A sermon or a study. It carries the parts of every writing style, and shows those of its own. */
export interface Doc {
  id: string;
  type: DocType;
  title: string;
  theme: string;
  mainText: string;
  speaker: string;
  /** The day of preaching or teaching: "2026-03-05". */
  date: string;
  series: string;
  tags: string[];
  status: DocStatus;
  /** Whom a study is for; sermons have none. */
  audience?: string;
  /** How it is written: a sermon "standard" or "quickpoints", a study "soap", "devotional" or "teaching". */
  writingStyle: string;
  quickPoints: QuickPoint[];
  preachingTitle: string;
  teachingOutline: TeachingOutline;
  devotional: DevotionalEntry;
  sections: DocSection[];
  created: number;
  updated: number;
  /** By device, when it last changed the document: whoever deletes that may not have seen each change. */
  writers?: Writers;
  /** For a document that a session writes in, or did: which state of their text this copy held when it was saved. */
  liveText?: string;
  /** While a session writes in it: what its text says in those sections in which this copy has something else. */
  live?: Record<string, RichText>;
  /** For a copy that was kept from a session: whose document it is of, and what is known of that. */
  copyOf?: CopySource;
  /** For one that came from a friend: who has sent it, with their words. It stands beside the text, for its owner alone. */
  gift?: string;
  /** For one that a note was sent as: that note, and a short name of what it said then. */
  madeOf?: { note: string; wording: string };
  /** For one that was begun for a task of a study plan: that task. */
  madeFor?: string;
}

export interface CopySource {
  owner: string;
  id: string;
  /** The row of the session in which it was shared. */
  row: string;
  /** A short name of what the copy said when it was kept: as long as it does, nobody has written in it. */
  kept: string;
  /** The same for each of its sections, by their ids. */
  words?: Record<string, string>;
  /** The state in which the text was then. */
  state?: string;
  /** What its title says of the session, behind the document's own. */
  origin?: string;
}

export interface DocSection {
  id: string;
  kind: string;
  title: string;
  notes: RichText;
  verses: SectionVerse[];
  _collapsed?: boolean;
}

export interface VerseQuote {
  ref: string;
  txt: string;
}

export interface SectionVerse extends VerseQuote {
  uid: string;
}

export interface QuickPoint {
  id: string;
  title: string;
  bullets: RichText[];
  verses: VerseQuote[];
}

export interface TeachingOutline {
  introduction: RichText;
  conclusion: RichText;
  reviewQuestions: RichText[];
  points: TeachingPoint[];
}

export interface TeachingPoint {
  id: string;
  title: string;
  body: RichText;
  verses: VerseQuote[];
}

export interface DevotionalEntry {
  openingThought: RichText;
  deeperLook: RichText;
  personalChallenge: RichText;
  prayer: RichText;
  keyVerse: VerseQuote;
}

/** A document as it was at one moment. */
export interface Snapshot {
  id: string;
  ts: number;
  /** The name that the user gave; empty for an automatic snapshot. */
  name: string;
  auto: boolean;
  /** When the snapshot got its name, if that was later. */
  namedAt?: number;
  /** The document as it was stored then: it goes through `readDoc` before use. */
  doc: unknown;
}

/** Each document's snapshots by its id, newest first. */
export type SnapshotMap = Record<string, Snapshot[]>;
