/*
 * Plays two users of one session in the reader, each in a page of their own: one starts it, the
 * other joins with the invite code, and what one does is awaited on the other's screen. The steps
 * of a test build on each other, since selections, annotations and half-written texts carry over,
 * so moving one changes what later checks expect. Polling is used where a change has to travel
 * through the service or wait for a frame.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { TestUser } from '../../../../backend/testing';
import { keys } from '../../../../tools/testing/builder';
import { openPage, press, textsIn } from '../../../../tools/testing/page';
import { signedIn, signUpAs } from '../../../../tools/testing/service';

async function openReader(user: TestUser, address = '/read/#b=JHN&c=3'): Promise<Page> {
  const page = await openPage(address, await signedIn(user, { viewport: { width: 1440, height: 900 } }));
  // Starting or joining a session needs the account, so no page is handed out before it is ready.
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}

const start = (page: Page) =>
  page.evaluate(async () => (await window.QvCollab?.startSession())?.session.invite_code ?? '');
const join = (page: Page, code: string) =>
  page.evaluate((typed) => window.QvCollab?.joinSession(typed), code);
/**
 * Gives a function and not the texts themselves, so that a poll can read them afresh each time.
 * The badge with the number comes before the initials, as in ['1', 'BI'].
 */
const marks = (page: Page, verse: number) => () => textsIn(page, `#v-${verse} .qv-collab-marks > *`);
/**
 * Counts badges, mark boxes and rail buttons together, so zero means that none of them is left on
 * the page.
 */
const traces = (page: Page) =>
  page.locator('[class*="qv-collab-ann"], .qv-collab-marks, .qv-collab-pin-btn').count();

