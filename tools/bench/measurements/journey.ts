import type { Page } from 'playwright-core';
import { SUPABASE_URL } from '../../../app/settings';
import { storedPlans } from '../../../app/site/lib/study-plans/test-plans';
import { signUp, startTestBackend } from '../../../backend/testing';
import { twoYearsOfUse } from '../../testing/journey';
import type { Measurements } from '../measurement';
import { timeToType } from '../notebook';
import { timeToOpen } from '../timing';

export const measurements: Measurements = async ({ newPage }) => {
  const service = await startTestBackend();
  const { data } = await (await signUp(service)).client.auth.getSession();
  const page = await newPage({
    storage: { ...twoYearsOfUse(), ...storedPlans(), 'zan-auth-v1': JSON.stringify(data.session) },
  });
  await page.addInitScript(askInstead, {
    builtFor: SUPABASE_URL,
    origin: service.origin,
    anonKey: service.anonKey,
  });

  await page.goto('/journey/');
  // A service that refused the page would spare it the work of merging.
  await page.waitForFunction(() => window.CloudAccount?.getSyncStatus().lastSyncAt);

  const tab = (name: string) => ({
    name: `show the journey's ${name}`,
    target: 100,
    run: () => timeToTab(page, name),
  });
  return [
    {
      name: 'open the journey after two years of use',
      target: 400,
      run: () => timeToOpen(page, '/journey/', '.jn-study'),
    },
    ...['goals', 'activity', 'saved', 'messages', 'plan'].map(tab),
    {
      name: 'search 2,000 messages',
      target: 30,
      async run() {
        await timeToTab(page, 'messages');
        return timeToType(page, '#jnMessages input[type=search]', 'grace');
      },
    },
  ];
};

/** From the click on a tab, in a page that has just opened, to its first frame. */
async function timeToTab(page: Page, name: string): Promise<number> {
  await page.goto('about:blank');
  await page.goto('/journey/', { waitUntil: 'networkidle' });
  return page.locator(`[data-tab=${name}]`).evaluate(async (button: HTMLElement) => {
    const start = performance.now();
    button.click();
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    return performance.now() - start;
  });
}

/** Sends the page's requests to the benchmark's service. From within the page: a route would turn its cache off. */
function askInstead({ builtFor, origin, anonKey }: Record<'builtFor' | 'origin' | 'anonKey', string>): void {
  const send = window.fetch;
  window.fetch = (address, options) => {
    if (!String(address).startsWith(builtFor)) return send(address, options);
    const headers = new Headers(options?.headers);
    headers.set('apikey', anonKey);
    return send(String(address).replace(builtFor, origin), { ...options, headers });
  };
}
