/*
 * Plays out what happens to one sermon on two simulated devices, home and away, that write in it
 * while they are connected, offline or closed. A test saves versions through each page's own
 * stores, lets time pass with rest, and has the devices exchange what they hold with meet. Then it
 * compares the sketched texts of both, what each page was told of a join, and which versions are
 * left among the snapshots. Whatever touches a page's stores runs inside onPage for that page, and
 * the order and pauses of the changes decide which version is the later one.
 */
import { expect, test, vi } from 'vitest';
import { sketch, written } from '../../../../../tools/testing/builder';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { openTwoDevices } from '../../../../../tools/testing/two-devices';
import { DAY } from '../../../lib/basics/dates';
import { recordIn } from '../../../lib/store/storage';
import { handleUnload } from '../../../shared/account/sync/page-events';
import { normDoc } from '../normalise';
import { openDocs } from './docs';
import { openSnapshots } from './snapshots';

/** Two devices that hold one sermon of two paragraphs, under so many later ones. */
async function openSermon(others = 0) {
  const devices = openTwoDevices(() => {
    const told: string[] = [];
    // Each call makes a list of its own, so what a page was told can be checked apart from the
    // other's. A fate is a word such as 'joined' or 'joined in part'.
    return { told, docs: openDocs(undefined, (_, fate) => told.push(fate)), snapshots: openSnapshots() };
  });
  const { home, away, meet } = devices;
  type Page = typeof home;
  // Each line becomes a paragraph: 'One.' and 'Two.' are joined to 'One.|Two.' and read back as
  // p(One.) p(Two.).
  const save = (page: Page, id: string, ...lines: string[]) =>
    onPage(page, () => {
      const doc = page.stores.docs.load().find((found) => found.id === id);
      const notes = written(lines.join('|'));
      // What the document has besides its sections is kept, and one that isn't found is begun
      // anew. The section has the same id on both devices, so their versions differ in its notes
      // and not in which sections there are.
      page.stores.docs.save(normDoc({ ...doc, id, sections: [{ id: 's', notes }] }));
    });
  const notesOf = (doc: unknown) => sketch(normDoc(recordIn(doc)).sections[0]?.notes);
  save(home, 'a', 'One.', 'Two.');
  // Both devices must hold the same version before a test begins, or there is nothing to tell
  // their changes from.
  await meet();
  for (let count = 0; count < others; count++) {
    // Each of these has 20,000 characters, so 30 of them put 600,000 characters of later writing
    // on top of the sermon.
    save(home, `other${count}`, 'word '.repeat(4000));
    await meet();
  }
  return {
    ...devices,
    write: (page: Page, ...lines: string[]) => save(page, 'a', ...lines),
    // The order of the pages is the order of the texts: home is 0 and away is 1.
    texts: (pages = [home, away]) =>
      pages.map((page) => onPage(page, () => notesOf(page.stores.docs.load().find(({ id }) => id === 'a')))),
    snapshots: (page: Page) =>
      onPage(page, () => page.stores.snapshots.forDoc('a').map(({ doc }) => notesOf(doc))),
  };
}

test.each([
  ['this week’s sermon', 'before', 0],
  ['this week’s sermon', 'after', 0],
  ['a sermon of years ago', 'before', 30],
] as const)('%s, written in offline %s it was at home, loses no words', async (_, order, others) => {
  const { home, away, meet, rest, write, texts, snapshots } = await openSermon(others);
  away.device.network = 'none';
  const changes = [
    () => write(away, 'One.', 'Two, on the train.'),
    () => write(home, 'One, at church.', 'Two.'),
  ];
  // 'before' has the device that is offline write first, 'after' has it write last. The joined
  // text must be the same both ways.
  if (order === 'after') changes.reverse();
  for (const change of changes) {
    change();
    // A minute between the changes leaves no doubt which is the later one.
    await rest(60_000);
  }
  // No line here turns away's network on again, so the texts can agree only if meet connects it.
  await meet();
  await meet();
  expect(texts()).toEqual(Array(2).fill('p(One, at church.) p(Two, on the train.)'));
  expect(away.stores.told).toEqual(['joined']);
  // The snapshot to look for is the version that was written first, with one change in it: away's
  // own in the order 'before', home's in 'after'.
  const earlier = order === 'before' ? 'p(One.) p(Two, on the train.)' : 'p(One, at church.) p(Two.)';
  expect(snapshots(away)).toContain(earlier);
});

