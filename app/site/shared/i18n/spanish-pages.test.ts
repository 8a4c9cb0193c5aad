import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { expectText, openPage } from '../../../../tools/testing/page';
import { wellFilled } from '../../../../tools/testing/well-filled';
import { pages } from '../../pages';
import es from '../locales/es.json';

const markupOf = (body: string) => readFileSync(join(import.meta.dirname, '../..', body), 'utf8');
const keyedPages = pages.filter(({ body }) => markupOf(body).includes('data-i18n')).map(({ path }) => path);

/** What scripts write: on the dashboard before the texts have come, elsewhere after. */
const drawn: Record<string, (page: Page) => Promise<void>> = {
  '/dashboard/': (page) => expectText(page, '#dbxHeatmapSummary').toContain('en los últimos 7 días'),
  async '/read/'(page) {
    await page.evaluate(() => window.QvNotesPanel?.open());
    await expectText(page, '#qv-ntp-title').toBe('Notas y resaltados');
  },
  async '/atlas/'(page) {
    await page.waitForFunction(() => window.AtlasCore?.isReady());
    await page.evaluate(() => window.AtlasCore?.focusPlace('Philippi'));
    await expectText(page, '.atlas-copy-coords').toBe('Copiar coordenadas');
  },
};

function keysNotInSpanish(page: Page): Promise<string[]> {
  return page
    .locator('[data-i18n]')
    .evaluateAll(
      (keyed, texts: Record<string, unknown>) =>
        keyed.flatMap(({ dataset: { i18n = '' }, textContent }) => (textContent === texts[i18n] ? [] : i18n)),
      es,
    );
}

test.each(keyedPages)('%s is in Spanish, also when the texts come last', async (path) => {
  let letTextsCome = () => {};
  const mayCome = new Promise<void>((resolve) => {
    letTextsCome = resolve;
  });
  const page = await openPage(path, {
    storage: { ...wellFilled(), zan_lang_v1: 'es' },
    replies: { '**/es.json*': (route: Route) => mayCome.then(() => route.continue()) },
  });
  letTextsCome();
  await page.locator('html[lang=es]').waitFor();
  await drawn[path]?.(page);
  await expect.poll(() => keysNotInSpanish(page)).toEqual([]);
});
