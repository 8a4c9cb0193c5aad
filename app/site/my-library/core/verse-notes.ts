import { asText, asTime } from '../../lib/basics/values';
import { isRecord } from '../../lib/store/storage';
import { applyDraft, type NoteDraft } from '../../read/core/note-draft';
import { cleanTags } from '../../read/core/user-notes';

/** What the reader keeps of one verse. */
export interface VerseNote {
  /** "JHN.3.16" */
  key: string;
  text: string;
  /** 0 for a note from before times were kept. */
  time: number;
  tags: string[];
  hasHighlight: boolean;
  hasBookmark: boolean;
  /** It holds something typed and not saved yet. */
  isUnsaved?: true;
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
      tags: Array.isArray(found.tags) ? found.tags.map(asText) : [],
      hasHighlight: Boolean(found.highlight),
      hasBookmark: Boolean(found.bookmark),
    };
    return note.text || note.hasHighlight || note.hasBookmark ? note : [];
  });
}

/** The notes as they would be if their drafts were saved: who stopped in the middle of one looks for it, too. */
export function withDrafts(notes: VerseNote[], drafts: Record<string, NoteDraft>): VerseNote[] {
  const all = new Map(notes.map((note) => [note.key, note]));
  for (const [key, draft] of Object.entries(drafts)) {
    const saved = all.get(key) ?? {
      ...{ key, text: '', time: 0, tags: [] },
      ...{ hasHighlight: false, hasBookmark: false },
    };
    const { text, tags } = applyDraft(draft, { text: saved.text, tags: saved.tags.join(', ') });
    const time = Math.max(saved.time, draft.at);
    all.set(key, { ...saved, text: text.trim(), tags: cleanTags(tags.split(',')), time, isUnsaved: true });
  }
  return [...all.values()];
}