test.each([
  ['this week’s sermon', 0, 'open'],
  ['this week’s sermon', 0, 'closed'],
  ['a sermon of years ago', 30, 'open'],
  ['a sermon of years ago', 30, 'closed'],
] as const)(
  '%s, under %i later ones, has no other version where only one device has changed it, and the other’s page was %s',
  async (_, others, state) => {
    const { home, away, meet, rest, write, texts, snapshots, openWindow, closeWindow } =
      await openSermon(others);
    if (state === 'closed') closeWindow(away);
    write(home, 'One.', 'Two, at church.');
    await rest();
    // A window that is opened again is another page with stores of its own, so from here on the
    // checks must ask this one and not away.
    const page = state === 'closed' ? openWindow(away) : away;
    await rest();
    await meet();
    expect(texts([page])).toEqual(['p(One.) p(Two, at church.)']);
    // Only home has changed anything, so there is nothing to join: a message or a snapshot here
    // would mean that the old version was taken for a change.
    expect([page.stores.told, snapshots(page)]).toEqual([[], []]);
  },
);

/**
 * In 'cut in two', home parts 'One. Two.' into two paragraphs while away adds 'On the train.' at
 * the end of the undivided one. The addition has to follow 'Two.' into the new paragraph.
 */
const stories: [story: string, was: string, home: string, away: string, both: string][] = [
  [
    'a list that gets longer',
    '- One. - Two.',
    '- One, at church. - Two.',
    '- One. - Two. - On the train.',
    'ul(li(p(One, at church.))li(p(Two.))li(p(On the train.)))',
  ],
  [
    'a paragraph that is gone on from in a new one',
    'One.',
    'One. At church.|Two.',
    'So One.',
    'p(So One. At church.) p(Two.)',
  ],
  [
    'a paragraph that is cut in two',
    'One. Two.|Three.',
    'One.|Two.|Three.',
    'One. Two. On the train.|Three.',
    'p(One.) p(Two. On the train.) p(Three.)',
  ],
];

test.each(stories)('%s keeps what another device writes in it', async (_, was, atHome, onTrain, both) => {
  const { home, away, meet, rest, write, texts } = await openSermon();
  // Two networks, three pauses and two orders make 12 rounds for each story, all on the same pair
  // of devices.
  for (const network of ['good', 'none'] as const) {
    for (const pause of [0, 300, 60_000]) {
      for (const isHomeFirst of [true, false]) {
        // Every round begins by putting the first text back and sharing it, since the last round
        // has left both devices with the joined one.
        write(home, was);
        await meet();
        away.device.network = network;
        // The list is made anew in each round because reverse changes it in place.
        const changes = [() => write(home, atHome), () => write(away, onTrain)];
        for (const change of isHomeFirst ? changes : changes.reverse()) {
          change();
          await rest(pause);
        }
        await meet();
        await meet();
        expect(texts(), `${network} network, ${pause} ms`).toEqual([both, both]);
      }
    }
  }
});

