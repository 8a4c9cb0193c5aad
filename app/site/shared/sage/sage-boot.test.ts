/*
 * Opens small pages with the boot script in their head and checks what it does to them: the marks
 * on the root element, the style sheet that holds back the first frame, and the control that the
 * loaded module adds. Sections that the boot excludes must stay untouched. openBooted serves the
 * page under the tested path, and the helpers at the end read the outcome from inside it.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage, type PageOptions } from '../../../../tools/testing/page';

/**
 * The level is stored as a string here and still has to count as level 3.
 */
const chosen = { zan_sage_v1: '{"enabled": true, "level": "3"}' };

test('the first frame waits for the size that the user chose', async () => {
  const page = await openBooted('/study/', { storage: chosen });
  expect(await marks(page)).toEqual({ sage: 'on', sageLevel: '3' });
  // Level 3 is 145%, and 1.45 times the browser's usual 16 pixels makes 23.2.
  expect(await page.evaluate(() => getComputedStyle(document.documentElement).fontSize)).toBe('23.2px');
  expect(await waitsFor(page, '/shared/sage.css')).toBe('blocking');
});

test('a page without storage shows its usual size, with the control to change it', async () => {
  // This has to stand ahead of the boot script, which reads the storage as soon as it runs.
  const refuse = `<script>
    Object.defineProperty(window, 'localStorage', { get() { throw new DOMException('', 'SecurityError') } });
  </script>`;
  const page = await openBooted('/study/', { storage: chosen, before: refuse });
  expect(await marks(page)).toEqual({});
  await page.getByRole('button', { name: 'Zove Vove display settings' }).click();
  await page.getByRole('switch').click();
  // With no stored choice to read, the switch turns the display on at the default level, 2. The
  // marks change although nothing can be written.
  expect(await marks(page)).toEqual({ sage: 'on', sageLevel: '2' });
});

test('pages of the sections outside this edition are left as they are', async () => {
  // The capital letter checks that the excluded sections are recognised in either case.
  const page = await openBooted('/Admin/', { storage: chosen });
  expect(await marks(page)).toEqual({});
  expect(await page.locator('link, [data-sage-js]').count()).toBe(0);
});

/** Opens a page whose head begins with the boot, as on every tool page. */
function openBooted(
  path: string,
  { before = '', ...options }: PageOptions & { before?: string },
): Promise<Page> {
  // The script has neither `defer` nor `async`, so it runs before the browser reaches the body.
  const html = `<!doctype html><head>${before}<script src="/shared/sage-boot.js"></script></head><body>Text`;
  const reply = (route: Route) => route.fulfill({ contentType: 'text/html', body: html });
  return openPage(path, { ...options, replies: { [`**${path}`]: reply } });
}

function marks(page: Page): Promise<DOMStringMap> {
  return page.evaluate(() => ({ ...document.documentElement.dataset }));
}

/** Whether the browser held back the first frame for a file: 'blocking' or 'non-blocking'. */
function waitsFor(page: Page, path: string): Promise<string | undefined> {
  return page.evaluate(
    (name) =>
      new Promise((resolve) => {
        // `buffered` also delivers files that were recorded before the observer began, as the
        // style sheet may well have been.
        new PerformanceObserver((list) => {
          const entry = list.getEntries().find((file) => file.name.includes(name));
          resolve(entry?.toJSON().renderBlockingStatus);
        }).observe({ type: 'resource', buffered: true });
      }),
    path,
  );
}
