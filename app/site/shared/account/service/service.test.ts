/*
 * Runs one `saveBatch` against a stubbed `fetch` that refuses the first request with 401. `seen`
 * logs each Authorization header and each refresh in order, so the expected list shows which way
 * the renewal went. The cases differ in whose session comes back and which token the client
 * already holds.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Account } from '../auth';
import { createSyncService } from './service';

afterEach(() => vi.unstubAllGlobals());

const sessionOf = (id: string, access_token: string) => ({ user: { id }, access_token });

// In the second case the client holds 'new', which differs from the refused 'old', so it is used
// without a refresh.
test.each([
  ['the client asks for a new one', 'ruth', 'old', ['Bearer old', 'one refresh', 'Bearer new']],
  ['the client has just got a new one', 'ruth', 'new', ['Bearer old', 'Bearer new']],
  ['the device’s sign-in is now of Boaz', 'boaz', 'old', ['Bearer old', 'one refresh']],
])('Ruth’s save finds its token run out, and %s', async (_, id, held, expected) => {
  const seen: unknown[] = [];
  vi.stubGlobal('SUPABASE_URL', 'http://service');
  vi.stubGlobal('SUPABASE_ANON_KEY', 'key');
  vi.stubGlobal('SERVICE_IDENTITY', '');
  vi.stubGlobal('fetch', async (_: string, { headers }: { headers: Record<string, string> }) => {
    seen.push(headers.Authorization);
    // The published session changes while the request is under way, so the service must compare
    // with the user it noted before sending.
    account.session = sessionOf(id, 'new');
    return new Response('[]', { status: seen.length === 1 ? 401 : 200 });
  });
  const auth = {
    getSession: async () => ({ data: { session: sessionOf('ruth', held) } }),
    async refreshSession() {
      seen.push('one refresh');
      return { data: { session: sessionOf(id, 'new') } };
    },
  };
  const account = { session: sessionOf('ruth', 'old'), client: { auth } };
  const service = createSyncService(() => account as unknown as Account);
  // In the case of Boaz nothing is sent again and the 401 rejects the save; only the log counts
  // here.
  await service.saveBatch([{ tool: 'notes', data: ['of Ruth'], updated_at: '' }]).catch(() => {});
  expect(seen).toEqual(expected);
});
