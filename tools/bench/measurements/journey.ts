import type { Page } from 'playwright-core';
import { storedPlans } from '../../../app/site/journey/core/plans/test-plans';
import { twoYearsOfUse } from '../../testing/journey';
import type { Measurements } from '../measurement';
import { timeToType } from '../notebook';
import { signedInPage } from '../signed-in';
import { timeToOpen } from '../timing';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await signedInPage(newPage, '/journey/', { ...twoYearsOfUse(), ...storedPlans() });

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
