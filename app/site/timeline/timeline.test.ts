/*
 * Drives the timeline in a browser and checks what a reader meets: the chart, the list, the panel
 * of an event, and the address that has to agree with them. Each test opens a page of its own and
 * then works through one long visit, so its steps build on each other and can't be reordered
 * freely. What follows a scroll, a slide or a step through history is awaited; what is drawn at
 * once is read directly. Counts and names come from the event data.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage, press } from '../../../tools/testing/page';
import { WEBSITE_URL } from '../../settings';

/**
 * Expectations depend on this size, such as the width of 1000 that the list has in print.
 */
const viewport = { width: 1000, height: 680 };
const text = (page: Page, selector: string) => page.locator(selector).innerText();
const fragment = (page: Page) => new URL(page.url()).hash;
/**
 * Only the fragment changes, so the page keeps its state instead of loading anew, and the way back
 * gets an entry.
 */
const go = (page: Page, hash: string) => page.evaluate((to) => location.assign(to), hash);

test('a reader filters the chart, follows links to events, and finds nothing for nonsense', async () => {
  // No event has this id, so the page must open as if none were named, with the panel closed.
  const page = await openPage('/timeline/#event=no_such_event', { viewport });
  expect(await page.locator('#tlSvg').getAttribute('width')).toBe('2800');
  expect(await page.locator('.tl-marker').count()).toBe(106);
  expect(await page.locator('.tl-turn').getAttribute('x1')).toBe('2727');
  // In a drawing 2800 wide this is near the late end: the chart doesn't open at its first years.
  expect(await page.locator('#tlScrollWrap').evaluate((area) => area.scrollLeft)).toBeGreaterThan(2000);
  expect(await page.locator('#tlDetail').isVisible()).toBe(false);

  await page.locator('#tlType').selectOption('covenant');
  await page.locator('[data-era-legend=exodus]').click();
  // Type and era work together: of the 106 events, two are covenants in the era of the Exodus.
  expect(await page.locator('.tl-marker').count()).toBe(2);
  expect(await text(page, '.tl-era-pill.active')).toBe('Exodus & Law');
  expect(await page.locator('.tl-legend-item.dimmed').count()).toBe(10);
  // Another era is chosen, but the legend still counts this one under the type alone.
  expect(await text(page, '[data-era-count=gospels]')).toBe('2');

  // Gideon is not among the two events left, so following the link must clear the filters;
  // otherwise the open event would have no place in the chart.
  await go(page, '#event=gideon');
  await page.locator('#tlDetail.open').getByText("Gideon's Three Hundred").waitFor();
  expect(await page.locator('#tlType').inputValue()).toBe('all');
  expect(await page.locator('.tl-marker').count()).toBe(106);
  expect(await page.locator('#dlAtlas').isVisible()).toBe(false);

  await page.locator('#tlSearch').fill('zzzz');
  // Filtered rows stay in the table as hidden ones, so the selector passes over them and finds
  // only the row with the message.
  expect((await page.locator('#tlListBody tr:not([hidden])').textContent())?.trim()).toBe(
    'No events match the current filters.',
  );
  expect(await page.locator('#tlListCount').textContent()).toBe('0 of 106 events shown');
  // Filtering an event out doesn't close its panel.
  expect(await page.locator('#tlDetail').isVisible()).toBe(true);

  await go(page, '#event=nahum');
  const link = page.locator('.tl-ref-btn', { hasText: 'Nahum 1:1' });
  // The event data and the reader use different codes for Nahum, and the link needs the reader's.
  expect(await link.getAttribute('href')).toBe('/read/?b=NAM&c=1&v=1');
  expect(await page.locator('#tlSearch').inputValue()).toBe('');
  await page.goBack();
  // The way back is answered by an event of the browser, so the old name may take a moment to
  // return.
  await expect.poll(() => text(page, '#dlName')).toBe("Gideon's Three Hundred");
});

