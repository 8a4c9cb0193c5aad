/*
 * Opens two pages for one account, home and office, and checks that studies, goals and messages
 * changed on both come together. Home fills the stores and the office takes them over; then home
 * removes and ticks things, and the office edits the same study, goal and message with a later
 * clock. In the end both have to show the same result. A second test checks that the stores become
 * ready where nobody is signed in or no account script is loaded.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { openModule } from '../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../tools/testing/service';

const stores = ['shared/journey-studies', 'shared/journey-goals', 'shared/message-bank'];
const scripts = ['shared/safe-storage', 'shared/account', ...stores];

/**
 * Leaves the ids out and puts a tick behind each milestone that is done, so that a whole store can
 * be compared at a glance.
 */
const kept = (page: Page) =>
  page.evaluate(() => ({
    studies: window.JourneyStudies?.list().map(({ title, items }) => [title, ...items.map(({ ref }) => ref)]),
    goals: window.JourneyGoals?.list().map(({ title, milestones }) => [
      title,
      ...milestones.map(({ label, doneAt }) => (doneAt ? `${label} ✓` : label)),
    ]),
    messages: window.MessageBank?.list().map(({ body, starred, pinned }) => ({ body, starred, pinned })),
  }));

test('what one device takes away stays away and what it ticks stays ticked, though the other goes on working with it', async () => {
  const user = await signUp(service);
  const home = await openModule(scripts, await signedIn(user));
  // The ids are handed out of the page because later steps, on both pages, name the same things by
  // them. The spare ones are there to be removed whole.
  const ids = await home.evaluate(() => {
    const { JourneyStudies: studies, JourneyGoals: goals, MessageBank: bank } = window;
    const study = studies?.create({ title: 'Ruth' })?.id ?? '';
    const goal = goals?.create({ title: 'Gospels', milestones: ['Matthew', 'Mark', 'Luke', 'John'] });
    const [matthew = '', mark = '', luke = '', john = ''] = goal?.milestones.map(({ id }) => id) ?? [];
    goals?.completeMilestone(goal?.id ?? '', matthew);
    return {
      study,
      item: studies?.addItem(study, { kind: 'verse', ref: 'Ruth 1:1' })?.id ?? '',
      goal: goal?.id ?? '',
      milestones: { matthew, mark, luke, john },
      message: bank?.compose({ body: 'Wait', starred: true })?.id ?? '',
      spareStudy: studies?.create()?.id ?? '',
      spareGoal: goals?.create({ title: 'Spare' })?.id ?? '',
      spareMessage: bank?.compose({ body: 'Spare' })?.id ?? '',
    };
  });
  // Home has to settle before the office opens, since the office is expected to start with the
  // same content.
  await settle(home);
  const office = await openModule(scripts, await signedIn(user));
  await settle(office);
  expect(await kept(office)).toEqual(await kept(home));

  await home.evaluate((id) => {
    const { JourneyStudies: studies, JourneyGoals: goals, MessageBank: bank } = window;
    studies?.removeItem(id.study, id.item);
    studies?.remove(id.spareStudy);
    // The same call that ticked Matthew above now takes the tick away again; star likewise ends
    // the star that the message was composed with.
    goals?.completeMilestone(id.goal, id.milestones.matthew);
    goals?.removeMilestone(id.goal, id.milestones.mark);
    goals?.completeMilestone(id.goal, id.milestones.luke);
    goals?.remove(id.spareGoal);
    bank?.star(id.message);
    bank?.pin(id.message);
    bank?.remove(id.spareMessage);
  }, ids);
  await settle(home);
  // Each page has a clock of its own, and the office's changes are to be the later ones.
  await office.clock.fastForward(600_000);
  // Each edit touches something that home has changed elsewhere: the study that lost an item, the
  // goal that lost Mark, the message that was pinned. If the later copy simply won as a whole,
  // home's changes would be undone.
  await office.evaluate((id) => {
    window.JourneyStudies?.addItem(id.study, { kind: 'verse', ref: 'Ruth 2:2' });
    window.JourneyGoals?.update(id.goal, { title: 'The gospels' });
    window.JourneyGoals?.completeMilestone(id.goal, id.milestones.john);
    window.MessageBank?.update(id.message, { body: 'Wait, I say' });
  }, ids);
  await settle(office);

  for (const device of [home, office]) {
    await lookAgain(device);
    // Ruth 1:1, Mark and the spare things stay away, and Matthew stays unticked. Luke, ticked at
    // home, and John, ticked at the office, both count.
    expect(await kept(device)).toEqual({
      studies: [['Ruth', 'Ruth 2:2']],
      goals: [['The gospels', 'Matthew', 'Luke ✓', 'John ✓']],
      messages: [{ body: 'Wait, I say', starred: false, pinned: true }],
    });
  }
});

// The waits are milliseconds on the page's own clock, which runFor moves on, so the test needn't
// sit through the ten seconds.
test.each([
  ['nobody is signed in', scripts, 1500],
  ['there is no account', stores, 10_250],
])('the stores are ready where %s', async (_, loaded, wait) => {
  const page = await openModule(loaded);
  await page.evaluate(() => {
    const both = Promise.all([window.JourneyStudies?.ready, window.MessageBank?.ready]);
    // The promise isn't returned, for evaluate would then wait for it before the clock is moved
    // on. The title tells afterwards whether both stores got ready.
    void both.then(() => Object.assign(document, { title: 'Ready' }));
  });
  await page.clock.runFor(wait);
  expect(await page.title()).toBe('Ready');
});
