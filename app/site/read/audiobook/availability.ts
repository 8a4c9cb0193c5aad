import { readSession, recordIn, writeSession } from '../../lib/store/storage';
import type { Passage } from './places';

const AVAILABLE_KEY = 'qv_ab_avail_v1';

/** Where the hosted service has the recording of a chapter, if it has one. */
export function audioUrl({ book, c }: Passage): string {
  return `${SUPABASE_URL}/storage/v1/object/public/bible-audio/${book.id}/${c}.mp3`;
}

/** Whether a chapter has been recorded. Asks once for each in a browsing session. Offline there are no recordings. */
export async function checkAudioAvailable(passage: Passage): Promise<boolean> {
  if (!SUPABASE_URL) return false;
  const key = `${passage.book.id}/${passage.c}`;
  const known = availability()[key];
  if (typeof known === 'boolean') return known;
  const isThere = await fetch(audioUrl(passage), { method: 'HEAD', cache: 'no-cache' }).then(
    ({ ok }) => ok,
    () => false,
  );
  writeSession(AVAILABLE_KEY, { ...availability(), [key]: isThere });
  return isThere;
}

function availability(): Record<string, unknown> {
  const stored = readSession(AVAILABLE_KEY);
  return recordIn(stored);
}
