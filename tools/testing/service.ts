import type { Route } from 'playwright-core';
import { afterAll } from 'vitest';
import { SUPABASE_URL } from '../../app/settings';
import { newClient, type ServiceAddress, startTestBackend } from '../../backend/testing';
import type { PageOptions } from './page';

/** The hosted service of this test file, empty but for what its tests put there. */
export const service = await startTestBackend();
afterAll(service.close);

/** Options of a page whose account lives at the test's service, rather than at the one the site was built for. */
export function withAccount(
  options: PageOptions = {},
  { origin, anonKey }: ServiceAddress = service,
): PageOptions {
  const pointHere = async (route: Route) => {
    const response = await route.fetch();
    const script = await response.text();
    // The public key is the only token in the script.
    const body = script.replaceAll(SUPABASE_URL, origin).replace(/\beyJ[\w.-]+/g, anonKey);
    await route.fulfill({ response, body });
  };
  return {
    // The page judges by its own clock whether a sign-in is still good.
    now: new Date().toISOString(),
    // A page that a test makes up comes from nowhere, and browsers keep such pages from this machine's services.
    permissions: ['local-network-access'],
    ...options,
    replies: {
      '**/shared/account.js': pointHere,
      [`${origin}/**`]: (route: Route) => route.continue(),
      ...options.replies,
    },
  };
}

/** Options of a page on which the user is signed in, as on a device of its own. */
export async function signedIn(
  user: { email: string; password: string },
  options: PageOptions = {},
): Promise<PageOptions> {
  const { data, error } = await newClient(service).auth.signInWithPassword(user);
  if (error) throw error;
  const storage = { ...options.storage, 'zan-auth-v1': JSON.stringify(data.session) };
  return withAccount({ ...options, storage });
}