test.each([
  ['before', ['One at church.', 'Two.', 'Three.']],
  ['after', ['One at church.', 'Two.']],
] as const)(
  'a sermon in which all write, written in offline %s them, has the words of both in one sentence',
  async (order, lines) => {
    const { home, away, meet, rest, write, texts } = await openSermon();
    away.device.network = 'none';
    const changes = [
      () => write(away, 'So One.', 'Two.'),
      () => {
        write(home, ...lines);
        onPage(home, () => {
          // No other documents were asked for, so the first one is the sermon.
          const [doc] = home.stores.docs.load();
          // The second save marks the version as having come from a session's text, with no
          // session going on in it. The joining code goes by this mark when it decides what each
          // device already had.
          if (doc) home.stores.docs.save(Object.assign(doc, { liveText: 'row' }));
        });
      },
    ];
    if (order === 'after') changes.reverse();
    for (const change of changes) {
      change();
      await rest(60_000);
    }
    await meet();
    await meet();
    const [one, other] = texts();
    expect(one).toBe(other);
    // Only the words are compared, sorted, so their order within the sentence is left open while a
    // lost or doubled one still fails. Each paragraph adds the 'p' of its sketch: three lines give
    // three of them, besides the six words One, at, church, Two, Three and So.
    expect(one?.match(/\w+/g)?.sort()).toEqual(
      `p ${'p '.repeat(lines.length - 1)}${lines.join(' ')} So`.match(/\w+/g)?.sort(),
    );
  },
);

test('of a sermon that two devices write at once, no snapshot says what another does', async () => {
  const { home, away, meet, rest, write, texts, snapshots } = await openSermon();
  // Takes what stands in each p(...) of the page's present text, so that the next word is added to
  // what has arrived by then and not to an older copy.
  const linesOn = (index: number) => texts()[index]?.match(/(?<=p\()[^)]*/g) as [string, string];
  for (const word of ['Ruth', 'gleaned', 'in', 'the', 'field', 'of', 'Boaz']) {
    const [first, second] = linesOn(1);
    write(away, first, `${second} ${word}`);
    await rest(300);
    const [one, other] = linesOn(0);
    write(home, `${one} ${word}`, other);
    await rest(300);
  }
  await meet();
  await meet();
  expect(texts()).toEqual(
    Array(2).fill('p(One. Ruth gleaned in the field of Boaz) p(Two. Ruth gleaned in the field of Boaz)'),
  );
  const all = snapshots(home);
  // A set drops repeats, so this fails as soon as two snapshots have the same text.
  expect(all).toEqual([...new Set(all)]);
});

test('what left with a closing window is no other device’s version when the writer comes back', async () => {
  const { home, meet, rest, write, texts } = await openSermon();
  write(home, 'One.', 'Two, and');
  onPage(home, () => handleUnload(home.sync));
  await rest();
  // The network goes only after the rest, so that what the closing window sends can still leave.
  // The writer then goes on offline from that version, and must not be told that it was joined
  // with another.
  home.device.network = 'none';
  write(home, 'One.', 'Two, or three.');
  await rest(60_000);
  await meet();
  expect(texts()).toEqual(Array(2).fill('p(One.) p(Two, or three.)'));
  expect(home.stores.told).toEqual([]);
});

test('a sermon that was deleted while the other device wrote in it comes back with its snapshots, which else go in time', async () => {
  const { home, away, meet, rest, write, texts, snapshots } = await openSermon();
  const remove = (id: string) => onPage(home, () => home.stores.docs.remove(id));
  onPage(home, () => {
    // Both sermons get a snapshot, but away writes only in 'a'. So 'a' comes back after the
    // deletion and 'b' stays deleted.
    for (const id of ['a', 'b']) home.stores.snapshots.push(id, normDoc({ id }), 'For Easter');
    home.stores.docs.save(normDoc({ id: 'b' }));
  });
  await meet();
  away.device.network = 'none';
  write(away, 'One.', 'Two, on the train.');
  for (const id of ['a', 'b']) remove(id);
  await meet();
  await meet();
  expect(texts()).toEqual(Array(2).fill('p(One.) p(Two, on the train.)'));
  for (const page of [home, away]) expect(snapshots(page)).toHaveLength(1);
  vi.setSystemTime(Date.now() + 90 * DAY);
  // No document 'c' was saved here, so this removal takes no sermon away. After 90 days the
  // snapshot of 'b' is gone with its document, while that of 'a' is still there.
  remove('c');
  await rest();
  const counts = onPage(home, () => ['a', 'b'].map((id) => home.stores.snapshots.forDoc(id).length));
  expect(counts).toEqual([1, 0]);
});

