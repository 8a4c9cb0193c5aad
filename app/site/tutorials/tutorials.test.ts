/*
 * Drives the tutorials in a browser page, from the address or picker that starts them to the
 * record they leave in localStorage. Many tests open an address that names a tour and a step, wait
 * for the card, act by mouse or keys, and read the card's title to learn which step is shown.
 * Where a pause matters, the page's clock is stopped and moved by hand, so that timers run out
 * exactly when the test says. What is completed or active is read from the stored record or
 * through window.ZANTour.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import {
  expectText,
  focusedText,
  openPage,
  type PageOptions,
  press,
  stopClock,
} from '../../../tools/testing/page';
import { signedInOffline, wellFilled } from '../../../tools/testing/well-filled';

/**
 * Verse 16 is named as well, so it is already selected when the Reader opens. One test relies on
 * that.
 */
const JOHN_3 = '#b=JHN&c=3&v=16';

const title = (page: Page) => expectText(page, '#zanTourTitle');
const card = (page: Page) => page.locator('#zanTourCard');

/** Opens a page on which a tutorial begins. */
async function openStep(address: string, options?: PageOptions): Promise<Page> {
  // Waits for the card, so a page on which no tutorial may start has to be opened with openPage
  // instead.
  const page = await openPage(address, options);
  await card(page).waitFor();
  return page;
}

/**
 * Gives null where nothing has been stored yet.
 */
const stored = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('zan_academy_v1') ?? 'null'));

test('a step waits for its verse, the arrow keys turn steps and no chapter, and the end is remembered', async () => {
  const page = await openStep(`/read/?tour=reader&step=4${JOHN_3}`);
  await title(page).toBe('Tap any verse');
  expect(await page.locator('#zanTourActionText').innerText()).toBe('Tap a verse');
  await page.locator('.verse').first().waitFor();
  await stopClock(page);
  // A click that lands on no verse must not count, even after a full second, which is longer than
  // the pause before a step moves on.
  await page.getByRole('heading', { name: 'Study', exact: true }).click();
  await page.clock.runFor(1000);
  await title(page).toBe('Tap any verse');
  await page.locator('.verse').nth(1).click();
  // The pause after the awaited act is 300 milliseconds: at 299 the old step still stands, and one
  // more brings the next.
  await page.clock.runFor(299);
  await title(page).toBe('Tap any verse');
  await page.clock.runFor(1);
  await title(page).toBe('The study card');

  await page.keyboard.press('ArrowRight');
  await title(page).toBe('Highlight, save, copy, share');
  await page.keyboard.press('ArrowLeft');
  await title(page).toBe('The study card');
  // The guide hears the arrow keys first and stops them, so the Reader is still in chapter 3.
  expect(new URL(page.url()).hash).toContain('c=3');
  for (let left = 6; left > 0; left--) await page.keyboard.press('ArrowRight');
  await expectText(page, '.hub-toast').toContain('Tour complete: Reader');
  expect(new URL(page.url()).search, 'opening the page anew starts the tutorial again').toBe('');
  expect(await card(page).count()).toBe(0);

  await press(page, 'Open tutorial for this tool');
  await expectText(page, '[data-track="reader"]').toContain('5 min · ✓');
  expect(await page.locator('.zan-picker-item.is-current').getAttribute('data-track')).toBe('reader');
  await press(page, 'Reset progress');
  // The question may have either dialog role, and last() picks one match where several dialogs are
  // open.
  await press(page.getByRole('alertdialog').or(page.getByRole('dialog')).last(), 'Reset');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  expect(await page.evaluate(() => window.ZANTour?.hasCompleted())).toBe(false);
});

test('the study card is about a verse, also after a press on the one that was chosen already', async () => {
  const page = await openStep(`/read/?tour=reader&step=4${JOHN_3}`);
  // The selection doesn't change with this click. The step has to listen for the click itself, not
  // for a newly chosen verse.
  await page.locator('#v-16.sel').click();
  await title(page).toBe('The study card');
  await expectText(page, '#studyPane').toContain('John 3:16');
});

