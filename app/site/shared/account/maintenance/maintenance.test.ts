/*
 * Sets the maintenance row in the test service and checks that the account module shows its banner
 * above the page's content, and shows none once the row says anything but “true”.
 */
import { expect, test } from 'vitest';
import { newClient } from '../../../../../backend/testing';
import { openModule } from '../../../../../tools/testing/page';
import { service, withAccount } from '../../../../../tools/testing/service';

test('a page says so while the service is in maintenance, and makes room for it', async () => {
  const settings = newClient(service, service.serviceKey).from('qv_site_settings');
  await settings.insert({ key: 'maintenance_mode', value: 'true' });
  const page = await openModule('shared/account', {
    ...withAccount(),
    body: '<script>document.body.style.paddingTop = "10px"</script>',
  });
  await page.getByText('Quorvel is currently undergoing maintenance. Some features may be').waitFor();
  // The page's own 10px and the banner's 44px.
  expect(await page.evaluate(() => document.body.style.paddingTop)).toBe('54px');

  // Only the exact text “true” counts. The answer is awaited, since before it no banner would
  // prove nothing.
  await settings.update({ value: 'TRUE' }).eq('key', 'maintenance_mode');
  const answer = page.waitForResponse('**/qv_site_settings?**');
  await page.reload();
  await answer;
  expect(await page.locator('#qvMaintenanceBanner').count()).toBe(0);
});
