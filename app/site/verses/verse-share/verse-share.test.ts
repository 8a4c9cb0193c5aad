/*
 * Shares verses in a real page and looks at what leaves it, a download or the data given to the
 * share sheet. The browser's share functions are removed or replaced inside the page before each
 * call, which decides the way that is taken.
 */
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

test('without a share sheet the picture is saved', async () => {
  const page = await openModule('shared/verse-share');
  // Waiting starts before the call, or the download could be over before anyone listens.
  const downloading = page.waitForEvent('download');
  await page.evaluate(() => {
    Object.defineProperty(Navigator.prototype, 'share', { value: undefined });
    window.QvVerseShare?.share('Génesis 1:1', 'In the beginning');
  });
  expect((await downloading).suggestedFilename()).toBe('verse-G-nesis-1-1.png');
});

test('the picture of a long passage is called by what it shows, and a notice says that', async () => {
  const page = await openModule('shared/verse-share');
  const downloading = page.waitForEvent('download');
  await page.evaluate(() => {
    Object.defineProperty(Navigator.prototype, 'share', { value: undefined });
    // These 39 verses of some 286 letters are far too much for one card. How many fit depends on
    // the font at hand, so the number is read from the file's name and the notice must give the
    // same one.
    const verses = Array.from({ length: 39 }, (_, index) => `${index + 1}. ${'And so '.repeat(40)}on.`);
    window.QvVerseShare?.share('Romans 8', verses.join('\n'));
  });
  const [, shown] = /^verse-Romans-8-1-(\d)\.png$/.exec((await downloading).suggestedFilename()) ?? [];
  await page.getByRole('status').getByText(`only for the beginning: Romans 8:1-${shown}`).waitFor();
});

test.each([
  [true, 'For God so loved\n— John 3:16\n\nShared from Quorvel', 'verse-John-3-16.png image/png 800×480'],
  [false, 'For God so loved\n— John 3:16', undefined],
])('a share sheet that takes files: %s', async (takesFiles, text, file) => {
  const page = await openModule('shared/verse-share');
  const shared = await page.evaluate(
    (takesFiles) =>
      new Promise((resolve) => {
        // Decoding the file proves that it is a real picture of the card's size, not just one with
        // the right name.
        const describe = async (file: File) => {
          const { width, height } = await createImageBitmap(file);
          return `${file.name} ${file.type} ${width}×${height}`;
        };
        // The empty default lets a call without files through, with file undefined.
        const share = async ({ files: [file] = [], ...texts }: ShareData) => {
          resolve({ ...texts, file: file && (await describe(file)) });
          // The result is already handed over, so this only plays a user who closes the sheet; the
          // rejection must be swallowed by the code that shares.
          throw new DOMException('Closed by the user', 'AbortError');
        };
        Object.assign(navigator, { share, canShare: () => takesFiles });
        window.QvVerseShare?.share('John 3:16', 'For God so loved');
      }),
    takesFiles,
  );
  expect(shared).toEqual({ title: 'John 3:16 (KJV)', text, file });
});
