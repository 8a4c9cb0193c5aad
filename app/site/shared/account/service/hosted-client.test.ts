/*
 * Runs the account scripts in browser pages and checks who ends up signed in, when the client
 * library loads and what reaches the service. Each test opens its page with `openModule` and asks
 * `window.CloudAccount` inside it. `userAt` loads such a page again at a changed address, so that
 * the scripts start over with what the browser has stored.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp, type TestUser } from '../../../../../backend/testing';
import { openModule } from '../../../../../tools/testing/page';
import { service, signedIn, withAccount } from '../../../../../tools/testing/service';

const SCRIPTS = ['shared/safe-storage', 'shared/account'];

test.each(['?', '#'])("a link with its sender's tokens after %s signs nobody in", async (sign) => {
  // Both users are real, and so are the tokens in the link: if the page took them up, it would
  // sign in the wrong one.
  const [ann, thief] = await Promise.all([signUp(service), signUp(service)]);
  const { access_token = '', refresh_token = '' } = (await sessionOf(thief)) ?? {};
  const tokens = new URLSearchParams({
    access_token,
    refresh_token,
    expires_in: '3600',
    token_type: 'bearer',
  });

  // First a page where nobody is signed in, which has to stay so, then one where Ann is, whom the
  // link must not replace.
  expect(await userAt(await openModule(SCRIPTS, withAccount()), sign + tokens)).toBeUndefined();
  expect(await userAt(await openModule(SCRIPTS, await signedIn(ann)), sign + tokens)).toBe(ann.id);
});

test('the way back from a single sign-on signs in only where it began', async () => {
  const ann = await signUp(service);
  const session = await sessionOf(ann);
  const headers = { 'Access-Control-Allow-Origin': '*' };
  // The exchange of a code is answered with Ann's session whatever the code is. So the outcome
  // hangs on whether the page asks for it at all.
  const replies = {
    '**/auth/v1/sso': (route: Route) =>
      route.fulfill({ headers, json: { url: 'https://university.example/' } }),
    '**/token?grant_type=pkce': (route: Route) => route.fulfill({ headers, json: session }),
  };
  const page = await openModule(SCRIPTS, withAccount({ replies }));
  // This browser has begun no sign-on yet and holds no secret to go with the code.
  expect(await userAt(page, '?code=1')).toBeUndefined();

  // Asking for the sign-on stores the secret. Without the redirect the page stays where it is, and
  // `userAt` can play the way back.
  await page.evaluate(async () => {
    const client = await window.CloudAccount?.connect();
    await client?.auth.signInWithSSO({
      domain: 'university.example',
      options: { skipBrowserRedirect: true },
    });
  });
  expect(await userAt(page, '?code=2')).toBe(ann.id);
});

test('the client is loaded only for whoever signs in, be it on another page', async () => {
  const ann = await signUp(service);
  const page = await openModule(SCRIPTS, withAccount());
  await page.evaluate(() => window.CloudAccount?.ready);
  expect(await page.evaluate(() => 'supabase' in window)).toBe(false);

  // A page of the same context shares its storage with the first, as a second tab would.
  const other = await page.context().newPage();
  await other.goto(page.url());
  await other.evaluate(
    async (who) => {
      const client = await window.CloudAccount?.connect();
      await client?.auth.signInWithPassword(who);
    },
    { email: ann.email, password: ann.password },
  );
  // The first page never called `connect` itself and learns of the sign-in some time later, hence
  // the polling.
  for (const one of [other, page]) {
    await expect.poll(() => one.evaluate(() => window.CloudAccount?.getUser()?.id)).toBe(ann.id);
  }
});

test('a device whose clock runs ahead renews its sign-in once, and not for each request', async () => {
  let renewals = 0;
  // Counts the renewal and lets it go on to the service, so the page gets a true new session.
  const count = (route: Route) => {
    renewals += 1;
    return route.continue();
  };
  // Seven days ahead: by the page's clock, even a token that was issued just now has long expired.
  const now = new Date(Date.now() + 7 * 86_400_000).toISOString();
  const replies = { '**/token?grant_type=refresh_token': count };
  const page = await openModule(SCRIPTS, await signedIn(await signUp(service), { now, replies }));
  const user = await page.evaluate(async () => {
    const client = await window.CloudAccount?.connect();
    // With the call below, the session is asked for four times, and each could set off a renewal
    // of its own.
    for (let asked = 0; asked < 3; asked++) await client?.auth.getSession();
    return (await client?.auth.getSession())?.data.session?.user.id;
  });
  expect(user).toBeDefined();
  expect(renewals).toBe(1);
});

test('a page that found its user signed in joins a channel, and sends no half characters to a table', async () => {
  const page = await openModule(SCRIPTS, await signedIn(await signUp(service)));
  const outcome = await page.evaluate(async () => {
    await window.CloudAccount?.ready;
    const client = window.CloudAccount?.getSupabaseClient();
    const channel = client?.channel('qv:friends:presence', { config: { private: true } });
    // The note ends in the first half of an emoji. It has to arrive as U+FFFD, or the insert would
    // give no row to compare.
    const row = await client
      ?.from('test_verses')
      .insert({ id: 1, note: 'cut \ud83d' })
      .select('note')
      .single();
    // The promise keeps the first status that the channel reports, so a failure before
    // `SUBSCRIBED` shows up in the outcome.
    return [await new Promise((resolve) => channel?.subscribe(resolve)), row?.data?.note];
  });
  expect(outcome).toEqual(['SUBSCRIBED', 'cut \ufffd']);
});

async function sessionOf({ client }: TestUser) {
  return (await client.auth.getSession()).data.session;
}

/** Who is signed in once the page has opened anew, with this at the end of its address. */
async function userAt(page: Page, end: string): Promise<string | undefined> {
  // Changes the address without loading anything. Only the reload below starts the scripts with
  // it.
  await page.evaluate((end) => history.replaceState(null, '', location.pathname + end), end);
  const markup = `<!doctype html><body>${SCRIPTS.map((name) => `<script src="/${name}.js"></script>`).join('')}`;
  await page.route('**/empty/?*', (route) => route.fulfill({ contentType: 'text/html', body: markup }));
  await page.reload();
  return page.evaluate(async () => {
    await window.CloudAccount?.ready;
    return window.CloudAccount?.getUser()?.id;
  });
}
