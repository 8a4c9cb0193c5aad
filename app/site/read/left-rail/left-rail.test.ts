/*
 * Opens the reading page in a browser and checks what the left rail makes of stored data: pins,
 * bookmarks, plans and the chapter grid. Most tests seed the storage or choose the address first,
 * then act as a user would and read the result from the page. Waiting for the first verse makes
 * sure that the chapter is drawn before anything is clicked or counted.
 */
import { expect, test } from 'vitest';
import { expectText, openPage } from '../../../../tools/testing/page';
import { fillParts } from '../../../../tools/testing/parts';
import { asStorage, exhaustDevice } from '../../../../tools/testing/storage';
import { LIBRARY_KEY } from '../../highlights/core/follow-marks';
import { partsKey } from '../../lib/store/parts';

test.each(['#btnBookmarkPos', '#btnPinChap'])('%s says so when storage is full', async (button) => {
  const page = await openPage('/read/#b=JHN&c=3');
  await page.locator('#v-1').waitFor();
  await exhaustDevice(page);
  await page.locator(button).click();
  // Waiting for the failure message comes first: only then does a count of zero show that no
  // success was announced.
  await page.getByText('Storage is full: this could not be saved.').waitFor();
  expect(await page.getByText(/^(Bookmark saved|Pinned John 3)$/).count()).toBe(0);
});

test('what is broken among pins and bookmarks is passed over', async () => {
  // One sound entry follows the broken ones in each list, so the test also fails if the whole list
  // is thrown away.
  const broken = [null, 7, {}, { bid: 'JHN', c: 'x' }];
  const page = await openPage('/read/#b=JHN&c=3', {
    storage: {
      qv_pinned_passages_v1: JSON.stringify([...broken, { bid: 'JHN', c: 3 }]),
      zan_reader_bookmarks_v1: JSON.stringify([
        ...broken,
        { id: 'a', bid: 'JHN', c: 3, v: null, scrollPct: 0, at: 1 },
      ]),
    },
  });
  await page.locator('#v-1').waitFor();
  // The two are the pin button and the bookmark button, both lit for John 3.
  expect(await page.locator('.chapnav .pinned').count()).toBe(2);
  expect(await page.locator('#quick').getByText('Pinned').count()).toBe(1);
  expect(await page.locator('#bookmarkList .rail-row').count()).toBe(1);
});

test('there are no bookmarks only when older ones of verses are read, too', async () => {
  // An image's address has the same origin but runs none of the reader's script, so the storage
  // can be prepared in peace.
  const device = await openPage('/favicon.svg', { storage: { [partsKey(LIBRARY_KEY)]: 'first' } });
  await fillParts(device, { storage: {}, parts: [], texts: {} });
  const letThrough = await device.evaluateHandle(async () => {
    const request = indexedDB.open('qv-parts-v1');
    await new Promise((resolve) => request.addEventListener('success', resolve));
    const store = request.result.transaction('parts', 'readwrite').objectStore('parts');
    let isHeld = true;
    // An IndexedDB transaction lives as long as requests follow each other. Each count starts the
    // next one, which keeps this readwrite transaction open and lets no other read the parts. Once
    // isHeld is false, the chain ends and the reader gets its turn.
    const hold = () => isHeld && store.count().addEventListener('success', hold);
    hold();
    return () => {
      isHeld = false;
    };
  });
  const page = await device.context().newPage();
  await page.goto('/read/#b=JHN&c=3');
  await expectText(page, '#bookmarkList').toBe('Fetching your work …');
  await letThrough.evaluate((run) => run());
  await expectText(page, '#bookmarkList').toContain('No bookmarks yet.');
});

test('plans that are all read hide no running one, and have no reading for today', async () => {
  const allRead = (days: number) => ({
    startedAt: 1,
    done: Object.fromEntries([...Array(days).keys()].map((day) => [day, true])),
  });
  const own = { id: 'own', name: 'Ruth', desc: '', days: [{ reading: 'Ruth 1' }] };
  // Three finished plans could fill all three places of the widget, so the running one is sure of
  // a place only if they are sorted behind it.
  const plans = {
    ...{ nt90: allRead(90), gospels30: allRead(30), psalms31: allRead(31) },
    ...{ own: { startedAt: 1, done: {} }, custom_plans: [own] },
  };
  const page = await openPage('/read/#b=JHN&c=3', { storage: asStorage({ zan_reading_plans_v1: plans }) });
  await page.getByRole('tab', { name: 'Plans' }).click();
  const today = page.getByRole('button', { name: 'Today’s reading → Open' });
  await today.click();
  await expect.poll(() => page.url()).toMatch(/#b=RUT&c=1$/);
  // The user's own plan has a single day, so marking day 0 finishes it and the button must go.
  await page.evaluate(() => window.ZanPlans?.markDay('own', 0, true));
  await today.waitFor({ state: 'detached' });
});

test('in the smallest window the current chapter is in sight in its grid, even the last psalm', async () => {
  const page = await openPage('/read/#b=PSA&c=150', { viewport: { width: 1000, height: 680 } });
  const isInSight = (chapter: Element) => {
    const { x, y, width, height } = chapter.getBoundingClientRect();
    // The chapter counts as in sight only if it is the topmost element at its own centre; scrolled
    // away or covered, it is not.
    return document.elementFromPoint(x + width / 2, y + height / 2) === chapter;
  };
  await expect.poll(() => page.locator('#railChapGrid .active').evaluate(isInSight)).toBe(true);
});

test.each(['#cnNext', '#navNext'])('%s stays under the pointer from book to book', async (button) => {
  const page = await openPage('/read/#b=COL&c=4');
  await page.locator('#v-1').waitFor();
  // A font that arrives late could shift the button and spoil the measured place.
  await page.evaluate(() => document.fonts.ready);
  const place = await page.locator(button).boundingBox();
  for (const book of ['1TH', 'PSA', 'JOB']) {
    await page.evaluate((id) => window.goToBook?.(id, 5, 10), book);
    expect(await page.locator(button).boundingBox()).toEqual(place);
  }
});
