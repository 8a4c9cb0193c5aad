import type { SupabaseClient } from '@supabase/supabase-js';
import { hash32 } from '../../../lib/basics/hash';
import { partsDatabase } from '../../../lib/store/parts-database';
import { isRecord, listIn, parseJson, recordIn } from '../../../lib/store/storage';

const INSUFFICIENT_PRIVILEGE = '42501';

/**
 * A lock reaches into the past, and whoever sits at an open computer can lock all notes. So the account keeps for a while
 * what they said, for the owner who has just signed in.
 */
export interface LockedTexts {
  until: number;
  /** Whether this sign-in is new enough. */
  isProven: boolean;
}

type EarlierNote = Record<string, unknown> & { id: string };

/** Nothing where no note was locked lately. */
export async function lockedTexts(client: SupabaseClient): Promise<LockedTexts | undefined> {
  const { data } = await client.rpc('qv_locked_texts');
  const [found] = listIn(data).map(recordIn);
  return found && { until: Date.parse(String(found.until)), isProven: found.is_proven === true };
}

/**
 * Of the notes that are locked now, what they said at a save point, and what they said last before a lock that it knows of: each
 * a note of its own. Nothing where the sign-in isn't new enough any more.
 */
export async function notesBeforeLocks(client: SupabaseClient, point: string): Promise<object[] | undefined> {
  const { data, error } = await client.rpc('qv_get_locked_texts', { p_id: point });
  if (error?.code === INSUFFICIENT_PRIVILEGE) return undefined;
  if (error) throw error;
  const [then, last] = [new Map<unknown, EarlierNote>(), new Map<unknown, EarlierNote>()];
  for (const { data: found, ids, is_of_then } of listIn(data).map(recordIn)) {
    const texts = is_of_then ? then : last;
    const notebook = typeof found === 'string' ? parseJson(await partsDatabase().unpack(found)) : found;
    for (const note of listIn(recordIn(notebook).notes).filter(isRecord)) {
      const isWanted = listIn(ids).includes(note.id) && note.encrypted !== true;
      // Of then, the first lock found the most; of the last ones, the latest comes first.
      if (isWanted && !texts.has(note.id)) texts.set(note.id, besideLocked(note));
    }
  }
  const notes = [...then.values(), ...last.values()];
  return [...new Map(notes.map((note) => [note.id, note])).values()];
}

/** The same one however often it is brought back. */
function besideLocked(note: Record<string, unknown>): EarlierNote {
  const id = `${note.id}_${hash32(String(note.body))}`;
  return { ...note, id, title: `${note.title || 'Untitled'} (before it was locked)`, pinned: false };
}
