/*
 * Runs real pages in an iframe and checks what they and the split page say to each other. The
 * first two tests use a bare shell in place of the split page: it turns the pane's messages into
 * short strings, which `heard` hands over, while `send` posts the split page's requests. The last
 * test opens the real split page, to see that a pane still uses its notebook after moving to
 * another address.
 */
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage, stopClock } from '../../../../tools/testing/page';
import { openSplit } from '../../../../tools/testing/split';

const markup = (body: string) => (route: Route) =>
  route.fulfill({ contentType: 'text/html', body: `<!doctype html>${body}` });

/** A split page with one pane. `heard` gives what the pane has said since it was last asked, in short. */
async function openPane(address: string, replies = {}) {
  // A pane with both rails gives "ready left,right", as joining the array to the string puts a
  // comma between the sides.
  const shell = `<script>
      const heard = [];
      addEventListener('message', ({ data: { type, caps, side, open } }) => {
        if (type === 'qv:split-pane-ready') heard.push('ready ' + Object.keys(caps).filter((side) => caps[side]));
        if (type === 'qv:split-rail-state') heard.push(side + (open ? ' open' : ' closed'));
        if (type === 'qv:split-pane-focus') heard.push('focus');
      });
    </script><iframe width="700" height="600"></iframe>`;
  const page = await openPage('/split/', { replies: { '**/split/': markup(shell), ...replies } });
  // With the clock stopped, the pane's second announcement after 600 ms comes only when a test
  // runs the clock on.
  await stopClock(page);
  // The address is set only now, when the shell already listens, so the pane's first messages are
  // not lost.
  await page.locator('iframe').evaluate((frame: HTMLIFrameElement, address) => {
    frame.src = address;
    return new Promise((loaded) => frame.addEventListener('load', loaded));
  }, address);
  // Messages keep their order, so a round trip brings all that were sent before it.
  const settle = `new Promise((done) => {
    addEventListener('message', ({ data }) => data === 'back' && done());
    frames[0].eval("addEventListener('message', function back({ data }) { if (data === 'there') { removeEventListener('message', back); parent.postMessage('back'); } })");
    frames[0].postMessage('there');
  })`;
  return {
    page,
    pane: page.frameLocator('iframe'),
    send: (message: unknown) => page.evaluate((message) => frames[0]?.postMessage(message), message),
    // splice empties the record, so each call gives only what came since the one before.
    heard: () => page.evaluate<string[]>(`${settle}.then(() => heard.splice(0))`),
  };
}

test('the reader in a pane has no bar, and its rails and its search obey the split page', async () => {
  const { page, pane, send, heard } = await openPane('/read/?embed=split#b=JHN&c=3');
  expect(await heard()).toEqual(['ready left,right', 'left closed', 'right closed']);
  expect(await pane.locator('html.qv-embed-split body.embed-split .qv-embed-topbar').isVisible()).toBe(false);
  // The bar is in the page, only not visible: the check before would also pass if it were missing.
  expect(await pane.locator('html.qv-embed-split body.embed-split .qv-embed-topbar').count()).toBe(1);

  await send({ type: 'qv:split-rail-toggle', side: 'left' });
  expect(await heard()).toContain('left open');
  await send({ type: 'qv:split-rail-toggle', side: 'right' });
  // A change can be told twice, by the toggle itself and by the observer of the rail's classes, so
  // neither the order nor the number is fixed here.
  expect(await heard()).toEqual(expect.arrayContaining(['left closed', 'right open']));
  // The press makes the pane say "focus", and Escape then closes the open rail.
  await pane.locator('#railRight h2').first().click();
  await page.keyboard.press('Escape');
  expect(await heard()).toEqual(expect.arrayContaining(['focus', 'right closed']));
  expect(await pane.locator('.hub-rail.open, .hub-rail-backdrop.show').count()).toBe(0);

  await send({ type: 'qv:split-action', action: 'open_morph_search', params: {} });
  await pane.getByRole('button', { name: 'NT Only' }).waitFor();
});

test('a pane that lost its parameter, with a late rail and an unwired button, is served by classes', async () => {
  const body = `<aside id="cat-sidebar"></aside><button id="cat-rail-toggle"></button>
    <div id="cat-sidebar-backdrop"></div><script src="/shared/topbar.js"></script>`;
  const { page, pane, send, heard } = await openPane('/tool/', { '**/tool/': markup(body) });
  const classes = () =>
    pane.locator('aside, div').evaluateAll((all) => all.map(({ className }) => className));
  // A side without a rail is reported as closed, though "ready" does not name it.
  expect(await heard()).toEqual(['ready left', 'left closed', 'right closed']);
  await send({ type: 'qv:split-rail-toggle', side: 'right' });
  // With no rail to move, the request is still answered with the state.
  expect(await heard()).toEqual(['right closed']);

  await pane
    .locator('body')
    .evaluate((body) => body.insertAdjacentHTML('beforeend', '<aside id="railRight" class="open"></aside>'));
  // Reaches the second announcement, which finds the late rail and begins to observe it.
  await page.clock.runFor(600);
  expect(await heard()).toEqual(['ready left,right', 'left closed', 'right open']);

  await send({ type: 'qv:split-rail-toggle', side: 'left' });
  // Opening the left rail closes the right one, which is told first. The observers repeat both
  // afterwards, hence the slice.
  expect((await heard()).slice(0, 2)).toEqual(['right closed', 'left open']);
  // In document order: the sidebar with both of its open classes, its backdrop, and the right
  // rail, now without any.
  expect(await classes()).toEqual(['cat-rail-open cat-sidebar-open', 'open', '']);

  // Only the split page is listened to, and only its objects.
  await page.evaluate(`frames[0].eval("postMessage({ type: 'qv:split-rails-close' })")`);
  await send('qv:split-rails-close');
  // closeRails reports both sides even when nothing was open, so silence shows that neither
  // message got through.
  expect(await heard()).toEqual([]);
  await send({ type: 'qv:split-rails-close' });
  expect((await heard()).slice(0, 2)).toEqual(['left closed', 'right closed']);
  expect(await classes()).toEqual(['', '', '']);
});

test('after a jump inside a pane of the real split page, the notebook is still that page’s', async () => {
  const page = await openSplit('/strongs/');
  const pane = page.frameLocator('iframe').first();
  // Waits for the element to be attached, since a pane's bar does not become visible.
  await pane.locator('.qv-embed-topbar').waitFor({ state: 'attached' });
  await expect.poll(() => pane.locator('body').evaluate(() => 'QuickJump' in window)).toBe(true);
  await pane.locator('body').evaluate(() => window.QuickJump?.open());
  await pane.locator('.qjm-overlay input').fill('Ps 23');
  await page.keyboard.press('Enter');
  // The settings button tells that the jump has reached the reader.
  await pane.locator('#btnReadSettings').waitFor({ state: 'attached' });
  await expect.poll(() => pane.locator('body').evaluate(() => 'BibleNotebook' in window)).toBe(true);

  await pane.locator('body').evaluate(() => window.BibleNotebook?.pushRef('Psalms 23:1'));
  // Looked for in the split page itself, not in the pane from which the reference was sent.
  await page.locator('.bn-open .nb-ref').waitFor();
  expect(await pane.locator('.bn-fab, .bn-open').count()).toBe(0);
});
