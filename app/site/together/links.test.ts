/*
 * Checks that the ways into a tool lead to what they name. For each entry of `LINKS`, `linkOf`
 * turns the resource into an address, the page is opened there, and the visible elements are read
 * until the expected text is among them. Further tests go through Quick Jump in the explorer and
 * the builder, and the last one compares the tools' folders with the list of pages.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';
import { wellFilled } from '../../../tools/testing/well-filled';
import { linkOf, type Resource } from '../lib/links/resource';
import { pages } from '../pages';
import { EVERY_TOOL } from '../shared/tools/core/tools';

/** A resource, where its tool shows what is open, and what stands there. */
const LINKS: [Resource, string, string][] = [
  [{ type: 'verse', ref: '1 Kings 5:1-12' }, '.verse.sel', 'Hiram king of Tyre'],
  [{ type: 'word', id: 'G26' }, 'main', 'ἀγάπη'],
  [{ type: 'place', id: 'Corinth' }, '.leaflet-popup', 'Corinth'],
  [{ type: 'event', id: 'exodus_egypt' }, 'h2', 'The Exodus'],
  [{ type: 'topic', id: 'Hope' }, '#topicHead', 'HOPE'],
  [{ type: 'study', id: 'sty_0' }, 'dialog[open]', 'The true vine'],
  [{ type: 'doc', id: 'doc_ruth' }, '#outline', 'Observation'],
  [{ type: 'note', id: 'note_ruth' }, 'textarea', 'field of Boaz'],
  [{ type: 'sermon', id: 'doc_vine' }, '.sa-row[aria-current]', 'The True Vine'],
  [{ type: 'msg', id: 'msg_0' }, 'dialog[open]', 'The true vine 0'],
  [{ type: 'chat', id: 'c3' }, '#qanswer', 'Is grace a licence to sin?'],
  [{ type: 'passage', ref: 'John 3' }, '#qbox', 'John 3'],
];

test.each(LINKS)('the link of %j opens it', async (resource, selector, text) => {
  const page = await openPage(linkOf(resource), { storage: wellFilled() });
  // A form field keeps its text in `value` and not in `textContent`, so the note's textarea and
  // `#qbox` need the first and the headings the second. A selector may match more than one
  // element, as `.verse.sel` can for a range of verses, hence the join.
  const shown = () =>
    page
      .locator(selector)
      .filter({ visible: true })
      .evaluateAll((found) => found.map((one) => ('value' in one ? one.value : one.textContent)).join());
  await expect.poll(shown).toContain(text);
});

/**
 * What is typed need only bring the row up: “licence” is enough for “Is grace a licence to sin?”.
 * The first title that has the text of `row` in it is clicked.
 */
async function quickJump(page: Page, typed: string, row: string): Promise<void> {
  await page.keyboard.press('Control+k');
  await page.locator('#qjmInput').fill(typed);
  await page.locator('.qjm-title').getByText(row).first().click();
}

test('in the explorer, Quick Jump opens a conversation of the explorer', async () => {
  const page = await openPage('/explorer/', { storage: wellFilled() });
  await quickJump(page, 'licence', 'Is grace a licence to sin?');
  await page.locator('#qanswer').getByText('Is grace a licence to sin?').waitFor();
});

test('the builder shows the topic it is sent, also from its own Quick Jump, which leads to the panels that it lacks', async () => {
  const page = await openPage('/builder/?tray=1#topic=hope');
  const topic = (name: string) => page.locator('.zan-eov-panel').getByRole('heading', { name, exact: true });
  await topic('HOPE').waitFor();
  await page.keyboard.press('Escape');
  // A property on `window` lasts as long as the document does. If the jump loaded the page anew,
  // the mark would be gone, and the editor's undo steps with it.
  await page.evaluate(() => Object.assign(window, { isSame: true }));
  await quickJump(page, 'patience', 'Search topic');
  await topic('PATIENCE').waitFor();
  expect(await page.locator('#qjmInput').isVisible()).toBe(false);
  expect(await page.evaluate(() => Reflect.get(window, 'isSame')), 'what was written can be undone').toBe(
    true,
  );

  // The topic's panel is closed before the next jump. Unlike the one before, this jump has to
  // leave the builder for another page.
  await page.keyboard.press('Escape');
  await quickJump(page, 'library', 'Library');
  await page.waitForURL('**/my-library/');
});

test('every tool is a page of ours, but for the website’s Apologetics', () => {
  const addresses = EVERY_TOOL.map(({ folder }) => `/${folder}/`);
  // The exact list fails in both directions: when another tool has no page, and when this one gets
  // a page and the exception is no longer true.
  expect(addresses.filter((address) => !pages.some(({ path }) => path === address))).toEqual([
    '/apologetics/',
  ]);
});
