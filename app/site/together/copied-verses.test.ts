import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';

test.each([
  ['/explorer/?mode=search&q=born again', '.exp-hit .hub-quote', 'John 3:3, 7'],
  ['/explorer/?topic=SHEPHERD', '.exp-verse-row .hub-quote', 'Psalms 23:1; John 10:11'],
])(
  'verses that are copied out of %s are known wherever a reference is asked for',
  async (at, verses, ref) => {
    const page = await openPage(at);
    await page.locator(verses).nth(1).waitFor();
    const pasted = await page.evaluate((selector) => {
      const [first, second] = document.querySelectorAll(selector);
      const field = document.querySelector<HTMLInputElement>('.bt-add input');
      if (!first || !second || !field) return '';
      getSelection()?.setBaseAndExtent(first, 0, second, second.childNodes.length);
      const how = { clipboardData: new DataTransfer(), bubbles: true, cancelable: true };
      first.dispatchEvent(new ClipboardEvent('copy', how));
      field.dispatchEvent(new ClipboardEvent('paste', how));
      return field.value;
    }, verses);
    expect(pasted).toBe(ref);
  },
);
