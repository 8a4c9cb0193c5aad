/*
 * Drives whole pages in a browser and checks what a user would see. Most tests go through `open`,
 * which swaps the tutorials for a stub whose globals they steer and read with `evaluate`. The
 * account test serves a small page of its own, and the mail test loads a single module. Timers are
 * moved on with the page's clock, while `poll` waits for observers and animation.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import {
  expectText,
  openModule,
  openPage,
  origin,
  type PageOptions,
  press,
  stopClock,
  textsIn,
} from '../../../tools/testing/page';

/** Stands in for the tutorials: `finish('reader')` completes one, and `started` tells which were begun. */
const TUTORIALS = `
  started = []; completed = {};
  finish = (...tracks) => {
    for (const track of tracks) completed[track] = { at: 1, steps: 1 };
    dispatchEvent(new CustomEvent('zantour:complete', { detail: { track: tracks.at(-1) } }));
  };
  ZANTour = {
    start: (track, { step }) => started.push(track + ' ' + step),
    progress: () => ({ completed, done: Object.keys(completed).length, total: 0, active: null }),
    resetProgress: () => { completed = {}; },
  };`;
/**
 * The stub assigns names without declaring them, which makes them globals of the page that
 * `evaluate` can reach.
 */
const withTutorials = {
  '**/shared/tour.js': (route: Route) => route.fulfill({ contentType: 'text/javascript', body: TUTORIALS }),
};
/**
 * A test's own replies are spread last, so they can override the stub.
 */
const open = (path: string, options: PageOptions = {}) =>
  openPage(`/gallery/${path}`, { ...options, replies: { ...withTutorials, ...options.replies } });
/**
 * Each entry is the tutorial and its first step, such as "strongs 2".
 */
const started = (page: Page) => page.evaluate('started');

test('the previews take turns until somebody looks closer', async () => {
  const page = await open('home/');
  const caption = () => page.locator('#deskCaption').textContent();
  // One turn of the desk, from "reader" to "strongs".
  await page.clock.runFor(6000);
  expect(await caption()).toMatch(/^Every Hebrew and Greek word/);
  await page.locator('[data-preview="explorer"]').click();
  // Time enough for three turns, but the click has stopped the timer and the pointer still rests
  // on the desk.
  await page.clock.runFor(20_000);
  expect(await caption()).toMatch(/^Ask a plain question/);
  expect(await page.locator('#studyDesk blockquote:visible').textContent()).toContain('the gift of God');
  // Leaving the desk starts the timer afresh, so the next turn comes a full 6 seconds later.
  await page.mouse.move(5, 5);
  await page.clock.runFor(6000);
  expect(await caption(), 'after the last comes the first').toMatch(/^The complete KJV/);
});

