/*
 * Builds a small site for each test and calls the script and style loader in a real page. Two
 * bundles carry a copy of the loader each, so whatever they agree on must come through the
 * document. The requests that the page sends and a counter in the loaded script show how often
 * something was fetched and run.
 */
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';
import { buildSmallSite, repliesFrom } from '../../../../tools/testing/small-site';
import type { Page } from '../../page-parts';

const withLoader = (code: string) =>
  `import { loadScript, loadStyle } from '../lib/page/load-script';\n${code}`;
/**
 * A second run would make this 2, which a flag could not show.
 */
const counted = 'window.runs = (window.runs ?? 0) + 1;';

/** A page with two scripts, `one` and `two`, each with its own copy of the loader. */
async function openTool(files: Record<string, string>, parts: Partial<Page> = {}) {
  const loaders = {
    'shared/one.ts': withLoader('window.one = { loadScript, loadStyle };'),
    'shared/two.ts': withLoader('window.two = { loadScript, loadStyle };'),
  };
  // A test that gives its own `deferred` replaces this list, and its page then lacks `one` and
  // `two`.
  const site = await buildSmallSite({ ...loaders, ...files }, [
    { deferred: ['shared/one', 'shared/two'], ...parts },
  ]);
  const page = await openPage('/tool/', { replies: repliesFrom(site) });
  const asked: string[] = [];
  // Listens only once the page is open, so the page's own first requests are not among these.
  page.on('request', (request) => asked.push(request.url().replace(/^http:\/\/[^/]+/, '')));
  const fingerprint = await page.locator('meta[name=build]').getAttribute('content');
  return { page, asked, fingerprint };
}

test('a script is loaded once, with the fingerprint, whoever asks for it and whenever', async () => {
  const { page, asked, fingerprint } = await openTool({ 'tool/big.ts': counted }, { onDemand: ['tool/big'] });
  const runsAfter = (loader: string) => `${loader}.loadScript('/tool/big.js').then((ran) => ran && runs)`;
  // Both ask before the script has come, and share one load. The call after this asks when it has
  // long run.
  expect(await page.evaluate(`Promise.all([${runsAfter('one')}, ${runsAfter('two')}])`)).toEqual([1, 1]);
  expect(await page.evaluate(runsAfter('two'))).toBe(1);
  expect(asked).toEqual([`/tool/big.js?v=${fingerprint}`]);
});

test('a style holds once it is loaded', async () => {
  const { page, asked, fingerprint } = await openTool(
    { 'tool/late.css': 'main { order: 7 }' },
    { onDemand: ['tool/late.css'] },
  );
  await page.evaluate("one.loadStyle('/tool/late.css').then(() => two.loadStyle('/tool/late.css'))");
  expect(await page.locator('main').evaluate((main) => getComputedStyle(main).order)).toBe('7');
  expect(asked).toEqual([`/tool/late.css?v=${fingerprint}`]);
});

test.each(['atOnce', 'deferred'])('a script that the page lists as %s is waited for', async (when) => {
  // Runs early and keeps a promise, which `evaluate` waits for. Had the loader not waited for the
  // listed script, `runs` would still be undefined.
  const files = {
    'tool/first.ts': withLoader("window.seen = loadScript('/shared/table.js').then(() => window.runs);"),
    'shared/table.ts': counted,
  };
  const { page } = await openTool(files, { early: ['tool/first'], [when]: ['shared/table'] });
  expect(await page.evaluate('seen')).toBe(1);
  expect(await page.locator('script[src*="table.js"]').count()).toBe(1);
});

test('a load that failed is tried again by the next who asks', async () => {
  const { page } = await openTool({ 'shared/big.ts': counted });
  // Only the first request is cut off, so the second call succeeds if it really asks anew.
  await page.route('**/shared/big.js', (route: Route) => route.abort(), { times: 1 });
  expect(await page.evaluate("one.loadScript('/shared/big.js')")).toBe(false);
  expect(await page.evaluate("two.loadScript('/shared/big.js')")).toBe(true);
  expect(await page.evaluate('runs')).toBe(1);
});

test('a module that the build lacks is not asked for; an address elsewhere is, as it stands', async () => {
  const { page, asked } = await openTool({});
  await page.route('http://elsewhere.example/*', (route) => route.fulfill({ body: counted }));
  expect(await page.evaluate("one.loadScript('/shared/coming.js')")).toBe(false);
  expect(await page.evaluate("one.loadScript('http://elsewhere.example/library.js')")).toBe(true);
  // The missing module left no request, and the other address got no fingerprint.
  expect(asked).toEqual(['/library.js']);
});