test('who reads a verse stands beside it, and what is said of it below it; the end takes all of it away', async () => {
  const [ann, ben] = [
    await openReader(await signUpAs('Ann Lee')),
    await openReader(await signUpAs('Ben Ito')),
  ];
  await join(ben, await start(ann));
  await ben.locator('#v-16').click();
  await expect.poll(marks(ann, 16)).toEqual(['BI']);
  // Ben reads the verse himself, and nobody is shown their own initials.
  expect(await marks(ben, 16)()).toEqual([]);

  await ann.locator('#v-16').click();
  await press(ann, 'Discuss');
  const thread = (page: Page) => page.locator('#qv-collab-thread-16');
  await thread(ann).getByText('This will stand at John 3:16').waitFor();
  await thread(ann).getByRole('combobox').selectOption('Key Claim');
  await thread(ann).getByRole('textbox').fill('God <i>so</i> loved');
  await press(ann, 'Add');
  // Ann sees her annotation counted and Ben beside it. Ben sees the same number with Ann's
  // initials, because she has selected the verse too.
  await expect.poll(marks(ann, 16)).toEqual(['1', 'BI']);
  await expect.poll(marks(ben, 16)).toEqual(['1', 'AL']);

  // What Ben types stays as it is while Ann adds another.
  await ben.setViewportSize({ width: 420, height: 800 });
  // Puts the verse at the lower edge of a small window, where a thread opening below it would be
  // out of sight unless the page scrolls to it.
  await ben.locator('#v-16').evaluate((verse) => verse.scrollIntoView({ block: 'end' }));
  await ben.locator('#v-16 .qv-collab-ann-badge').click();
  const end = () => thread(ben).evaluate((element) => element.getBoundingClientRect().bottom);
  await expect.poll(end, { message: 'the thread is in sight' }).toBeLessThan(800);
  await ben.setViewportSize({ width: 1440, height: 900 });
  // The badge lies inside the verse. Had its click reached the verse as well, the selection could
  // have changed.
  expect(await ben.evaluate(() => window.state?.v), 'the verse is still selected').toBe(16);
  await thread(ben).getByRole('combobox').selectOption('Question');
  // Typed but not added. This unfinished text is followed through Ann's next annotation, a redrawn
  // chapter and a change of chapter.
  await thread(ben).getByRole('textbox').pressSequentially('Why');
  await thread(ann).getByRole('textbox').fill('- The');
  // Enter goes on with the list, so "world" gets a dash of its own without one being typed.
  // Control and Enter post the text.
  await keys(ann, '{Enter}world{Control+Enter}');
  await expect
    .poll(() => textsIn(ben, '.qv-collab-ann-body'))
    .toEqual(['God <i>so</i> loved', '- The - world']);
  // The reader builds its verses anew here, which would take the open thread with them if it
  // weren't put back.
  await ben.evaluate(() => window.renderRead?.(0, { keepSelection: true }));
  await expect.poll(marks(ben, 16)).toEqual(['2', 'AL']);
  // Shows that the field still works after the redraw: the question mark goes behind "Why", and
  // the chosen type is unchanged.
  await ben.locator('#qvrt-body-16').press('End');
  await ben.keyboard.type('?');
  expect(await thread(ben).getByRole('textbox').inputValue()).toBe('Why?');
  expect(await thread(ben).getByRole('combobox').inputValue()).toBe('question');

  // Another chapter doesn't cost Ben what he has typed.
  await ben.evaluate(() => window.nextChap?.());
  await expect.poll(() => thread(ben).count()).toBe(0);
  // The chapter's threads are closed in the frame after it.
  await ben.evaluate(() => new Promise((next) => requestAnimationFrame(() => requestAnimationFrame(next))));
  await ben.evaluate(() => window.prevChap?.());
  await ben.locator('#v-16 .qv-collab-ann-badge').click();
  expect(await thread(ben).getByRole('textbox').inputValue()).toBe('Why?');
  // Ben selects verse 16 again after the change of chapter. The later check for ['2', 'BI'] on
  // Ann's page relies on it.
  await ben.locator('#v-16').click();

  // A double click must pin only once, which the tray shows below: the expected list has a single
  // item, and a second one would fail the match.
  await ann.getByRole('button', { name: 'Pin', exact: true }).dblclick();
  await ann.getByRole('button', { name: 'Pinned' }).waitFor();
  const tray = await ben.evaluate(() => window.QvCollab?.getTrayItems());
  expect(tray).toMatchObject([{ kind: 'verse', ref: 'JHN.3.16', label: 'John 3:16', source_tool: 'Reader' }]);
  expect(tray?.[0]?.body).toMatch(/^For God so loved the world/);

  // Chapter 30 of a book is not its chapter 3, nor is the next one.
  await ann.evaluate(() => window.nextChap?.());
  await expect.poll(() => ann.locator('.ch-title').innerText()).toBe('John 4');
  // Ann has no verse selected in John 4, and nothing was said there, so neither rail buttons nor
  // marks may remain from John 3.
  await expect.poll(() => traces(ann)).toBe(0);
  await ann.evaluate(() => window.prevChap?.());
  // Going back makes the chapter's data anew, so both annotations have to come from the service
  // again.
  await expect.poll(marks(ann, 16)).toEqual(['2', 'BI']);

  // Whoever follows sees where they have come to, and not the panel over it.
  await ben.evaluate(() => window.QvCollabPanel?.open('presence'));
  await press(ben, 'Follow');
  await ben.locator('.qv-collab-panel-overlay[open]').waitFor({ state: 'detached' });

  // The wrap-up is replaced by one that finishes at once, so that the end of the session doesn't
  // wait for a click.
  await ann.evaluate(() => {
    window.QvCollabWrapup = { show: ({ onDone }) => onDone?.() };
    return window.QvCollab?.endSession();
  });
  await expect.poll(() => traces(ann)).toBe(0);
  // A second session in the same page shows whether the first was fully undone. Buttons left over
  // from it would make the count of "Discuss" more than one.
  await start(ann);
  await ann.locator('#v-17').click();
  await ann.getByRole('button', { name: 'Discuss' }).waitFor();
  expect(await ann.getByRole('button', { name: 'Discuss' }).count()).toBe(1);
});

