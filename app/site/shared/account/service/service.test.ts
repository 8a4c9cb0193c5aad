import { afterEach, expect, test, vi } from 'vitest';
import type { Account } from '../auth';
import { createSyncService } from './service';

afterEach(() => vi.unstubAllGlobals());

const sessionOf = (id: string, access_token: string) => ({ user: { id }, access_token });

test.each([
  ['ruth', ['Bearer old', 'Bearer new']],
  ['boaz', ['Bearer old']],
])('Ruth’s save finds its token run out, and the device’s sign-in is now of %s', async (id, expected) => {
  const tokens: unknown[] = [];
  vi.stubGlobal('SUPABASE_URL', 'http://service');
  vi.stubGlobal('SUPABASE_ANON_KEY', 'key');
  vi.stubGlobal('fetch', async (_: string, { headers }: { headers: Record<string, string> }) => {
    tokens.push(headers.Authorization);
    account.session = sessionOf(id, 'new');
    return new Response('[]', { status: tokens.length === 1 ? 401 : 200 });
  });
  const refreshSession = async () => ({ data: { session: sessionOf(id, 'new') } });
  const account = { session: sessionOf('ruth', 'old'), client: { auth: { refreshSession } } };
  const service = createSyncService(() => account as unknown as Account);
  await service.saveBatch([{ tool: 'notes', data: ['of Ruth'], updated_at: '' }]).catch(() => {});
  expect(tokens).toEqual(expected);
});
