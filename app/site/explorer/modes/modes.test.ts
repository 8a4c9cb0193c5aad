import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { addressOf, submit, suggestionsReply } from '../../../../tools/testing/explorer';
import { openPage } from '../../../../tools/testing/page';

const modeOf = (page: Page) => page.evaluate(() => window.ExplorerModes?.getMode());
const focused = (page: Page) => page.evaluate(() => document.activeElement?.id);

test('tabs, keys and Back switch the modes, and the query goes along', async () => {
  const page = await openPage('/explorer/?mode=browse');
  expect([await modeOf(page), await focused(page), await addressOf(page)]).toEqual([
    'mode:standard',
    'qbox',
    '',
  ]);
  await page.selectOption('#qCategory', 'cat:doctrine');
  await submit(page, 'grace');
  await page.locator('.exp-match').first().waitFor();
  expect(await addressOf(page)).toBe('?q=grace&cat=doctrine');

  await page.click('#expTabStandard');
  expect(await focused(page)).toBe('qbox');
  expect(await page.evaluate(() => window.ExplorerModes?.setMode('dr'))).toBe(false);
  expect(await page.isVisible('#qCurAnswer')).toBe(true);

  await page.press('#expTabStandard', 'ArrowLeft');
  expect([await focused(page), await page.textContent('#qRunBtn')]).toEqual(['expTabSearch', 'Search Bible']);
  expect(await page.locator('#qanswer *, #qresults *, #qqatop *').count()).toBe(0);
  expect(await page.inputValue('#qcat')).toBe('all');
  await page.keyboard.press('ArrowLeft');
  expect([await focused(page), await addressOf(page)]).toEqual([
    'expTabHistory',
    '?cat=doctrine&mode=history',
  ]);
  expect(await page.locator('#viewBrowse:visible, #cats:visible').count()).toBe(0);
  expect(await page.inputValue('#qbox')).toBe('grace');
  await page.fill('#qbox', 'Masada');
  expect(await page.inputValue('#qbox')).toBe('Masada');

  await page.goBack();
  await expect.poll(() => modeOf(page)).toBe('mode:search');
});

test('a run that comes before its module is handed over once, though mounting announces the module again', async () => {
  const page = await openPage('/explorer/?mode=search');
  const runs = await page.evaluate(() => {
    const runs: unknown[] = [];
    const announce = () =>
      window.dispatchEvent(new CustomEvent('qv:module-ready', { detail: { name: 'DoctrineTrace' } }));
    Reflect.set(window, 'QvDoctrineTrace', undefined);
    window.ExplorerModes?.setMode('trace');
    runs.push(window.ExplorerModes?.runCurrent(' grace '));
    let mounts = 0;
    Reflect.set(window, 'QvDoctrineTrace', {
      mount: () => mounts++ || announce(),
      run: (q: string) => runs.push(q),
    });
    announce();
    return runs;
  });
  expect(runs).toEqual([false, 'grace']);
});

test('suggestions are kept for a day, and a saved search runs in its mode until it is deleted', async () => {
  let requests = 0;
  const page = await openPage('/explorer/', {
    replies: {
      '**/api/dr-suggest?*': (route: Route) => {
        requests++;
        return route.fulfill({ json: suggestionsReply });
      },
    },
  });
  await page.getByText('What does it mean to be born of water and of t…').waitFor();
  await page.reload();
  await page.getByText('Who was Melchizedek?').click();
  expect([requests, await addressOf(page)]).toEqual([1, '?q=Who+was+Melchizedek%3F']);

  await page.click('#expTabSearch');
  await page.fill('#qbox', ' Melchizedek ');
  await page.dblclick('#qsave');
  await page.click('#expTabStandard');
  await page.fill('#qbox', '');
  await page.locator('#savedList').getByText('Run').click();
  await page.getByText('2 results').waitFor();

  await page.getByLabel('Remove “Melchizedek”').click();
  await page.locator('#savedList').getByText('No saved searches yet.').waitFor();
  const stored = await page.evaluate(() => JSON.parse(localStorage.zan_topic_saved_v1));
  expect(stored).toMatchObject([{ q: 'Melchizedek', mode: 'mode:search', deleted: true }]);
  await page.click('#qsave');
  expect(await page.locator('#savedList li').count()).toBe(1);

  await page.clock.fastForward('24:00:01');
  await page.reload();
  await expect.poll(() => requests).toBe(2);
});
