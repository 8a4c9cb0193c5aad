/*
 * Simulates two devices of one account that edit the same goal and the same study while one of
 * them is offline, and checks that both texts survive on both devices. The devices first meet so
 * that they hold the same records, then each writes its own text, and they meet again.
 */
import { expect, test } from 'vitest';
import { onPage } from '../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../tools/testing/two-devices';
import { createStore } from '../../lib/store/synced-store';
import { goalsStore, newGoal, stamped, withFields as withGoalFields } from './goals';
import { newStudy, studiesStore, withFields as withStudyFields } from './studies';

const openStores = () => ({ goals: createStore(goalsStore), studies: createStore(studiesStore) });

test('what two devices have written of one goal, or one study, stands there together, however long', async () => {
  const { home, away, meet, rest } = openTwoDevices(openStores);
  onPage(home, () => {
    home.stores.goals.write({
      goals: [newGoal({ title: 'Ruth', note: 'Read it.' })].filter((goal) => !!goal),
    });
    home.stores.studies.write({ studies: [newStudy({ title: 'Ruth', description: 'Her story.' })] });
  });
  // Without this meeting the second device would have no goal or study to edit, and its maps would
  // run over empty lists.
  await meet();
  away.device.network = 'none';
  // Repeated 60 times and trimmed, the texts are 539 and 839 characters long.
  const texts = ['At home. ', 'On the train. '].map((text) => text.repeat(60).trim()) as [string, string];
  const write = (page: typeof home, text?: string) =>
    onPage(page, () => {
      const { goals, studies } = page.stores;
      // Called without a text, this passes undefined for the note, and the description below gets
      // the same.
      goals.write({ goals: goals.read().goals.map((goal) => stamped(withGoalFields(goal, { note: text }))) });
      const described = studies.read().studies.map((study) => withStudyFields(study, { description: text }));
      studies.write({ studies: described });
    });
  for (const [index, page] of [home, away].entries()) {
    write(page, texts[index]);
    await rest();
  }
  await meet();
  // A change of something else leaves them whole.
  write(home);
  await meet();
  const written = onBoth([home, away], ({ goals, studies }) => [
    goals.read().goals[0]?.note,
    studies.read().studies[0]?.description,
  ]);
  // Asks that both texts are contained, not in which order. A missing field fails too, as
  // undefined is falsy.
  const both = expect.toSatisfy((found) => texts.every((text) => found?.includes(text)));
  expect(written).toEqual(Array(2).fill([both, both]));
});
