import { isRecord, readJson, readText } from '../../lib/store/storage';
import type { Docs } from '../core/store/docs';
import { DOCS_KEY } from '../core/store/docs-form';

const log = (text: string, ...more: unknown[]) => console.log(`[BX_Recovery] ${text}`, ...more);
const warn = (text: string, ...more: unknown[]) => console.warn(`[BX_Recovery] ${text}`, ...more);

/** For a user whose documents are missing here: fetches the account's row, past the engine, and tells of each step. */
export async function debugRecovery(docs: Docs, onRestored: () => void): Promise<void> {
  log(`${DOCS_KEY}:`, storedState());
  const account = window.CloudAccount;
  if (!account?.isSignedIn()) return warn('Not signed in — cannot fetch from cloud.');
  if (!account.getSupabaseClient()) return warn('Supabase client not available.');
  const userId = account.getUser()?.id;
  if (!userId) return warn('No user ID.');
  const [address, apikey, token] = [
    account.getSupabaseUrl(),
    account.getSupabaseAnonKey(),
    account.getAccessToken(),
  ];
  if (!address || !apikey) return warn('Supabase URL/key not available.');

  log('Fetching sermon_builder_docs from Supabase for user', userId, '…');
  try {
    const query = `select=data,updated_at&tool=eq.sermon_builder_docs&user_id=eq.${encodeURIComponent(userId)}`;
    const headers = {
      apikey,
      'Content-Type': 'application/json',
      Accept: 'application/json',
      ...(token && { Authorization: `Bearer ${token}` }),
    };
    const reply = await fetch(`${address}/rest/v1/user_saves?${query}`, { headers });
    if (!reply.ok) throw new Error(`Status ${reply.status}`);
    const rows: unknown = await reply.json();
    if (account.getUser()?.id !== userId) return warn('Not signed in — cannot fetch from cloud.');
    const row: unknown = Array.isArray(rows) ? rows[0] : undefined;
    if (!isRecord(row) || !row.data)
      return warn('No data found in Supabase for sermon_builder_docs. Row:', row);
    const list = Array.isArray(row.data) ? row.data : [];
    log('Supabase has', list.length, 'docs (updated_at:', row.updated_at, ')');
    if (list.length === 0) return warn('Cloud row exists but contains zero docs. No data to restore.');
    if (docs.merge(list)) log('Restored', docs.stored().length, 'docs.');
    onRestored();
  } catch (error) {
    console.error('[BX_Recovery] Fetch failed:', error);
  }
}

function storedState(): string {
  const [text, value] = [readText(DOCS_KEY), readJson(DOCS_KEY)];
  if (!text) return '(empty)';
  if (value === undefined) return '(parse error)';
  return Array.isArray(value) ? `${value.length} docs` : `(non-array: ${text.slice(0, 80)})`;
}