test('the others see all that somebody has selected, and go there', async () => {
  const ann = await openReader(await signUpAs('Ann'), '/read/#b=LUK&c=15');
  const ben = await openReader(await signUpAs('Ben'));
  await join(ben, await start(ann));
  await ann.locator('#v-11').click();
  // Shift extends the selection from verse 11 to verse 32.
  await ann.locator('#v-32').click({ modifiers: ['Shift'] });
  await ben.evaluate(() => window.QvCollabPanel?.open('presence'));
  await ben.getByText('Reader · Luke 15:11-32').waitFor();
  // Who has an older version sees the first verse.
  const told = () => ben.evaluate(() => window.QvCollab?.presenceList().map(({ context }) => context));
  // The context names only where the range begins; the whole range that Ben's panel shows travels
  // beside it.
  expect(await told()).toContain('verse:LUK.15.11');
  await press(ben, 'Follow');
  await expect.poll(() => ben.url()).toMatch(/#b=LUK&c=15&v=11-32$/);
  await ann.getByRole('button', { name: '✕ Clear' }).first().click();
  await expect.poll(marks(ben, 11)).toEqual(['A']);
});

test('a passage is pinned once, from whichever tool, and leads the others to it', async () => {
  const ann = await openReader(await signUpAs('Ann'), '/read/?ref=Luke+15:11-32');
  const ben = await openReader(await signUpAs('Ben'));
  await join(ben, await start(ann));
  await ann.getByRole('button', { name: 'Pin', exact: true }).click();
  await ann.getByText('Luke 15:11-32 pinned to session').waitFor();
  // The button still works while it says "Pinned". A second press gets the notice and adds nothing
  // to the tray.
  await ann.getByRole('button', { name: 'Pinned' }).click();
  await ann.getByText('Already pinned to the session').waitFor();

  // What is said of it stands where it begins.
  await press(ann, 'Discuss');
  // The thread belongs to verse 11, the first of the range, and names the whole passage.
  const thread = ann.locator('#qv-collab-thread-11');
  await thread.getByText('This will stand at Luke 15:11-32').waitFor();
  await thread.getByRole('textbox').fill('Both are lost');
  // The service has it, and only its answer is lost.
  await ann.route(/gw_collab_annotations/, async (route) => {
    // Only posting is disturbed; reading annotations goes through as usual.
    if (route.request().method() !== 'POST') return route.fallback();
    // The request really reaches the service, and then the page is told that it failed. The page
    // can't tell this from a message that never arrived.
    await route.fetch();
    return route.abort();
  });
  await press(ann, 'Add');
  // The field empties only once the page takes the annotation as stored, in spite of the lost
  // answer.
  await expect.poll(() => thread.getByRole('textbox').inputValue()).toBe('');
  await thread.locator('.qv-collab-ann-item').getByText('Luke 15:11-32').waitFor();
  await ben.goto('/read/#b=LUK&c=15');
  // A count of one shows that the annotation wasn't stored a second time after the failure.
  await expect.poll(marks(ben, 11)).toEqual(['1', 'A']);

  await ben.goto('/explorer/');
  // A new page takes a moment to find its session again, and pinning needs both that and the
  // tool's own part.
  await ben.waitForFunction(() => window.QvCollabExplorer && window.QvCollab?.session());
  // Explorer gives the passage by name where the Reader gave a key. Both must be recognised as the
  // same passage, or the tray would hold it twice.
  await ben.evaluate(() => window.QvCollabExplorer?.pinVerse('Luke 15:11-32', 'A certain man had two sons'));
  await ben.getByText('Already pinned to the session').waitFor();
  // Begins in another book, so that the link in the tray has to change the chapter and not only
  // select verses.
  await ben.goto('/read/#b=JHN&c=3');
  await expect.poll(() => ben.evaluate(() => Boolean(window.QvCollab?.session()))).toBe(true);
  await ben.evaluate(() => window.QvCollabPanel?.open('research'));
  await ben.getByRole('link', { name: 'Luke 15:11-32' }).click();
  await expect.poll(() => ben.locator('.ch-title').innerText()).toBe('Luke 15');
  // The panel must not stay open over the passage that the link has led to.
  expect(await ben.locator('.qv-collab-panel-overlay[open]').count()).toBe(0);
});
