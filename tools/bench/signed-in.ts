import type { Page } from 'playwright-core';
import { SUPABASE_URL } from '../../app/settings';
import { type ServiceAddress, signUp, startTestBackend } from '../../backend/testing';
import { pointAt } from '../testing/point-at';
import type { Bench } from './measurement';

type NewPage = Bench['newPage'];

/** A blank page of a new user of this service, who is signed in. Several of them can meet there. */
export async function pageOfSomebody(
  newPage: NewPage,
  service: ServiceAddress,
  storage: Record<string, string> = {},
): Promise<Page> {
  const permissions = ['local-network-access'];
  const page = await newPage({ storage: { ...storage, ...(await signIn(service)) }, permissions });
  await page.route('**/shared/account.js*', pointAt(service));
  return page;
}

/** What page storage holds of a new user's sign-in. */
async function signIn(service: ServiceAddress): Promise<Record<string, string>> {
  const { data } = await (await signUp(service)).client.auth.getSession();
  return { 'zan-auth-v1': JSON.stringify(data.session) };
}

/** A page at this address, whose user is signed in at a service of their own and has sent it what is stored. */
export async function signedInPage(
  newPage: NewPage,
  address: string,
  storage: Record<string, string>,
): Promise<Page> {
  const service = await startTestBackend();
  const page = await newPage({ storage: { ...storage, ...(await signIn(service)) } });
  await page.addInitScript(askInstead, {
    builtFor: SUPABASE_URL,
    origin: service.origin,
    anonKey: service.anonKey,
  });

  await page.goto(address);
  // Waits until the page has synced: a service that refused it would spare it the work of merging.
  await page.waitForFunction(() => window.CloudAccount?.getSyncStatus().lastSyncAt);
  return page;
}

/**
 * Sends the page's requests to the benchmark's service. This runs within the page: a route would turn its cache off.
 */
function askInstead({ builtFor, origin, anonKey }: Record<'builtFor' | 'origin' | 'anonKey', string>): void {
  const send = window.fetch;
  // The page knows another service by its key.
  crypto.subtle.verify = async () => true;
  window.fetch = (address, options) => {
    if (!String(address).startsWith(builtFor)) return send(address, options);
    const headers = new Headers(options?.headers);
    headers.set('apikey', anonKey);
    return send(String(address).replace(builtFor, origin), { ...options, headers });
  };
}