test('the tools can be gone through by keys, narrowed, and linked to', async () => {
  // The slash after "#" is optional, and this address uses it.
  const page = await open('home/#/tools/atlas');
  const chosen = () => page.locator('[data-tool-tab][aria-selected="true"][tabindex="0"]').allTextContents();
  expect(await chosen()).toEqual(['Atlas']);
  // Two steps forward lead from "atlas" over "builder" to "reader"; the step back then returns to
  // "builder". The second and third keys go to whichever tab has the focus, so they also prove
  // that it moved along.
  await page.locator('[data-tool-tab="atlas"]').press('ArrowDown');
  await page.keyboard.press('ArrowRight');
  expect(await chosen()).toEqual(['Reader']);
  await page.keyboard.press('ArrowUp');
  expect(page.url()).toMatch(/#tools\/builder$/);
  // This filter hides "builder", which was chosen, so the first tab still shown takes over.
  await press(page, 'Research');
  expect(await chosen()).toEqual(["Strong's Concordance"]);
  expect(await textsIn(page, '[data-tool-tab]:visible')).toEqual(["Strong's Concordance", 'Atlas']);
  await press(page, 'Show me the occurrences');
  expect(await started(page)).toEqual(['strongs 2']);
});

test('the home page shows how far the tutorials have come, and counts up what comes into view', async () => {
  // The low window keeps the figure out of view at first; otherwise it would be counted before the
  // check for null.
  const page = await open('home/', { viewport: { width: 1000, height: 400 } });
  // The stub reports a total of 0, which `tutorialProgress` replaces with its own 16.
  await expectText(page, '#academyProgressNumber').toBe('0 / 16');
  // Four of 16 leave 12 to go and fill 25% of the bar.
  await page.evaluate("finish('reader', 'atlas', 'split', 'sermon')");
  expect(await page.locator('#academyProgress').textContent()).toMatch(/^Keep going — 12 guides left\./);
  expect(await page.locator('#academyProgressBar').getAttribute('style')).toContain('25%');
  const figure = page.locator('[data-count="31102"]');
  expect(await figure.getAttribute('data-counted')).toBeNull();
  await figure.scrollIntoViewIfNeeded();
  // The mark is set when counting begins, so the full figure has to be awaited separately.
  await expect.poll(() => figure.getAttribute('data-counted')).toBe('1');
  await expect.poll(() => figure.textContent()).toBe('31,102');
  await page.locator('.home-flow-step').last().scrollIntoViewIfNeeded();
  await expect.poll(() => page.locator('.home-flow-step.is-visible').count()).toBe(3);
});

test('whoever is signed in goes on to the dashboard, unless they want to stay', async () => {
  // `change` keeps the listener given to `onAuthChange`, so the test can report a sign-out later.
  const account = `user = { user_metadata: { full_name: '<i>Ann</i>' }, email: 'ann@example.org' };
    CloudAccount = { ready: Promise.resolve(), getUser: () => user, onAuthChange: (tell) => { change = tell; } };`;
  const body = `<a id="heroPrimary"></a><p id="homeSignedInNote" hidden></p><script>${account}</script>
    <script src="/shared/home.js"></script>`;
  const home = (route: Route) => route.fulfill({ contentType: 'text/html', body });
  // The same page is served at both landing addresses, and only the first asks to stay.
  const replies = { [`${origin}/?stay=1`]: home, [`${origin}/index.html`]: home, '**/dashboard/': {} };
  const page = await openPage('/?stay=1', { replies });
  await expectText(page, '#heroPrimary').toBe('Continue your study →');
  // There is no `name`, so `full_name` is used, and losing its angle brackets turns "<i>Ann</i>"
  // into "iAnn/i".
  await expectText(page, '#homeSignedInNote').toBe('Signed in as iAnn/i. Open your dashboard →');
  await page.evaluate('change(null)');
  await expectText(page, '#heroPrimary').toBe('Open the Bible →');
  expect(await page.isVisible('#homeSignedInNote')).toBe(false);
  // The event calls `sendOn` directly, and `stay=1` must hold against that as well.
  await page.evaluate("dispatchEvent(new Event('qv:auth-complete'))");
  expect(new URL(page.url()).search).toBe('?stay=1');
  await page.goto('/index.html');
  await page.waitForURL('**/dashboard/');
});

test('the page of tutorials offers the next one, and forgets them all when asked', async () => {
  const page = await open('how-to-use/');
  const next = page.locator('#learnProgressNext');
  const offered = async () => [await next.textContent(), await next.getAttribute('data-tour-start')];
  expect(await offered()).toEqual(['Start with the basics →', 'getting-started']);
  // Both are completed before the one event is sent, so the page has to read the whole progress
  // again.
  await page.evaluate("finish('getting-started', 'reader')");
  expect(await offered()).toEqual(['Next: Sermon Builder →', 'builder']);
  expect(await textsIn(page, '.learn-track.is-done h2')).toEqual(['First Steps', 'The Reader']);
  await next.click();
  // Without a step on the button, parsing gives NaN and the tutorial starts at 0.
  expect(await started(page)).toEqual(['builder 0']);
  // The click is used up by starting the tutorial, so the address stays.
  expect(page.url()).toMatch(/how-to-use\/$/);

  await press(page, 'Write');
  expect(await textsIn(page, '.learn-track:visible h2')).toEqual(['The Builder', 'The Notebook']);
  await press(page, 'Reset progress');
  // Cancelling must leave the two finished tutorials counted; only the confirmed reset below
  // clears them.
  await press(page, 'Cancel');
  await expectText(page, '#learnProgressNumber').toBe('2 / 16');
  await press(page, 'Reset progress');
  await press(page, 'Reset');
  await expectText(page, '#learnProgressNumber').toBe('0 / 16');
});

test('a mail page without the common notice has one of its own', async () => {
  const page = await openModule('shared/mail-utils');
  // With the clock stopped, only `runFor` ages a notice, however slow the test runs.
  await stopClock(page);
  const say = (text: string, type?: string) =>
    page.evaluate(([text, type]) => window.QvMailUtils?.toast(text ?? '', type), [text, type]);
  const notice = page.locator('.hub-toast.show');
  await say('Sent', 'ok');
  await page.clock.runFor(1000);
  await say('<b>Not sent</b>', 'error');
  // The second notice is 1 second old at this check and 2.7 seconds at the last, so the first
  // one's timer must not take it away early.
  await page.clock.runFor(1000);
  // Markup in the text is shown as text. Reading it also fails if two notices match, so the second
  // must have replaced the first.
  expect(await notice.textContent()).toBe('<b>Not sent</b>');
  expect(await notice.getAttribute('class')).toBe('hub-toast hub-toast-error show');
  await page.clock.runFor(1700);
  expect(await notice.count()).toBe(0);
});
