/*
 * Logs the same event twice in a page and expects the first to come back with an empty payload,
 * the second as null.
 */
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

test('an event without details is logged, and is known again as a repeat', async () => {
  const page = await openModule('shared/activity-log');
  // Neither payload has a ref, and two missing refs count as the same passage.
  const logged = await page.evaluate(() => [1, 2].map(() => window.ActivityLog?.log('reader_open', null)));
  expect(logged).toMatchObject([{ payload: {} }, null]);
});
