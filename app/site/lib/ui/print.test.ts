/*
 * Both tests look at what would reach the paper. The first replaces the print call of the hidden
 * frame with one that reports the sheet's state, then checks that frame and title are cleaned up.
 * The second lays out small sheets with the real print styles and compares the text on each.
 */
import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { openModule, openPage } from '../../../../tools/testing/page';
import { printedSheets } from '../../../../tools/testing/paper';

test('a document is printed once for a double click, in its own face and dark on white, and leaves nothing behind', async () => {
  const page = await openPage('/gallery/sample/', { colorScheme: 'dark' });
  const printed: unknown[] = [];
  await page.exposeFunction('printed', (sheet: unknown) => printed.push(sheet));
  await page.evaluate(() => {
    const report = Reflect.get(window, 'printed');
    // In the dialog's place: the frame's load reaches the document before the frame's own listener.
    const standIn = ({ target }: Event) => {
      const view = (target as HTMLIFrameElement).contentWindow;
      if (!view) return;
      view.print = () => {
        report({
          title: document.title,
          heading: view.document.querySelector('h1')?.textContent,
          ink: view.getComputedStyle(view.document.body).color,
          hasFace: [...view.document.fonts].some(
            ({ family, status }) => /Garamond/.test(family) && status === 'loaded',
          ),
        });
        // No real dialog opens here, so nothing else would fire this event, on which the frame's
        // removal depends.
        view.dispatchEvent(new Event('afterprint'));
      };
    };
    // A load event doesn't bubble; only by capturing does the document hear of the frame's.
    document.addEventListener('load', standIn, true);
  });

  // Both clicks fall within one task, so the second finds the frame still busy.
  await page.getByRole('button', { name: 'Print' }).evaluate((button: HTMLElement) => {
    button.click();
    button.click();
  });
  await expect
    .poll(() => printed)
    .toEqual([{ title: 'My studies', heading: 'My studies', ink: 'rgb(27, 26, 29)', hasFace: true }]);
  await page.locator('iframe').waitFor({ state: 'detached' });
  expect(await page.title()).toContain('Quorvel');

  await page.getByRole('button', { name: 'Print' }).click();
  await expect.poll(() => printed.length).toBe(2);
});

test('a last heading at the foot of a sheet brings no empty one along', async () => {
  const page = await openModule([]);
  const css = await readFile(new URL('print.css', import.meta.url), 'utf8');
  // The block fills 196 of the sheet's 216 points, which leaves 20 for a heading of 16.
  await page.setContent(`<link rel="stylesheet" href="/shared/tokens.css">
    <style>${css} @page { size: 5in 3in; margin: 0; } h2 { margin: 0; font-size: 16pt; }</style>
    <div style="height: calc(3in - 20pt)">Grace</div><h2>Conclusion</h2>`);
  await page.evaluate(() => document.fonts.ready);
  expect(await printedSheets(page)).toEqual(['Grace', 'Conclusion']);
});