test('by keyboard, the way leads from the card to what a step asks for', async () => {
  const page = await openStep(`/read/?tour=reader&step=4${JOHN_3}`);
  // The ring appears only after the card has taken the focus and listens for Tab. Without this
  // wait, the step could take the focus back from the button.
  await page.locator('#zanTourRing.show').waitFor();
  await page.getByRole('button', { name: 'Next', exact: true }).focus();
  await page.keyboard.press('Tab');
  expect(await page.locator('.verse:focus').count()).toBe(1);
  // Enter on the verse counts as the awaited click. The guide takes Enter for itself only while
  // the card has the focus.
  await page.keyboard.press('Enter');
  await title(page).toBe('The study card');
  await expect.poll(() => focusedText(page)).toContain('The study card');
});

test('the keys stay with the guide when a step opens what it speaks of', async () => {
  const page = await openStep('/timeline/?tour=timeline&step=3');
  await title(page).toBe('Open an event');
  await page.keyboard.press('ArrowRight');
  // The event's panel opens along with this step. The arrow keys work only while the guide is the
  // topmost layer, so the presses below fail if the panel keeps that place.
  await title(page).toBe('Act on the event');
  await page.locator('#tlDetail.open').waitFor();
  await page.keyboard.press('ArrowRight');
  await title(page).toBe('List view and print');
  await page.keyboard.press('ArrowLeft');
  await title(page).toBe('Act on the event');
  await page.keyboard.press('Escape');
  await card(page).waitFor({ state: 'detached' });
  expect(await page.locator('#tlDetail.open').count(), 'Escape leaves the guide, not the event').toBe(1);
});

test('"Next" right after the awaited click goes one step, not two', async () => {
  const page = await openStep(`/read/?tour=reader&step=4${JOHN_3}`);
  await page.locator('.verse').first().waitFor();
  await stopClock(page);
  // With the clock stopped, the press on Next surely falls within the 300 milliseconds after this
  // click. Showing the next step cancels the pending move. If it didn't, the two seconds below
  // would carry the guide one step too far.
  await page.locator('.verse').nth(1).click();
  await press(page, 'Next');
  await page.clock.runFor(2000);
  await title(page).toBe('The study card');
});

test('a double click on "Next", which moves away from under the pointer, ends no tutorial', async () => {
  const page = await openStep('/sermon/?tour=sermon');
  await page.getByRole('button', { name: 'Next', exact: true }).dblclick();
  // Either step is right: the second click may hit Next again or land elsewhere. It must not end
  // the tutorial, as a press on the scrim would.
  await expectText(page, '#zanTourProgress').toMatch(/Step [23] of 6/);
  expect(await stored(page)).toMatchObject({ active: { track: 'sermon' } });
});

test('a word that a step asked for is typed to its end, and Tab goes on to the card', async () => {
  const page = await openStep('/strongs/?s=G25&tour=strongs');
  const field = page.locator('#search');
  await stopClock(page);
  await field.click();
  await page.keyboard.type('hope');
  await page.locator('#suggest').getByRole('option').first().waitFor();
  // While the suggestions are open, the pause starts anew each time it runs out, so even two
  // seconds bring no next step.
  await page.clock.runFor(2000);
  await title(page).toBe('Search a word or number');
  expect(await field.inputValue()).toBe('hope');
  await field.press('Enter');
  await page.clock.resume();
  await title(page).toBe('Limit the search');
  expect(await page.locator('#suggest').isVisible(), 'nothing lies over what the step shows').toBe(false);
  // A step that appears while a field is in use leaves the focus there. Tab gives the field up and
  // shows the step again, this time with the focus on the card, where Enter goes on.
  await page.keyboard.press('Tab');
  await card(page).locator(':scope:focus, :focus').waitFor();
  await page.keyboard.press('Enter');
  await title(page).toBe('Open the full entry');
  await page.keyboard.press('Escape');
  expect(await stored(page)).toMatchObject({ active: null, lastTrack: 'strongs' });
});

