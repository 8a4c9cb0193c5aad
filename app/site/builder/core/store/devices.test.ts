import { expect, test } from 'vitest';
import { sketch } from '../../../../../tools/testing/builder';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { openTwoDevices } from '../../../../../tools/testing/two-devices';
import { normDoc } from '../normalise';
import { paragraph, withBlocks } from '../rich-text/tree';
import { openDocs } from './docs';
import { openSnapshots } from './snapshots';

test.each([
  ['this week’s sermon', 0, 'joined'],
  ['a sermon of years ago', 30, 'set aside'],
])('%s loses no words that were written offline', async (_name, others, fate) => {
  const told: string[] = [];
  const { home, away, meet, rest } = openTwoDevices(() => ({
    docs: openDocs(undefined, (_, fate) => told.push(fate)),
    snapshots: openSnapshots(),
  }));
  const notes = (...lines: string[]) => withBlocks('', lines.map(paragraph));
  const write = (page: typeof home, text: string) =>
    onPage(page, () => {
      const doc = page.stores.docs.load().find(({ id }) => id === 'a');
      const [section] = doc?.sections ?? [];
      if (section) section.notes = text;
      return doc && page.stores.docs.save(doc);
    });
  const long = 'word '.repeat(4000);
  onPage(home, () => {
    home.stores.docs.save(normDoc({ id: 'a', sections: [{ id: 's', notes: notes('One.', 'Two.') }] }));
  });
  await meet();
  for (let count = 0; count < others; count++) {
    onPage(home, () => home.stores.docs.save(normDoc({ id: `other${count}`, sections: [{ notes: long }] })));
    await meet();
  }
  away.device.network = 'none';
  write(away, notes('One.', 'Two, on the train.'));
  await rest(60_000);
  write(home, notes('One, at church.', 'Two.'));
  await meet();
  await meet();
  const texts = [home, away].map((page) =>
    onPage(page, () => sketch(page.stores.docs.load().find(({ id }) => id === 'a')?.sections[0]?.notes)),
  );
  const train = fate === 'joined' ? 'Two, on the train.' : 'Two.';
  expect(texts).toEqual(Array(2).fill(`p(One, at church.) p(${train})`));
  expect(told[0]).toBe(fate);
  const kept = onPage(away, () => away.stores.snapshots.forDoc('a')).map(({ doc }) =>
    sketch(normDoc(doc).sections[0]?.notes),
  );
  expect(kept).toContain('p(One.) p(Two, on the train.)');
});
