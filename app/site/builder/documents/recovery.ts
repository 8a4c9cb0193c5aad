/*
 * Brings the account's documents back into this browser and logs how far it gets. It goes through
 * the account's conditions one by one and stops with a warning at the first that isn't met. Then
 * it reads the row of recent documents and the packed parts with the older ones, merges both into
 * the local store, and lets the caller know through onRestored.
 */
import { partsDatabase } from '../../lib/store/parts-database';
import { listIn, parseJson, readJson, readText, recordIn } from '../../lib/store/storage';
import type { Docs } from '../core/store/docs';
import { DOCS_KEY } from '../core/store/docs-form';

const log = (text: string, ...more: unknown[]) => console.log(`[BX_Recovery] ${text}`, ...more);
const warn = (text: string, ...more: unknown[]) => console.warn(`[BX_Recovery] ${text}`, ...more);

/** For a user whose documents are missing here: fetches the account's rows, past the engine, and tells of each step. */
export async function debugRecovery(docs: Docs, onRestored: () => void): Promise<void> {
  log(`${DOCS_KEY}:`, storedState());
  const account = window.CloudAccount;
  if (!account?.isSignedIn()) return warn('Not signed in — cannot fetch from cloud.');
  const client = account.getSupabaseClient();
  if (!client) return warn('Supabase client not available.');
  const userId = account.getUser()?.id;
  if (!userId) return warn('No user ID.');

  log('Fetching sermon_builder_docs from Supabase for user', userId, '…');
  try {
    const { data: rows, error } = await client
      .from('user_saves')
      .select('tool, data, updated_at')
      .eq('user_id', userId)
      // The recent ones have a row of their own, the older ones lie in parts.
      .or('tool.eq.sermon_builder_docs,tool.like.sermon_builder_docs~*');
    if (error) throw error;
    const row = rows.find(({ tool }) => tool === 'sermon_builder_docs');
    // Without a row of recent documents, row is undefined and all that was found counts as parts.
    const parts = rows.filter((other) => other !== row);
    const older = (await Promise.all(parts.map(({ data }) => unpacked(data)))).flat();
    // Fetching and unpacking take time. If the user has signed out or changed meanwhile, these
    // documents would be merged into someone else's.
    if (account.getUser()?.id !== userId) return warn('Not signed in — cannot fetch from cloud.');
    if (!row?.data && older.length === 0)
      return warn('No data found in Supabase for sermon_builder_docs. Row:', row);
    const recent = listIn(row?.data);
    // A document may be in both lists and is counted once: a and b among the older, b and c among
    // the recent make three.
    const ids = new Set([...older, ...recent].map((doc) => recordIn(doc).id));
    log('Supabase has', ids.size, 'docs (updated_at:', row?.updated_at, ')');
    if (ids.size === 0) return warn('Cloud row exists but contains zero docs. No data to restore.');
    // Of two versions of one, that among the recent is the later.
    if (docs.merge(older) && docs.merge(recent)) log('Restored', docs.stored().length, 'docs.');
    onRestored();
  } catch (error) {
    console.error('[BX_Recovery] Fetch failed:', error);
  }
}

async function unpacked(part: unknown): Promise<unknown[]> {
  return listIn(parseJson(await partsDatabase().unpack(String(part))));
}

/**
 * Tells nothing stored, broken text, a list and any other value apart. Of the last, it shows no
 * more than 80 letters.
 */
function storedState(): string {
  const [text, value] = [readText(DOCS_KEY), readJson(DOCS_KEY)];
  if (!text) return '(empty)';
  if (value === undefined) return '(parse error)';
  return Array.isArray(value) ? `${value.length} docs` : `(non-array: ${text.slice(0, 80)})`;
}
