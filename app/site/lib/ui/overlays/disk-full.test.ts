/*
 * Shrinks the origin's storage quota through the DevTools protocol and checks that whoever writes
 * then is warned. The first test follows one page through room, none and room again under a
 * stopped clock. The second takes three writing pages, whose status lines must not claim a save,
 * and then moves the same tab on to another page.
 */
import { expect, test } from 'vitest';
import { withDocs } from '../../../../../tools/testing/builder';
import { withNotes } from '../../../../../tools/testing/notebook-page';
import { openModule, openPage, stopClock } from '../../../../../tools/testing/page';
import { aNote } from '../../../notebook/core/test-notes';

test('whoever writes in a browser whose disk is full hears of it, also later, as the browser keeps nothing more', async () => {
  const page = await openModule('shared/hub-chrome', { body: '<textarea></textarea>' });
  const devtools = await page.context().newCDPSession(page);
  // Called without a size, it lifts the override again.
  const leaveRoom = (quotaSize?: number) =>
    devtools.send('Storage.overrideQuotaForOrigin', { origin: new URL(page.url()).origin, quotaSize });
  const text = page.locator('textarea');
  const notice = page.locator('.hub-toast.show');
  await stopClock(page);
  // The trial write ends in `abort`, so the title tells when the first look has found room.
  // Narrowing the quota sooner could make that look fail.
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
  // Looks are at least 60,000 ms apart, so after 61,000 the next input looks again. No timer looks
  // by itself, hence no notice yet.
  await page.clock.runFor(61_000);
  expect(await notice.count()).toBe(0);
  await text.pressSequentially(' beginning');
  await notice.getByText('Your disk is full').waitFor();

  await leaveRoom();
  // This also outlasts the 15,000 ms of the warning. The next one comes despite the room, since
  // `wasFull` is never reset.
  await page.clock.runFor(61_000);
  expect(await notice.count()).toBe(0);
  await text.pressSequentially(' was the Word');
  await notice.getByText('start the browser again').waitFor();
});

const storage = {
  ...withDocs({ id: 'a', title: 'A', sections: [{ id: 'one' }] }),
  ...withNotes([aNote('a')]).storage,
};

test.each([
  ['/notebook/', '#nb-body', '#nb-save-state', 'Not saved: storage is full'],
  ['/builder/', '.bx-editor-content', '#metaSaved', 'Not saved'],
  ['/wordstudy/?e=abraham', '#wsNoteInput', '#wsNoteStatus', 'Not saved'],
])(
  '%s doesn’t call saved what is written then, nor does a page that is opened when there is room',
  async (address, text, line, said) => {
    const page = await openPage(address, { storage });
    const devtools = await page.context().newCDPSession(page);
    const { origin } = new URL(page.url());
    const leaveRoom = (quotaSize?: number) =>
      devtools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize });
    await leaveRoom(1000);
    const field = page.locator(text).first();
    // Focus alone sets off the look, before a letter is typed.
    await field.focus();
    const notice = page.locator('.hub-toast.show').getByText('Your disk is full');
    await notice.waitFor();
    await field.pressSequentially('In the beginning');
    await expect.poll(() => page.locator(line).textContent()).toBe(said);
    await page.evaluate(() => window.Hub?.toast('Note saved'));
    await page.locator('.hub-toast.show').getByText('Note saved').waitFor();
    expect(await notice.count()).toBe(1);

    await leaveRoom();
    await page.goto(new URL('/journey/message-bank.html', page.url()).href);
    // Moves the focus, which makes the new page look and find the mark left in storage.
    await page.keyboard.press('Tab');
    await notice.waitFor();
  },
);
