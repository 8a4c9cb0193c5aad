import { expect, test } from 'vitest';
import { openModule, stopClock } from '../../../../../tools/testing/page';

test('whoever writes in a browser whose disk is full hears of it, also later, as the browser keeps nothing more', async () => {
  const page = await openModule('shared/hub-chrome', { body: '<textarea></textarea>' });
  const devtools = await page.context().newCDPSession(page);
  const leaveRoom = (quotaSize?: number) =>
    devtools.send('Storage.overrideQuotaForOrigin', { origin: new URL(page.url()).origin, quotaSize });
  const text = page.locator('textarea');
  const notice = page.locator('.hub-toast.show');
  await stopClock(page);
  await page.evaluate(() => {
    const { abort } = FileSystemWritableFileStream.prototype;
    FileSystemWritableFileStream.prototype.abort = function (reason) {
      return abort.call(this, reason).then(() => {
        document.title = 'There is room';
      });
    };
  });
  await text.pressSequentially('In the');
  await expect.poll(() => page.title()).toBe('There is room');
  await leaveRoom(1000);
  await page.clock.runFor(61_000);
  expect(await notice.count()).toBe(0);
  await text.pressSequentially(' beginning');
  await notice.getByText('Your disk is full').waitFor();

  await leaveRoom();
  await page.clock.runFor(61_000);
  expect(await notice.count()).toBe(0);
  await text.pressSequentially(' was the Word');
  await notice.getByText('start the browser again').waitFor();
});
