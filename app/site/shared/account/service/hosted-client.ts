import type { SupabaseClient } from '@supabase/supabase-js';
import { loadScript } from '../../../lib/page/load-script';
import type { HostedClientLibrary } from '../../hosted-client';
import { AUTH_STORAGE_KEY } from '../auth';
import { mendPresence } from './mend-presence';
import { fetchProven } from './proof';
import { ProvenSocket } from './proven-socket';
import { readableJson } from './readable-json';
import { signInStorage } from './sign-in-storage';

/** The page's one client of the hosted service. */
export async function createHostedClient(): Promise<SupabaseClient> {
  const { createClient } = await loadHostedClient();
  const client = createClient(SUPABASE_URL, SUPABASE_ANON_KEY, {
    auth: {
      persistSession: true,
      autoRefreshToken: true,
      storageKey: AUTH_STORAGE_KEY,
      ...(window.safeLS && { storage: signInStorage(window.safeLS) }),
      // Anyone can send a link with their own tokens in it. What comes back from a single sign-on is a code instead,
      // which is good only together with a secret that this device made when it asked.
      flowType: 'pkce',
      detectSessionInUrl: () => false,
    },
    global: { fetch: fetchWithCare },
    ...(SERVICE_IDENTITY && { realtime: { transport: ProvenSocket as unknown as typeof WebSocket } }),
  });
  window.addEventListener('offline', () => askWhetherLineHolds(client));
  return mendPresence(client);
}

/** So long the service has to answer. */
const ANSWER_MS = 3000;

/**
 * The client notices only within a minute that its line is cut. It asks the service now and then, and takes the next question without an answer to
 * the last for the end.
 */
function askWhetherLineHolds({ realtime }: SupabaseClient): void {
  void realtime.sendHeartbeat();
  setTimeout(() => void realtime.sendHeartbeat(), ANSWER_MS);
}

/** After a long sleep, the machine may wait for an answer that never comes, and all work with it for a new token. */
const SIGN_IN_LIMIT_MS = 30_000;

/** Ends what nobody answers of a sign-in. Whatever goes to a table or procedure is text that the database can read. */
function fetchWithCare(address: RequestInfo | URL, request?: RequestInit): Promise<Response> {
  const path = String(address);
  const body = request?.body;
  if (path.includes('/auth/v1/')) return fetchProven(address, request, SIGN_IN_LIMIT_MS);
  const isForDatabase = typeof body === 'string' && path.includes('/rest/v1/');
  return fetchProven(address, isForDatabase ? { ...request, body: readableJson(body) } : request);
}

/**
 * Has a link mailed that leads to a new password. It opens in another browser, which lacks this device's secret: so
 * the one who asks is a client that makes none, and that keeps no session.
 */
export async function sendResetLink(email: string, redirectTo: string): Promise<void> {
  const { createClient } = await loadHostedClient();
  const { auth } = createClient(SUPABASE_URL, SUPABASE_ANON_KEY, {
    auth: {
      persistSession: false,
      autoRefreshToken: false,
      detectSessionInUrl: false,
      storageKey: crypto.randomUUID(),
    },
    global: { fetch: fetchWithCare },
  });
  const { error } = await auth.resetPasswordForEmail(email, { redirectTo });
  if (error) throw error;
}

/** Loads the hosted service's client library, once for the page. */
async function loadHostedClient(): Promise<HostedClientLibrary> {
  if (!window.supabase) {
    await loadScript(SUPABASE_LIBRARY, {
      'data-zan-supabase-sdk': '1',
      ...(SUPABASE_LIBRARY_HASH && { integrity: SUPABASE_LIBRARY_HASH, crossorigin: 'anonymous' }),
    });
  }
  if (!window.supabase) throw new Error('Failed to load Supabase SDK');
  return window.supabase;
}
