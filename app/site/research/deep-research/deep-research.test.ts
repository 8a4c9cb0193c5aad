/*
 * Checks in a real browser that the old address forwards to the explorer, and that the
 * demonstration report can be exported as text, Word and PDF. The second test runs through the
 * three formats in one page, so that later exports also show which choices the dialog has kept.
 */
import { text as textOf } from 'node:stream/consumers';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';

test('the old address keeps a mode that it is given', async () => {
  const page = await openPage('/deep-research/?mode=trace');
  await page.waitForURL('/explorer/?mode=trace');
  expect(await page.textContent('#qRunBtn')).toBe('Trace Doctrine');
});

test('the demonstration exports its report, and keeps its choices', async () => {
  const page = await openPage('/deep-research/landing.html');
  // The wait for the download starts before the click, since a quick download could otherwise be
  // over before anyone listens.
  const exported = async () => {
    const [file] = await Promise.all([page.waitForEvent('download'), page.click('#drExportBtn')]);
    return [file.suggestedFilename(), await textOf(await file.createReadStream())];
  };
  await page.getByText('Try Export').click();
  await page.getByLabel('Plain Text').check();
  await page.selectOption('#drCiteStyle', 'mla');
  const [name, text] = await exported();
  expect(name).toBe('the-doctrine-of-water-baptism-in-the-name-of-jesus.txt');
  expect(text).toContain('Date: March 1, 2026\n\nDOCTRINAL TRACE\n');
  expect(text).toMatch(
    /REFERENCES\nActs 2:38 — Then Peter said.*\nThe Holy Bible. King James Version. American Bible Society, 1999. Acts 2:38.\n\n/,
  );

  // The citation style isn't chosen again here. The MLA wording expected below proves that the
  // dialog kept it.
  await page.getByText('Try Export').click();
  await page.getByLabel('Word (.doc)').check();
  expect((await exported())[1]).toContain(
    '{\\i The Holy Bible. King James Version. American Bible Society, 1999. Acts 8:16.}',
  );

  await page.getByText('Try Export').click();
  await page.getByLabel('PDF').check();
  // Not awaited yet: the observer has to be in place before the click that adds the print frame.
  const printed = page.evaluate(
    () =>
      new Promise((resolve) => {
        new MutationObserver(() => {
          const frame = document.querySelector<HTMLIFrameElement>('#qvPrintFrame');
          frame?.addEventListener('load', () => {
            // Replaces the frame's print(), so the text is handed to the test and no print dialog
            // opens.
            Object.assign(frame.contentWindow ?? {}, {
              print: () => resolve(frame.contentDocument?.body.textContent),
            });
          });
        }).observe(document.body, { childList: true });
      }),
  );
  await page.click('#drExportBtn');
  expect(await printed).toContain('Colossians 2:12 — Buried with him');
});
