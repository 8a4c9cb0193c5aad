import { hash32 } from '../../lib/basics/hash';
import type { Writing } from '../../lib/store/writers';
import { forMany } from './for-others';
import type { NotebookNote } from './types';

/** What the body of an encrypted note begins with. JSON follows. */
export const ENVELOPE_PREFIX = '__ENC__:';

export function isEnvelope(body: string): boolean {
  return body.startsWith(ENVELOPE_PREFIX);
}

/** What locking changes of a note. No plain form of its text stays behind, nor of what a friend said with it. */
export function sealed(envelope: string, gift?: string) {
  return {
    body: envelope,
    encrypted: true,
    history: [],
    aiSummary: null,
    aiKeyThemes: null,
    aiPrayerPoints: null,
    aiBodyHash: null,
    gift,
  } satisfies Partial<NotebookNote>;
}

/** The note as it may leave the notebook, with the text that can be read of it; nothing for a locked one. */
export function readable(note: NotebookNote, unlockedBody?: string): NotebookNote | undefined {
  if (!note.encrypted) return forMany(note);
  return unlockedBody === undefined ? undefined : forMany({ ...note, body: unlockedBody });
}

/**
 * A text that another one takes the place of, where one of them is locked, as a note beside that: the same one wherever
 * the two meet. Of a locked text, the passphrase with which it was locked opens it. Any other may still be written on elsewhere, and
 * is one note with what came of it.
 */
export function besideLocked(note: NotebookNote, { by, ts, body }: Writing): NotebookNote {
  const { titledAt, formerTitles, filedAt, takenOff, ...rest } = note;
  const isLocked = isEnvelope(body);
  return {
    ...rest,
    ...sealed(body),
    encrypted: isLocked,
    id: `${note.id}_${isLocked ? hash32(body) : 'open'}`,
    title: `${note.title} ${isLocked ? '(the other text)' : '(not locked yet)'}`,
    pinned: false,
    writers: { [by]: ts },
    updatedAt: ts,
  };
}
