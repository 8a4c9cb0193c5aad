/*
 * Renders the card twice into the same element of a page whose clock is set to Christmas Day:
 * first with the module's own choice, then with one that the page supplies.
 */
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';
import type { ZanVOTD as VerseOfDay } from '../../shared/verse-of-day';

declare const ZanVOTD: VerseOfDay;

test('the card shows the verse of the day, or the one that the home page has, and leads to it', async () => {
  const page = await openModule('shared/verse-of-day', { now: '2027-12-25T08:00', body: '<div>Old</div>' });
  const box = page.locator('div').first();
  const show = () => box.evaluate((element) => ZanVOTD.render(element));
  await show();
  expect(await box.innerText()).toMatch(
    /^✦ Verse of the Day\s+"For unto you is born .* Lord\."\s+Luke 2:11 \(KJV\) →$/,
  );
  expect(await box.getByRole('link').getAttribute('href')).toBe('/read/?ref=Luke%202%3A11');

  // The other source comes in after the first rendering, so this also proves that it is looked up
  // anew at each call. Its text has a paragraph sign and a margin note, which must not reach the
  // card.
  await page.evaluate(() => {
    const text = '¶ Jesus wept. + 11.35 a margin note';
    const pick = () => ({ ref: 'John 11:35', book: 'John', ch: 11, vs: 35, text });
    Object.assign(window, { ZanVOTD365: { pick } });
  });
  await show();
  expect(await box.innerText()).toMatch(/^✦ Verse of the Day\s+"Jesus wept\."\s+John 11:35 \(KJV\) →$/);
  expect(await page.evaluate(() => ZanVOTD.today())).toBe('John 11:35');
});
