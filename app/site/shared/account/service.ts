/*
 * Reads and writes rows of `user_saves` over plain HTTP and calls the batch, snapshot and
 * last-seen procedures through the account's client, so that the sync engine deals with one
 * object. The account is asked for anew at each call, so a renewed token or another user counts
 * from the next request on. A reply that isn't ok becomes a `Refusal` with the service's own text,
 * while a request that gets no reply rejects with the error of `fetch`.
 */
import type { Account } from './auth';
import { Refusal, type SavedRow, type SaveEntry, type SyncService } from './sync/state';

/** What every request to the service's tables carries. */
export function restHeaders(
  token: string | undefined,
  extra: Record<string, string> = {},
): Record<string, string> {
  // A missing or empty token spreads to nothing, so no `Authorization` is sent. `extra` comes last
  // and wins over a header of the same name.
  return {
    apikey: SUPABASE_ANON_KEY,
    'Content-Type': 'application/json',
    ...(token && { Authorization: `Bearer ${token}` }),
    ...extra,
  };
}

/** The sync engine's side of the hosted service, in the name of whoever is published. */
export function createSyncService(account: () => Account): SyncService {
  const token = () => account().session?.access_token;

  async function rows(query: string): Promise<(SavedRow & { tool: string })[]> {
    const reply = await fetch(`${SUPABASE_URL}/rest/v1/user_saves?${query}`, {
      headers: restHeaders(token()),
    });
    const text = await reply.text();
    if (!reply.ok) throw new Refusal(text);
    // An empty body counts as no rows, and so does JSON that isn't a list. Text that isn't JSON
    // throws a `SyntaxError`, not a `Refusal`.
    const found: unknown = JSON.parse(text || '[]');
    return Array.isArray(found) ? found : [];
  }

  return {
    async read(tool) {
      const [row] = await rows(`select=data,updated_at&tool=eq.${encodeURIComponent(tool)}`);
      return row;
    },
    async readTimes(tools) {
      const names = encodeURIComponent(tools.join(','));
      const found = await rows(`select=tool,updated_at&tool=in.(${names})`);
      // A tool without a row has no entry here, whereas a row without a time has an empty one.
      return new Map(found.map((row) => [row.tool, row.updated_at ?? '']));
    },
    async save(body) {
      // `on_conflict` and `merge-duplicates` belong together: a second save of the same user and
      // tool overwrites the row instead of failing.
      const reply = await fetch(`${SUPABASE_URL}/rest/v1/user_saves?on_conflict=user_id,tool`, {
        method: 'POST',
        headers: restHeaders(token(), { Prefer: 'resolution=merge-duplicates,return=minimal' }),
        body,
      });
      if (!reply.ok) throw new Refusal(await reply.text());
    },
    async saveBatch(entries) {
      const { client } = account();
      if (!client) throw new Error('no client');
      const { data, error } = await client.rpc('qv_batch_save', { saves: JSON.stringify(entries) });
      if (error) throw new Refusal(error.message);
      return Array.isArray(data) ? data : [];
    },
    saveOnUnload: (entries) => saveOnUnload(entries, token() ?? ''),
    // Nobody waits for these two, and the next save or beat makes up for one that failed.
    takeSnapshot: () =>
      void account()
        .client?.rpc('qv_snapshot_account')
        .then(undefined, () => {}),
    updateLastSeen: () =>
      void account()
        .client?.rpc('qv_update_last_seen')
        .then(undefined, () => {}),
  };
}

/** Both ways outlive the page. The token never stands in an address. */
function saveOnUnload(entries: SaveEntry[], token: string): void {
  const body = JSON.stringify({ saves: entries, access_token: token });
  try {
    const beacon = new Blob([body], { type: 'application/json' });
    // A beacon can't carry headers, so its token is in the body. It returns false where the
    // browser won't queue it, and the request below goes instead.
    if (navigator.sendBeacon?.(`${SUPABASE_URL}/functions/v1/beacon-save`, beacon)) return;
  } catch (error) {
    console.warn('[Account] the last save could not leave as a beacon', error);
  }
  fetch(`${SUPABASE_URL}/rest/v1/rpc/qv_batch_save`, {
    method: 'POST',
    keepalive: true,
    headers: restHeaders(token),
    body: JSON.stringify({ saves: JSON.stringify(entries) }),
  }).catch((error) => console.warn('[Account] the last save did not leave', error));
}
