import { hash32 } from '../../lib/basics/hash';
import type { Writing } from '../../lib/store/writers';
import type { NotebookNote } from './types';

/** What the body of an encrypted note begins with. JSON follows. */
export const ENVELOPE_PREFIX = '__ENC__:';

export function isEnvelope(body: string): boolean {
  return body.startsWith(ENVELOPE_PREFIX);
}

/** What locking changes of a note. No plain form of its text stays behind. */
export function sealed(envelope: string) {
  return {
    body: envelope,
    encrypted: true,
    history: [],
    aiSummary: null,
    aiKeyThemes: null,
    aiPrayerPoints: null,
    aiBodyHash: null,
  } satisfies Partial<NotebookNote>;
}

/** The note with the text that can be read of it; nothing for a locked one. */
export function readable(note: NotebookNote, unlockedBody?: string): NotebookNote | undefined {
  if (!note.encrypted) return note;
  return unlockedBody === undefined ? undefined : { ...note, body: unlockedBody };
}

/**
 * A locked text that another device's text takes the place of, as a note beside that: the same one wherever the two meet.
 * The passphrase with which it was locked opens it.
 */
export function besideLocked(note: NotebookNote, { by, ts, body }: Writing): NotebookNote {
  const { titledAt, filedAt, takenOff, ...rest } = note;
  return {
    ...rest,
    ...sealed(body),
    id: `${note.id}_${hash32(body)}`,
    title: `${note.title} (the other device’s text)`,
    pinned: false,
    writers: { [by]: ts },
    updatedAt: ts,
  };
}