test('an event is opened by key, in a crowd and from the list, and its link copied', async () => {
  const page = await openPage('/timeline/', { viewport, permissions: ['clipboard-read', 'clipboard-write'] });
  // Kept for the comparison after Escape: opening from a marker and closing both replace the
  // current entry, so the number must not grow.
  const entries = await page.evaluate(() => history.length);
  await page.locator('[data-id=inter_period]').press('Enter');
  expect(fragment(page)).toBe('#event=inter_period');
  // The chart is drawn anew when an event opens, and the focus must survive that, so that the next
  // marker is a key away.
  expect(await page.locator('.tl-marker:focus').getAttribute('data-id')).toBe('inter_period');
  await page.locator('#dlDesc').waitFor();
  expect(await page.locator('#dlRefsWrap').isVisible()).toBe(false);
  expect(await page.locator('.tl-detail-qva button').count()).toBe(1);

  await page.locator('.tl-crowd-name', { hasText: 'The Crucifixion' }).click();
  await page.locator('#dlCopyLink').click();
  await page.getByText('Link copied').waitFor();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(
    `${WEBSITE_URL}/timeline/#event=crucifixion`,
  );
  await page.keyboard.press('Escape');
  await expect.poll(() => fragment(page)).toBe('');
  expect(await page.evaluate(() => history.length)).toBe(entries);

  // The list is closed here, but its texts can still be read. Joined into one string, they let a
  // single pattern check that one name comes before the other.
  const listed = (await page.locator('.tl-list-event').allTextContents()).join();
  expect(listed, 'in the order of the years').toMatch(/Zephaniah.*Josiah's Reform/);
  await page.locator('#tlPerson').selectOption('Ruth');
  await page.emulateMedia({ media: 'print' });
  // Print shows the list across the full width although it is closed on the screen, and leaves the
  // chart out.
  expect((await page.locator('#tlListView').boundingBox())?.width).toBe(1000);
  expect(await page.locator('#tlSvg').isVisible()).toBe(false);
  await page.emulateMedia({ media: 'screen' });

  await page.getByRole('button', { name: 'List view' }).click();
  await page.getByRole('link', { name: 'Ruth and Boaz' }).click();
  await expect.poll(() => text(page, '#dlName')).toBe('Ruth and Boaz');
  await page.getByRole('button', { name: 'Close event details' }).click();
  await page.getByRole('button', { name: 'Timeline view' }).click();
  expect(await page.locator('#tlSvg').isVisible()).toBe(true);
});

test('a chosen era is in sight as a whole, also after a reload, and a name opens its event', async () => {
  const page = await openPage('/timeline/', { viewport: { width: 700, height: 900 } });
  await page.emulateMedia({ reducedMotion: 'reduce' });
  // Gives the ids of markers that cross the left or right edge of the window, even by a part. An
  // empty list means that all of them are in sight.
  const outOfSight = () =>
    page.locator('.tl-marker').evaluateAll((markers) =>
      markers.flatMap((marker) => {
        const { left, right } = marker.getBoundingClientRect();
        return left < 0 || right > innerWidth ? (marker as SVGElement).dataset.id : [];
      }),
    );
  await page.locator('.tl-era-pill', { hasText: 'Monarchy' }).click();
  await expect.poll(outOfSight).toEqual([]);
  // The chosen era is read again from the address, and the chart has to go there without a click.
  await page.reload();
  expect(await text(page, '.tl-era-pill.active')).toBe('Monarchy');
  await expect.poll(outOfSight).toEqual([]);
  await press(page, 'List view');
  // The chart is hidden behind the list and can't scroll now. It has to catch up when it returns,
  // and at once, which is why the next check doesn't wait.
  await page.locator('.tl-era-pill', { hasText: 'Patriarchs' }).click();
  await press(page, 'Timeline view');
  expect(await outOfSight(), 'chosen beside the list').not.toContain('abraham_call');
  await page.locator('.tl-era-pill', { hasText: 'Monarchy' }).click();
  await page.locator('text.tl-evlabel', { hasText: 'David Anointed' }).click();
  expect(fragment(page)).toBe('#event=david_anointed');

  await page.keyboard.press('Escape');
  // Another of Elijah's events lies in the Gospels, where the chart is.
  await page.locator('.tl-era-pill', { hasText: 'Gospels' }).click();
  // Choosing all eras leaves every event, which moves nothing, so the chart still stands at the
  // Gospels when Elijah is chosen.
  await page.locator('.tl-era-pill', { hasText: 'All Eras' }).click();
  await page.locator('#tlPerson').selectOption('Elijah');
  await expect.poll(outOfSight).not.toContain('elijah');
  expect(await outOfSight()).not.toContain('elijah_taken');
  await page.reload();
  expect(await page.locator('#tlPerson').inputValue()).toBe('Elijah');
  await expect.poll(outOfSight).not.toContain('elijah');
});

test('a passage shows the events that it tells of, and what is typed then is there again, in the open list', async () => {
  // The plus in the address is read as a space, so the field must show the passage as a reader
  // would type it.
  const page = await openPage('/timeline/?q=John+11:35', { viewport });
  const shown = () => page.locator('.tl-marker').evaluateAll((all) => all.map(({ dataset }) => dataset.id));
  expect(await shown()).toEqual(['lazarus']);
  expect(await page.locator('#tlSearch').inputValue()).toBe('John 11:35');
  await page.reload();
  expect(await shown()).toEqual(['lazarus']);
  // An unfinished name is enough to find the event, and after the reload both the text and the
  // open list must come back from the address.
  await page.locator('#tlSearch').fill('Ruth and B');
  await press(page, 'List view');
  await page.reload();
  expect(await page.locator('#tlSearch').inputValue()).toBe('Ruth and B');
  expect(await page.locator('.tl-list-event:visible').allInnerTexts()).toEqual(['Ruth and Boaz']);
  await page.locator('#tlSearch').fill('');
  await press(page, 'Timeline view');
  // Filters at their defaults are left out of the address, and so is the view once the chart is
  // back.
  expect(new URL(page.url()).search).toBe('');
  // It opens where the years begin to be counted.
  expect(await page.locator('#tlScrollWrap').evaluate((area) => area.scrollLeft)).toBeGreaterThan(2000);
});

test('after the way back, the address still names the filters that are chosen', async () => {
  const page = await openPage('/timeline/?person=Elijah', { viewport });
  await page.evaluate(() => {
    // This adds an entry to the history, while the one before it still names Elijah.
    location.hash = '#event=elijah';
  });
  await page.locator('#tlDetail.open').waitFor();
  await page.keyboard.press('Escape');
  // The first option stands for no person. The change reaches only the current entry, so the
  // earlier address is out of date.
  await page.locator('#tlPerson').selectOption({ index: 0 });
  await page.goBack();
  // Going back brings up that address with Elijah in it. The page keeps the filters now chosen and
  // must rewrite the address to agree with them.
  await expect.poll(() => new URL(page.url()).search).toBe('');
});

test('an event leads to its place on the atlas', async () => {
  const page = await openPage('/timeline/#event=red_sea', { viewport });
  await page.getByRole('button', { name: '◈ Show on Atlas' }).click();
  await page.waitForURL(/\/atlas\/#tool=exodus&place=.*Red%20Sea/);
  expect(await text(page, '.city-name')).toBe('The Red Sea Crossing');
  expect(await page.locator('[data-qv-id]').first().getAttribute('data-qv-id')).toBe('Pi-Hahiroth / Red Sea');
});

test.each([
  ['paul_first_journey', 'Acts 13:1–3'],
  ['lazarus', 'John 11:1–44'],
])('of several visits to one place, %s leads to its own', async (id, ref) => {
  const page = await openPage(`/timeline/#event=${id}`, { viewport });
  await page.getByRole('button', { name: '◈ Show on Atlas' }).click();
  // The popup may hold several entries, so the first must carry the passage of the event that the
  // reader came from.
  expect(await page.locator('.leaflet-popup [data-qv-id]').first().getAttribute('data-qv-ref')).toBe(ref);
});

// The second size is small in both directions, where the panel and the table have the least room.
test.each([
  [1024, 768],
  [360, 365],
])('in %i × %i pixels an open event leaves the filters free, and the list whole', async (width, height) => {
  const page = await openPage('/timeline/', { viewport: { width, height } });
  await page.locator('#tlListToggle').click();
  await go(page, '#event=red_sea');
  await page.locator('#tlDetail.open').waitFor();
  // It slides in, so its own box isn't there yet.
  const heightOf = (selector: string) => page.locator(selector).evaluate((box) => box.clientHeight);
  // The panel may be as tall as the desk that holds it but no taller, or it would cover the
  // filters.
  expect(await heightOf('#tlDetail')).toBeLessThanOrEqual(await heightOf('.tl-desk'));
  // The content's width less the visible width: 0 means that no column is cut off or has to be
  // scrolled to.
  const beyond = await page.locator('#tlListView').evaluate((list) => list.scrollWidth - list.clientWidth);
  expect(beyond).toBe(0);
});
