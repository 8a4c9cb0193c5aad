import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';
import { wellFilled } from '../../../tools/testing/well-filled';
import { tracks } from '../tutorials/core/catalogue';

// A tool that renames an element would leave its tutorial pointing at nothing, without a word.

/** What a tutorial speaks of but leaves to its user to open. */
const opened: Record<string, (page: Page) => Promise<unknown>> = {
  wordstudy: (page) => page.evaluate(() => window.loadEntry?.('galilee')),
  async atlas(page) {
    await page.click('#btnAtlasTools');
    await page.evaluate(() => {
      window.AtlasCore?.focusPlace('Philippi');
      window.AtlasNotes?.open('Philippi');
    });
  },
};

// The trainer is a page of the website.
const { apologetics, ...here } = tracks;

test.each(Object.entries(here))('the page has all that the tutorial "%s" points at', async (id, track) => {
  const page = await openPage(track.url ?? '/read/', { storage: wellFilled() });
  await page.waitForFunction(() => window.ZANTour);
  await opened[id]?.(page);
  const targets = track.steps.flatMap(({ title, selector, waitFor }) =>
    [selector, waitFor?.selector].flatMap((target) => (target ? { title, target } : [])),
  );
  const missing = () =>
    page.evaluate(
      (all) =>
        all
          .filter(({ target }) => !document.querySelector(target))
          .map(({ title, target }) => `${title}: ${target}`),
      targets,
    );
  await expect.poll(missing).toEqual([]);
});
