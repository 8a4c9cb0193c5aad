import { asText, asTime } from '../../lib/basics/values';
import { isRecord } from '../../lib/store/storage';

/** What the reader keeps of one verse. */
export interface VerseNote {
  /** "JHN.3.16" */
  key: string;
  text: string;
  /** 0 for a note from before times were kept. */
  time: number;
  hasHighlight: boolean;
  hasBookmark: boolean;
}

/** The notes in a stored map. The oldest are plain texts, older ones name members otherwise, deleted ones are empty. */
export function verseNotesIn(entries: Record<string, unknown>): VerseNote[] {
  return Object.entries(entries).flatMap(([key, entry]) => {
    const found = typeof entry === 'string' ? { t: entry } : entry;
    if (!isRecord(found)) return [];
    const note = {
      key,
      text: asText(found.t || found.text).trim(),
      time: asTime(found.m || found.updated || found.ts),
      hasHighlight: Boolean(found.highlight),
      hasBookmark: Boolean(found.bookmark),
    };
    return note.text || note.hasHighlight || note.hasBookmark ? note : [];
  });
}
