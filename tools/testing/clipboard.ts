import type { BrowserContext } from 'playwright-core';

/**
 * The browser has one clipboard for all the tests that run side by side. A page still writes to it, and is refused as
 * ever, but reads back what it has itself copied last.
 */
export async function keepClipboardApart(context: BrowserContext): Promise<void> {
  await context.addInitScript(() => {
    const { clipboard } = navigator;
    if (!clipboard) return;
    const write = clipboard.writeText.bind(clipboard);
    let copied = Promise.resolve('');
    clipboard.readText = () => copied;
    clipboard.writeText = (text) => {
      const [before, writing] = [copied, write(text)];
      copied = writing.then(() => text).catch(() => before);
      return writing;
    };
    addEventListener('copy', () => {
      copied = Promise.resolve(String(getSelection()));
    });
    const { setData } = DataTransfer.prototype;
    DataTransfer.prototype.setData = function (type, text) {
      if (window.event?.type === 'copy' && type === 'text/plain') copied = Promise.resolve(text);
      setData.call(this, type, text);
    };
  });
}
