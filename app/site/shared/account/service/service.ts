import type { Session, SupabaseClient } from '@supabase/supabase-js';
import { waitAtMost } from '../../../lib/basics/timing';
import type { Account } from '../auth';
import { sealThePast } from '../recovery/seal-past';
import { Refusal, type SavedRow, type SaveEntry, type SyncService } from '../sync/state';
import { askPatiently, SILENCE_MS } from './patience';
import { isFreshlyProven } from './proof';
import { readableJson } from './readable-json';

/** What a closed page has left to seal is its sign-in's for an hour, and until the next save after that. */
const LOOKS_AGAIN_MS = 30 * 60_000;

interface TableRequest {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
}

/** What every request to the service's tables carries. */
export function restHeaders(
  token: string | undefined,
  extra: Record<string, string> = {},
): Record<string, string> {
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
  let renewal: Promise<Session | null | undefined> | undefined;
  let lastSnapshot = 0;
  /** Fulfils when nothing is left that an earlier page should have sealed. */
  let sealed: Promise<unknown> = Promise.resolve();

  async function ask(path: string, { headers, ...request }: TableRequest = {}): Promise<unknown> {
    const asker = account().session?.user.id;
    const send = (access: string | undefined) =>
      askPatiently(`${SUPABASE_URL}/rest/v1/${path}`, { ...request, headers: restHeaders(access, headers) });
    const bearer = token();
    let reply = await send(bearer);
    if (reply.status === 401) {
      const renewed = await renewSession(bearer);
      // Somebody else may have signed in meanwhile, here or on another page.
      if (renewed && renewed.user.id === asker) reply = await send(renewed.access_token);
    }
    if (!reply.ok) throw new Refusal(reply.text);
    return JSON.parse(reply.text || 'null');
  }

  /** The times of the rows whose names are like that. */
  async function timesOf(names: string): Promise<Map<string, string>> {
    const rows = await ask(`user_saves?select=tool,updated_at&tool=${encodeURIComponent(names)}`);
    const found = Array.isArray(rows) ? (rows as { tool: string; updated_at: string }[]) : [];
    return new Map(found.map(({ tool, updated_at }) => [tool, updated_at]));
  }

  /** The token ran out while the machine slept, or its clock is slow: all requests that find out wait for one new. */
  function renewSession(refused: string | undefined): Promise<Session | null | undefined> {
    renewal ??= sessionAfter(refused).finally(() => {
      renewal = undefined;
    });
    return renewal;
  }

  async function sessionAfter(refused: string | undefined): Promise<Session | null | undefined> {
    const auth = account().client?.auth;
    // The client renews a token by itself when its time is up, and may be about to.
    const { session } = (await auth?.getSession())?.data ?? {};
    if (session && session.access_token !== refused) return session;
    const renewed = (await auth?.refreshSession())?.data.session;
    // A new password elsewhere may have ended the sign-in. The client finds out when it asks for the user, and tells all
    // pages.
    if (!renewed) await auth?.getUser();
    return renewed;
  }

  return {
    async read(tool) {
      const rows = await ask(`user_saves?select=data,updated_at&tool=eq.${encodeURIComponent(tool)}`);
      return Array.isArray(rows) ? (rows[0] as SavedRow | undefined) : undefined;
    },
    times: () => timesOf('not.like.*~*'),
    partTimes: (tool) => timesOf(`like.${tool}~*`),
    async earlierTimes(tool) {
      const rows = await ask(`user_saves?select=earlier&tool=eq.${encodeURIComponent(tool)}`).catch(
        (error) => {
          // A hosted service may be an update behind. Then what was written over may come back, but all goes on.
          if (error instanceof Refusal) return [];
          throw error;
        },
      );
      return Array.isArray(rows) ? ((rows[0] as { earlier: string[] } | undefined)?.earlier ?? []) : [];
    },
    async save(user_id, { seen, ...row }) {
      // Only the row that the data follows on gives way. Where there was none, only a new one may come.
      const [method, query, resolution] = seen
        ? ['PATCH', new URLSearchParams({ tool: `eq.${row.tool}`, updated_at: `eq.${seen}` }), '']
        : [
            'POST',
            'on_conflict=user_id,tool',
            `resolution=${seen === null ? 'ignore' : 'merge'}-duplicates,`,
          ];
      const saved = await ask(`user_saves?select=tool&${query}`, {
        method,
        headers: { Prefer: `${resolution}return=representation` },
        body: readableJson(JSON.stringify({ user_id, ...row })),
      });
      return Array.isArray(saved) && saved.length > 0;
    },
    async saveBatch(entries) {
      const answers = await ask('rpc/qv_batch_save', { method: 'POST', body: batchBody(entries) });
      return Array.isArray(answers) ? answers : [];
    },
    saveOnUnload: (entries) => saveOnUnload(entries, token() ?? ''),
    // Nobody waits for these two, and the next save or beat makes up for one that failed.
    takeSnapshot() {
      const { client } = account();
      if (!client) return;
      if (Date.now() - lastSnapshot > LOOKS_AGAIN_MS)
        sealed = waitAtMost(SILENCE_MS, sealThePast(client)).catch(() => {});
      lastSnapshot = Date.now();
      sealed.then(() => takeSnapshot(client)).catch(() => {});
    },
    updateLastSeen: () =>
      void account()
        .client?.rpc('qv_update_last_seen')
        .then(undefined, () => {}),
  };
}

async function takeSnapshot(client: SupabaseClient): Promise<void> {
  const { data: hasVersionsToSeal } = await client.rpc('qv_snapshot_account');
  if (hasVersionsToSeal) await sealThePast(client);
}

/** What `qv_batch_save` is sent: it takes the entries as text. */
function batchBody(entries: SaveEntry[]): string {
  return JSON.stringify({ saves: readableJson(JSON.stringify(entries)) });
}

/**
 * Sends entries while the page closes, by a beacon or else by a request that outlives it. Both carry little: where all
 * is too much at once, each tool tries by itself. The token never stands in an address.
 */
function saveOnUnload(entries: SaveEntry[], token: string): void {
  // A later page sends them: they are still in the queue.
  if (!isFreshlyProven()) return;
  if (sendBeacon(entries, token)) return;
  for (const entry of entries) {
    if (entries.length > 1 && sendBeacon([entry], token)) continue;
    fetch(`${SUPABASE_URL}/rest/v1/rpc/qv_batch_save`, {
      method: 'POST',
      keepalive: true,
      headers: restHeaders(token),
      body: batchBody([entry]),
    }).catch((error) => console.warn('[Account] the last save did not leave', entry.tool, error));
  }
}

function sendBeacon(entries: SaveEntry[], token: string): boolean {
  try {
    const body = readableJson(JSON.stringify({ saves: entries, access_token: token }));
    const message = new Blob([body], { type: 'application/json' });
    return navigator.sendBeacon(`${SUPABASE_URL}/functions/v1/beacon-save`, message);
  } catch (error) {
    console.warn('[Account] the last save could not leave as a beacon', error);
    return false;
  }
}