test('the concordance shows an entry when its tutorial speaks of one, whatever was looked for', async () => {
  const page = await openStep('/strongs/?tour=strongs');
  await page.locator('#search').fill('hope');
  await page.locator('#search').press('Enter');
  await title(page).toBe('Limit the search');
  await press(page, 'Next');
  await title(page).toBe('Open the full entry');
  // The address names no entry and the search was for another word, yet the step has to show this
  // one.
  await expectText(page, '.lex-num').toBe('G25');
});

test('a tutorial waits for its page, for ten minutes, and takes nobody away from another', async () => {
  const page = await openStep('/progress/?tour=progress&step=2');
  await page.goto('/sermon/');
  // Until the page has loaded the tutorial's parts, a missing card would prove nothing.
  await page.waitForFunction(() => window.ZANTourTracks && window.ZANTourView);
  expect(new URL(page.url()).pathname).toBe('/sermon/');
  expect(await card(page).count()).toBe(0);
  await page.goto('/progress/');
  await title(page).toBe('Weekly chart');

  // One second more than the ten minutes for which an unfinished tutorial waits.
  await page.clock.fastForward('10:01');
  await page.goto('/progress/');
  await expect.poll(() => stored(page)).toMatchObject({ active: null });
  expect(await card(page).count()).toBe(0);
});

test('what two pages finish is remembered of both', async () => {
  const page = await openStep('/progress/?tour=progress&step=6');
  // Both pages share one localStorage and are open before either finishes. A page that wrote back
  // only what it had read at the start would wipe out the other's entry.
  const other = await page.context().newPage();
  await other.goto('/sermon/?tour=sermon&step=5');
  await card(other).waitFor();
  await press(page, 'Finish');
  await press(other, 'Finish');
  await expect.poll(async () => Object.keys((await stored(page)).completed)).toEqual(['progress', 'sermon']);
});

test('"Start Here" runs where it is started, also from the record of an older edition', async () => {
  // The older record holds a place and a mark that the tour was done. Both have to survive: the
  // guide opens at that place, and the tour counts as completed.
  const page = await openStep('/sermon/', { storage: { zan_tour_v2: '{"idx":2}', zan_tour_done_v2: '1' } });
  await title(page).toBe('Make the page yours');
  expect(await page.evaluate(() => window.ZANTour?.progress())).toMatchObject({
    completed: { 'getting-started': { steps: 0 } },
    done: 1,
    total: 15,
  });
  await press(page, 'Skip tour');
  await page.evaluate(() => window.ZANTour?.start());
  await title(page).toBe('Welcome to Quorvel');
  expect(new URL(page.url()).pathname).toBe('/sermon/');
});

test('a step of which the page has nothing isn’t told beside what the step before has shown', async () => {
  const page = await openStep('/sermon/?tour=getting-started&step=2');
  await page.locator('#zanTourCard.placement-bottom').waitFor();
  // The new looks for a missing target are 300 milliseconds apart and can't come with the clock
  // stopped. So the card has to move to the middle at once, not after the last look.
  await stopClock(page);
  await press(page, 'Next');
  await title(page).toBe('One verse, every morning');
  await page.locator('#zanTourCard.placement-center').waitFor();
});

test('the guide to My Library points at a card with its box, and at the inbox', async () => {
  const viewport = { width: 1024, height: 768 };
  const storage = { ...wellFilled(), ...signedInOffline() };
  const page = await openStep('/my-library/?tour=my-library&step=4', { viewport, storage });
  // The card follows the ring in the markup, so this matches only while the ring is shown. Each
  // step hides the ring as it is drawn, so once the new title is there, the second wait can't be
  // met by the old ring.
  const beside = page.locator('#zanTourRing.show + #zanTourCard.placement-bottom');
  await beside.waitFor();
  const box = page.locator('.ml-card-check').first();
  expect(await box.evaluate((element) => getComputedStyle(element).opacity)).toBe('1');
  await press(page, 'Next');
  await title(page).toBe('Share and inbox');
  await beside.waitFor();
});

