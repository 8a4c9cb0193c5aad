import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';
import { exhaustStorage } from '../../../../tools/testing/storage';

test.each(['#btnBookmarkPos', '#btnPinChap'])('%s says so when storage is full', async (button) => {
  const page = await openPage('/read/#b=JHN&c=3');
  await page.locator('#v-1').waitFor();
  await exhaustStorage(page);
  await page.locator(button).click();
  await page.getByText('Storage is full: this could not be saved.').waitFor();
  expect(await page.getByText(/^(Bookmark saved|Pinned John 3)$/).count()).toBe(0);
});

test('what is broken among pins and bookmarks is passed over', async () => {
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
  expect(await page.locator('.chapnav .pinned').count()).toBe(2);
  expect(await page.locator('#quick').getByText('Pinned').count()).toBe(1);
  expect(await page.locator('#bookmarkList .rail-row').count()).toBe(1);
});

test('in the smallest window the current chapter is in sight in its grid, even the last psalm', async () => {
  const page = await openPage('/read/#b=PSA&c=150', { viewport: { width: 1000, height: 680 } });
  const isInSight = (chapter: Element) => {
    const { x, y, width, height } = chapter.getBoundingClientRect();
    return document.elementFromPoint(x + width / 2, y + height / 2) === chapter;
  };
  await expect.poll(() => page.locator('#railChapGrid .active').evaluate(isInSight)).toBe(true);
});

test.each(['#cnNext', '#navNext'])('%s stays under the pointer from book to book', async (button) => {
  const page = await openPage('/read/#b=COL&c=4');
  await page.locator('#v-1').waitFor();
  await page.evaluate(() => document.fonts.ready);
  const place = await page.locator(button).boundingBox();
  for (const book of ['1TH', 'PSA', 'JOB']) {
    await page.evaluate((id) => window.goToBook?.(id, 5, 10), book);
    expect(await page.locator(button).boundingBox()).toEqual(place);
  }
});