test('recovery brings last week’s sermon back, and today’s stays among its snapshots', async () => {
  const { home, away, rest, savePoint, restore } = openTwoDevices(() => ({
    docs: openDocs(),
    snapshots: openSnapshots(),
  }));
  away.device.network = 'none';
  const write = async (title: string, gift: string) => {
    onPage(home, () => home.stores.docs.save(normDoc({ id: 'a', title, gift })));
    await rest();
  };
  await write('Last week', 'From Ann');
  // Taken after the first version has been saved and before the second, so it holds last week's
  // title and the shorter gift.
  const lastWeek = savePoint();
  await write('Today', 'From Ann and Cara');
  await restore(home, lastWeek);
  const { docs, snapshots } = home.stores;
  const titles = onPage(home, () => [
    ...docs.load(),
    ...snapshots.forDoc('a').map(({ doc }) => normDoc(doc)),
  ]);
  expect(titles.map(({ title }) => title)).toEqual(['Last week', 'Today']);
  // The title goes back to the save point, but the gift does not: it stays as it was just before
  // the recovery.
  expect(titles[0]?.gift, 'what friends have said since').toBe('From Ann and Cara');
});

test('whoever’s word gives way finds it among the snapshots, and no device says of its version what is true elsewhere', async () => {
  const { home, away, meet, rest, write, texts, snapshots } = await openSermon();
  away.device.network = 'none';
  write(home, 'One.', 'Both.');
  await rest();
  // Both devices have replaced the same word, so only one can stand. Away wrote later, and its
  // 'Second.' wins over 'Both.'.
  write(away, 'One.', 'Second.');
  await meet();
  await meet();
  expect(texts()).toEqual(Array(2).fill('p(One.) p(Second.)'));
  expect([home.stores.told, away.stores.told]).toEqual([[], ['joined in part']]);
  // Only the part of the name before the dot is compared.
  const names = [home, away].map((page) =>
    onPage(page, () => page.stores.snapshots.forDoc('a').map(({ name }) => name.split(' · ')[0])),
  );
  expect(names).toEqual(Array(2).fill(['Changed on two devices']));
  expect(snapshots(home)).toEqual(['p(One.) p(Both.)']);
});

test('a snapshot reaches the other device, also where older ones have just made way for newer ones from there', async () => {
  const { home, away, meet, rest } = openTwoDevices(() => openSnapshots());
  // Each snapshot has 60,000 characters, so the 30 that are taken below come to 1.8 million.
  const doc = normDoc({ sections: [{ notes: 'word '.repeat(12_000) }] });
  const take = async (page: typeof home, name = '') => {
    onPage(page, () => page.stores.push('a', doc, name));
    await rest();
  };
  away.device.network = 'none';
  for (let count = 0; count < 9; count++) await take(away);
  for (let count = 0; count < 20; count++) await take(home);
  // The one with a name is the latest of all, and comes from the device whose nine others are the
  // oldest.
  await take(away, 'On the train');
  await meet();
  await meet();
  // Snapshots without a name drop out here, so the check doesn't depend on how many of them are
  // kept.
  const names = [home, away].map((page) =>
    onPage(page, () => page.stores.forDoc('a').flatMap(({ name }) => name || [])),
  );
  expect(names).toEqual(Array(2).fill(['On the train']));
});

test('a sermon as it was opened on two devices is one snapshot, and none where the latest says the same', async () => {
  const { home, away, meet, rest } = openTwoDevices(() => openSnapshots());
  const doc = normDoc({ id: 'a', updated: 1, sections: [{ notes: written('One.') }] });
  away.device.network = 'none';
  for (const page of [home, away]) {
    onPage(page, () => page.stores.keepOpened(doc));
    await rest();
  }
  await meet();
  // Only the time of the change differs from what was kept before, and that alone must not make a
  // second snapshot.
  onPage(home, () => home.stores.keepOpened({ ...doc, updated: 2 }));
  await meet();
  const counts = [home, away].map((page) => onPage(page, () => page.stores.forDoc('a').length));
  expect(counts).toEqual([1, 1]);
});