test('a rail that only members have is opened for nobody else', async () => {
  const viewport = { width: 420, height: 860 };
  const page = await openStep('/my-library/?tour=my-library&step=3', { viewport });
  await page.locator('#zanTourCard.placement-bottom').waitFor();
  expect(await page.locator('.hub-rail.open').count()).toBe(0);
});

test('a guide that was finished by its closing link, or left, stays so on Back', async () => {
  const page = await openStep('/atlas/?tour=atlas&step=8');
  await card(page).getByRole('link', { name: 'Word Study Lexicon' }).click();
  await title(page).toBe('Search the dictionary');
  await page.goBack();
  // Waits until the page is ready again, so that a missing card means that the guide stayed
  // closed, not that it was still loading.
  await page.waitForFunction(() => window.ZANTour && document.readyState === 'complete');
  expect([new URL(page.url()).search, await card(page).count()]).toEqual(['', 0]);
  expect(await stored(page)).toMatchObject({ completed: { atlas: {} }, active: { track: 'wordstudy' } });
});

test('a pane of the split view neither offers nor starts a tutorial', async () => {
  const page = await openPage('/sermon/?embed=split&tour=sermon');
  await page.waitForFunction(() => window.ZANTour);
  // Even a direct call must start nothing here.
  await page.evaluate(() => window.ZANTour?.start('sermon'));
  expect(await page.locator('#zanTourLaunch, #zanTourCard').count()).toBe(0);
});

test.each([
  ['by mouse and keys', { width: 1440, height: 900 }],
  ['on a phone', { width: 420, height: 860 }],
])('a newcomer goes through "First Steps" %s, and ends with a note of their own', async (_, viewport) => {
  const page = await openPage(`/read/${JOHN_3}`, { viewport });
  await page.waitForFunction(() => window.ZANTour);
  await page.evaluate(() => window.ZANTour?.openPicker());
  await page.getByRole('button', { name: 'First Steps' }).click();

  const goThrough = async (last: string) => {
    // Stops at the wanted title, or after eleven presses, so that a guide without that title can't
    // keep the test running for ever.
    for (let left = 11; left > 0 && (await page.locator('#zanTourTitle').innerText()) !== last; left--) {
      const step = await page.locator('#zanTourProgress').innerText();
      await page.keyboard.press('ArrowRight');
      // Waits for the progress to change before the next press, since a step may need time to open
      // what it shows.
      await expectText(page, '#zanTourProgress').not.toBe(step);
    }
  };
  const follow = (link: string) => card(page).getByRole('link', { name: link }).click();
  await title(page).toBe('Welcome to Quorvel');
  await goThrough('Next: the Reader');
  await follow('Open the Reader guide');
  await title(page).toBe('Jump to any reference');
  await goThrough('You are ready');
  await follow('Strong’s Concordance');
  await title(page).toBe('Search a word or number');
  await goThrough('You are ready');
  await follow('Notebook');
  await title(page).toBe('Create a note');
  // This is the act that the step waits for. It also puts the focus in the new note's title, so
  // the next step appears without taking it away, and the words typed below go into the note.
  await page.locator('[data-nb="new"]').first().click();
  await title(page).toBe('Start from a template');
  await page.keyboard.type('What love is');
  // Tab hands the keys back to the card. While the title has them, the arrow keys belong to it and
  // turn no step.
  await page.keyboard.press('Tab');
  await expect.poll(() => focusedText(page)).toContain('Start from a template');
  await goThrough('You are ready');
  await press(page, 'Finish');
  await expect
    .poll(() => page.evaluate(() => window.ZANTour?.progress().completed))
    .toMatchObject({ 'getting-started': {}, reader: {}, strongs: {}, notebook: {} });
  // The title is whole, so neither the step that appeared nor the later keys disturbed the typing.
  expect(await page.locator('#nb-title').inputValue()).toBe('What love is');
});
