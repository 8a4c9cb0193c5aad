import type { NoteCrossRef, NoteRef } from '../core/types';

/** Writes notes and outlines as PDF files, and reads back the record that each of them carries unseen. */
export interface BiblePDF {
  /** Each fulfils once the file is handed to the user, and fails with a message that is meant for them. */
  note(note: PrintableNote): Promise<void>;
  sermon(record: OutlineRecord): Promise<void>;
  /** Writes the leader's guide, unless the mode is "participant". */
  study(record: OutlineRecord, mode?: string): Promise<void>;
  restore(file: Blob): Promise<PdfPayload>;
}

declare global {
  interface Window {
    BiblePDF?: BiblePDF;
  }
}

export interface PdfPayload {
  /** "note", "sermon" or "study", in a file of ours. */
  kind: string;
  data: unknown;
}

export interface PrintableNote {
  title?: string;
  body?: string;
  refs?: Partial<NoteRef>[];
  crossRefs?: NoteCrossRef[];
  tags?: string[];
}

export interface PrintableVerse {
  ref?: string;
  /** Simple markup is taken out. */
  text?: string;
}

export interface OutlineRecord {
  title?: string;
  mainText?: string;
  speaker?: string;
  theme?: string;
  audience?: string;
  series?: string;
  teacher?: string;
  date?: string;
  sections?: OutlineSection[];
}

export interface OutlineSection {
  kind?: string;
  title?: string;
  verses?: PrintableVerse[];
  words?: { translit?: string; gloss?: string; strong?: string; def?: string }[];
  notes?: string;
  illustration?: string;
  questions?: { q?: string; a?: string }[];
}
