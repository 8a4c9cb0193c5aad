import type { Page } from 'playwright-core';
import { syncedTools } from '../../../app/site/shared/account/tools';
import { PASSWORD_COST } from '../../../backend/auth/passwords';
import { signUp, startTestBackend, type TestUser } from '../../../backend/testing';
import { pointAt } from '../../testing/point-at';
import type { Bench, Measurements } from '../measurement';

export const measurements: Measurements = async (bench) => {
  const account = await openAccountPage(bench);
  return [
    { name: 'save a change to the account', run: () => timeToSave(account) },
    { name: 'sign in, 25 tools of 100 KB', run: () => timeToSignIn(account) },
  ];
};

/** A page that has only the account, and a user of a service made for the benchmark. */
interface AccountPage {
  page: Page;
  address: string;
  user: TestUser;
}

/** The store that the page binds for its tools. */
interface BoundPage {
  value: string[];
  changed(): void;
}

const tools = syncedTools.map(({ name }) => name);

async function openAccountPage({ origin, newPage }: Bench): Promise<AccountPage> {
  const service = await startTestBackend({ passwordCost: PASSWORD_COST });
  // A made-up page comes from nowhere, and browsers keep such pages from this machine's services.
  const page = await newPage({ permissions: ['local-network-access'] });
  const address = `${origin}/account-page/`;
  const scripts = ['safe-storage', 'account'].map((name) => `<script src="/shared/${name}.js"></script>`);
  await page.route(address, (route) => route.fulfill({ contentType: 'text/html', body: scripts.join('') }));
  await page.route('**/shared/account.js', pointAt(service));
  return { page, address, user: await signUp(service) };
}

/** From the sign-in until every tool's data has arrived, 100 KB each. */
async function timeToSignIn({ page, address, user }: AccountPage): Promise<number> {
  await fillAccount(user, tools, 'x'.repeat(100_000));
  await openSignedOut(page, address);
  return page.evaluate(signIn, { tools, email: user.email, password: user.password });
}

/** From a change until the account has it; the pause in which further changes are awaited is part of it. */
async function timeToSave({ page, address, user }: AccountPage): Promise<number> {
  await fillAccount(user, ['notebook'], 'before');
  await openSignedOut(page, address);
  await page.evaluate(signIn, { tools: ['notebook'], email: user.email, password: user.password });
  const start = performance.now();
  const change = String(start);
  await page.evaluate((value) => {
    const store = window as unknown as BoundPage;
    store.value = [value];
    store.changed();
  }, change);
  for (;;) {
    const { data } = await user.client.from('user_saves').select('data').eq('tool', 'notebook').single();
    if (data?.data[0] === change) return performance.now() - start;
  }
}

async function fillAccount(user: TestUser, tools: string[], text: string): Promise<void> {
  const row = { user_id: user.id, data: [text], updated_at: new Date().toISOString() };
  await user.client.from('user_saves').upsert(tools.map((tool) => ({ ...row, tool })));
}

async function openSignedOut(page: Page, address: string): Promise<void> {
  await page.goto(address);
  await page.evaluate(() => localStorage.clear());
  await page.reload();
  await page.evaluate(async () => void (await window.CloudAccount?.connect()));
}

/** Runs in the page: binds the tools, signs in and waits for all they hold. */
async function signIn({ tools, email, password }: { tools: string[]; email: string; password: string }) {
  const page = window as unknown as BoundPage;
  const arrived = new Set<string>();
  page.value = [];
  for (const tool of tools) {
    const handle = window.CloudAccount?.bindSync(tool, {
      getLocal: () => page.value,
      setLocal: () => arrived.add(tool),
    });
    page.changed = () => handle?.notifyLocalChange();
  }
  const start = performance.now();
  await window.CloudAccount?.getSupabaseClient()?.auth.signInWithPassword({ email, password });
  while (arrived.size < tools.length) await new Promise((resolve) => setTimeout(resolve, 5));
  return performance.now() - start;
}
