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

/** Nothing where no note was locked lately. */
export async function lockedTexts(client: SupabaseClient): Promise<LockedTexts | undefined> {
  const { data } = await client.rpc('qv_locked_texts');
  const [found] = listIn(data).map(recordIn);
  return found && { until: Date.parse(String(found.until)), isProven: found.is_proven === true };
}

/**
 * The notes of a save point that were locked since, as they could be read then: each a note of its own. Nothing where the
 * sign-in isn't new enough any more.
 */
export async function notesBeforeLocks(client: SupabaseClient, point: string): Promise<object[] | undefined> {
  const { data, error } = await client.rpc('qv_get_locked_texts', { p_id: point });
  if (error?.code === INSUFFICIENT_PRIVILEGE) return undefined;
  if (error) throw error;
  const notes = new Map<string, object>();
  for (const { data: found, ids } of listIn(data).map(recordIn)) {
    const notebook = typeof found === 'string' ? parseJson(await partsDatabase().unpack(found)) : found;
    for (const note of listIn(recordIn(notebook).notes).filter(isRecord)) {
      const isWanted = listIn(ids).includes(note.id) && note.encrypted !== true;
      // The first lock found the most.
      if (isWanted && !notes.has(String(note.id))) notes.set(String(note.id), besideLocked(note));
    }
  }
  return [...notes.values()];
}

/** The same one however often it is brought back. */
function besideLocked(note: Record<string, unknown>): object {
  const id = `${note.id}_${hash32(String(note.body))}`;
  return { ...note, id, title: `${note.title || 'Untitled'} (before it was locked)`, pinned: false };
}
