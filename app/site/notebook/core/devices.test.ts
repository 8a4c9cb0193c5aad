/*
 * The tests let two simulated devices change the same notebook apart and then check that both hold
 * the same after they have met. Changes go through `touch`, `add` and `save` inside `onPage`,
 * which names the device that acts; `rest` lets time pass between them, so that one is the later,
 * and `meet` brings the devices together, also after a test has cut the network. With `savePoint`
 * and `restore` a test recovers an earlier state on one device and looks at what the other makes
 * of it. The first tests are about text, titles, tags and locking, the later ones about folders.
 */
import { expect, test, vi } from 'vitest';
import { onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { openTwoDevices } from '../../../../tools/testing/two-devices';
import { MINUTE } from '../../lib/basics/dates';
import { handleOnline } from '../../shared/account/sync/page-events';
import { sealed } from './envelope';
import { asChange, createFolder, moveNote, removeFolder, renameFolder } from './folders';
import { versionsOf, withFormerTitle } from './history';
import { withChanged } from './notes';
import { type Notebook, type NoteChange, openNotebook } from './store';
import { aNote } from './test-notes';

type NotebookPage = Page<Notebook & { told: string[] }>;

/** A notebook with the notes of which its page tells that something of them is in the History now. */
function openTelling(): Notebook & { told: string[] } {
  const told: string[] = [];
  return { ...openNotebook(undefined, ({ id }) => told.push(id)), told };
}

/** Two devices that have a note in common. */
async function openDevices() {
  // The note is written at home alone and reaches the other device by `meet`. So both start from
  // the same "Ruth 2", and whatever differs later was changed by one of them.
  const devices = openTwoDevices(openTelling);
  await devices.rest();
  onPage(devices.home, () => devices.home.stores.add(aNote('a', { body: 'Ruth 2' })));
  await devices.meet();
  return devices;
}

/**
 * Types key by key, as a user would, with 200 ms of faked time after each. Every key is added to
 * the text as it is by then, so text that has come in from the other device isn't overwritten. The
 * clock moves on for both devices: 45 keys take nine seconds.
 */
function type(page: NotebookPage, text: string): void {
  for (const key of text) {
    onPage(page, () => page.stores.touch('a', ({ body }) => ({ body: body + key })));
    vi.advanceTimersByTime(200);
  }
}

const noteOn = (page: NotebookPage) => onPage(page, () => page.stores.find('a'));

test('what was written on the train survives a pin, and a few words at home that are later', async () => {
  const { home, away: train, meet, rest } = await openDevices();
  train.device.network = 'none';
  type(train, ': she gleaned in the field, and came to Boaz.');
  // The typing has moved the clock on, so the pin is the later change to the note. If the later
  // note won as a whole, the words from the train would be lost.
  onPage(home, () => home.stores.touch('a', { pinned: true }));
  await meet();
  for (const page of [home, train]) {
    expect(noteOn(page)).toMatchObject({
      body: 'Ruth 2: she gleaned in the field, and came to Boaz.',
      pinned: true,
    });
  }

  // As often as they like: each has its own place in the text, and the same one at its end.
  for (let day = 1; day <= 7; day++) {
    train.device.network = 'none';
    onPage(train, () => train.stores.touch('a', ({ body }) => ({ body: `Day ${day}.\n${body}` })));
    type(train, ` An hour ${day}.`);
    // This second makes the words at home later than those from the train, while both are added to
    // the end of the same text.
    await rest(1000);
    type(home, ` Amen ${day}.`);
    await meet();
  }
  const { body: both = '', history } = noteOn(home) ?? {};
  expect(both).toBe(noteOn(train)?.body);
  // Words that a text holds exactly once split it into two pieces. One piece would mean that they
  // got lost, three that joining the texts had written them twice.
  for (let day = 1; day <= 7; day++)
    for (const words of [`Day ${day}.`, `An hour ${day}.`, `Amen ${day}.`])
      expect(both.split(words)).toHaveLength(2);
  // A version with `by` is one that gave way to another device’s text. Here all the words found
  // their place in the note, so there is no such version, and neither page tells of one.
  expect(history?.filter(({ by }) => by)).toEqual([]);
  expect([home, train].flatMap(({ stores }) => stores.told)).toEqual([]);
});

test('of two texts for the same words, the one that gives way is in the History of both devices for good', async () => {
  const { home, away: train, meet, rest } = await openDevices();
  const write = (page: NotebookPage, ...lines: string[]) =>
    onPage(page, () => page.stores.touch('a', { body: lines.join('\n') }));
  write(home, 'Harvest', 'Ruth 2', 'Boaz');
  await meet();
  const days = [1, 2, 3, 4, 5, 6, 7];
  for (const day of days) {
    // Each side leaves one line as it was: the train keeps the last, home the first. Only the
    // middle line is changed by both. On day 1, "Harvest 1, Written on the train 1, Boaz" and
    // "Harvest, Said at home 1, Boaz 1" become "Harvest 1, Said at home 1, Boaz 1".
    const [first = '', , last = ''] = noteOn(train)?.body.split('\n') ?? [];
    train.device.network = 'none';
    write(train, `Harvest ${day}`, `Written on the train ${day}`, last);
    // Home writes a second later, which is why its middle line stays and the train’s gives way
    // each time.
    await rest(1000);
    write(home, first, `Said at home ${day}`, `Boaz ${day}`);
    await meet();
  }
  for (const page of [home, train]) {
    const { body, history = [] } = noteOn(page) ?? {};
    expect(body).toBe('Harvest 7\nSaid at home 7\nBoaz 7');
    // The middle line tells the versions apart. All seven have to be there, in the order of the
    // days, so that a later conflict pushes out no earlier one.
    const gaveWay = history.filter(({ by }) => by).map((version) => version.body.split('\n')[1]);
    expect(gaveWay).toEqual(days.map((day) => `Written on the train ${day}`));
    expect(page.stores.told, 'told each time').toEqual(days.map(() => 'a'));
  }
});

test('where an earlier text was brought back elsewhere, nobody is told that both places had changed it', async () => {
  const { home, away, meet, savePoint, restore } = openTwoDevices(() => {
    const told: string[] = [];
    return { ...openNotebook(undefined, (_, fate) => told.push(fate)), told };
  });
  const write = (page: typeof home, body: string) => onPage(page, () => page.stores.touch('a', { body }));
  onPage(home, () => home.stores.add(aNote('a', { body: 'A tenth of the herd' })));
  await meet();
  const before = savePoint();
  write(home, 'Rubbish');
  await meet();
  await restore(home, before);
  await meet();
  expect(onPage(away, () => away.stores.find('a')?.body)).toBe('A tenth of the herd');
  // The text that the recovery replaced is told of as "set aside". The list is compared whole, so
  // a report of "joined in part" beside it would fail the test.
  expect(away.stores.told).toEqual(['set aside']);

  away.device.network = 'none';
  write(away, 'A tenth of the corn');
  // For contrast, a real conflict: both devices change the same line, home a minute later. Only
  // this adds "joined in part" on the device whose words gave way.
  vi.advanceTimersByTime(MINUTE);
  write(home, 'A tenth of the wine');
  await meet();
  expect(away.stores.told).toEqual(['set aside', 'joined in part']);
});

test('a paragraph that was written and deleted on the train is in the History of both devices', async () => {
  const { home, away: train, meet } = await openDevices();
  train.device.network = 'none';
  // This paragraph comes and goes while the train has no connection, so home never has it as the
  // text of the note. It can get there only with the history that the train brings along.
  const paragraph =
    'A paragraph about the gleaners, and what the law of the harvest had in store for strangers.';
  onPage(train, () => train.stores.touch('a', { body: `Ruth 2\n${paragraph}` }));
  vi.advanceTimersByTime(10 * MINUTE);
  onPage(train, () => train.stores.touch('a', { body: 'Ruth 2\nBoaz.' }));
  vi.advanceTimersByTime(MINUTE);
  onPage(home, () => home.stores.touch('a', { body: 'Harvest.\nRuth 2' }));
  await meet();
  for (const page of [home, train]) {
    // Each device has added a line at another end of "Ruth 2", so both lines stay, although home’s
    // text is the later one and lacks "Boaz."
    expect(noteOn(page)?.body).toBe('Harvest.\nRuth 2\nBoaz.');
    expect(noteOn(page)?.history?.some(({ body }) => body.includes(paragraph))).toBe(true);
  }
});

test('a title, tags and cards from the train survive a later pin, and what home took off stays off', async () => {
  const { home, away: train, meet, rest, savePoint, restore } = await openDevices();
  const touch = (page: NotebookPage, change: NoteChange) =>
    onPage(page, () => page.stores.touch('a', change));
  const card = (ref: string) => ({ ref, text: '', sourceTool: '', addedAt: Date.now() });
  // The tags are sorted because their order may differ between the devices, and of the cards only
  // the references are compared.
  const found = () =>
    [home, train].map((page) => {
      const { title, tags, refs = [], pinned } = noteOn(page) ?? {};
      return { title, tags: tags?.toSorted(), refs: refs.map(({ ref }) => ref), pinned };
    });
  touch(home, { tags: ['harvest'], refs: [card('Ruth 2:2')] });
  await meet();
  const before = savePoint();

  train.device.network = 'none';
  // Lists are joined entry by entry, measured by what both had before. From the tag "harvest", the
  // train adds "grace" and home puts "boaz" in its place, which makes "boaz" and "grace". Of the
  // cards, home takes off Ruth 2:2 and the train adds Ruth 2:12, so only the latter is left.
  touch(train, ({ refs }) => ({
    title: 'Gleaning',
    tags: ['harvest', 'grace'],
    refs: [...refs, card('Ruth 2:12')],
  }));
  await rest(1000);
  touch(home, { pinned: true, tags: ['boaz'], refs: [] });
  await meet();
  const both = { title: 'Gleaning', tags: ['boaz', 'grace'], refs: ['Ruth 2:12'], pinned: true };
  expect(found()).toEqual([both, both]);

  // A tag that was taken off isn’t barred for good: put on again after the devices have met, it
  // comes back at home too.
  touch(train, { tags: ['boaz', 'grace', 'harvest'] });
  await meet();
  expect(noteOn(home)?.tags).toContain('harvest');
  await restore(home, before);
  await meet();
  // The earlier title and the card that was taken off have to return. `arrayContaining` leaves
  // open whether the card added since then stays beside it.
  for (const note of found())
    expect(note).toMatchObject({ title: 'a', refs: expect.arrayContaining(['Ruth 2:2']) });
});

test('of two titles that devices give a note apart, the one that gives way is in the History of both', async () => {
  const { home, away: train, meet, rest } = await openDevices();
  // Gives for each device the present title, followed by the former ones in its versions. A
  // version without a title falls back to an empty list, which `flatMap` drops.
  const former = () =>
    [home, train].map((page) => {
      const note = noteOn(page);
      return [note?.title, ...(note ? versionsOf(note) : []).flatMap(({ title = [] }) => title)];
    });
  train.device.network = 'none';
  onPage(train, () => train.stores.touch('a', { title: 'Gleaning' }));
  await rest(1000);
  onPage(home, () => home.stores.touch('a', { title: 'Boaz' }));
  await meet();
  expect(former()).toEqual(Array(2).fill(['Boaz', 'Gleaning']));
  onPage(home, () => home.stores.touch('a', { title: 'Boaz and Ruth' }));
  await meet();
  // Home changed its own title here, so "Boaz" isn’t kept as a former one. Only the title that the
  // other device had given stays in the list.
  expect(former(), 'nobody else’s').toEqual(Array(2).fill(['Boaz and Ruth', 'Gleaning']));
  onPage(home, () => home.stores.touch('a', (note) => withFormerTitle(note, 'Gleaning')));
  await meet();
  // Bringing back a former title exchanges the two: "Gleaning" is the title again, and "Boaz and
  // Ruth" takes its place among the versions.
  expect(former(), 'restored').toEqual(Array(2).fill(['Gleaning', 'Boaz and Ruth']));
});

test('a locked note stays locked on all devices, and its text comes back from no copy', async () => {
  const { home, away: train, meet, savePoint, restore } = await openDevices();
  // This state is from before the locking and holds the plain text. Restoring it later must
  // neither unlock the note nor bring that text back on either device.
  const before = savePoint();
  train.device.network = 'none';
  onPage(home, () => home.stores.touch('a', sealed('__ENC__:{"c":"x"}')));
  onPage(train, () => train.stores.touch('a', { pinned: true }));
  await meet();
  await restore(home, before);
  await meet();
  for (const page of [home, train]) {
    expect(noteOn(page)).toMatchObject({ encrypted: true, body: '__ENC__:{"c":"x"}' });
    // Looks through every value in the device’s storage and through the notebook’s copy in the
    // vault, since a plain text left in a history or a backup would not show in the note itself.
    expect(
      JSON.stringify([...page.device.storage.values(), await page.device.vault.read('notebook')]),
    ).not.toContain('Ruth 2');
  }
});

test('a text that another device’s gave way to is locked whole by its writer, who has yet to hear of that', async () => {
  const { home, away: train, meet, rest } = await openDevices();
  const write = (page: NotebookPage, body: string) => onPage(page, () => page.stores.touch('a', { body }));
  train.device.network = 'none';
  write(train, 'Ruth 3');
  await rest();
  write(home, 'Ruth 4');
  await rest();
  home.device.network = 'none';
  train.device.network = 'good';
  // Only the train goes online, where `meet` would join both. It learns that its "Ruth 3" gave way
  // to "Ruth 4", while home, still cut off, knows nothing of "Ruth 3" when it locks the note.
  onPage(train, () => handleOnline(train.sync));
  await rest();
  expect(noteOn(train)?.body).toBe('Ruth 4');
  onPage(home, () => home.stores.touch('a', sealed('__ENC__:{}')));
  await meet();
  for (const page of [home, train]) {
    const texts = onPage(page, () => page.stores.load().notes.map(({ body }) => body));
    // "Ruth 4" is now inside the lock and may stand open nowhere. "Ruth 3" wasn’t part of what
    // home locked, so it goes on as a note of its own instead of being lost.
    expect(texts.sort()).toEqual(['Ruth 3', '__ENC__:{}']);
  }
});

test('what somebody goes on writing while another device locks the note is one note beside that', async () => {
  const { home, away: train, meet, rest } = await openDevices();
  type(train, ' gleans');
  await rest();
  // The words are in the account, and home has yet to hear of them.
  onPage(home, () => home.stores.touch('a', sealed('__ENC__:{}')));
  type(train, ' in the field');
  await meet();
  const own = (page: NotebookPage) =>
    onPage(page, () => page.stores.load().notes.filter(({ encrypted }) => !encrypted));
  // The words went on in an unlocked note beside the locked one, so its id is looked up here.
  // Writing on in it has to change that same note and not make a further one.
  onPage(train, () =>
    train.stores.touch(own(train)[0]?.id ?? '', { body: 'Ruth 2 gleans in the field of Boaz' }),
  );
  await meet();
  for (const page of [home, train])
    expect(own(page).map(({ body }) => body)).toEqual(['Ruth 2 gleans in the field of Boaz']);
});

test('where two devices lock another text each, both are there, and each opens by its own passphrase', async () => {
  const { home, away: train, meet } = await openDevices();
  const lock = (page: typeof home, text: string) =>
    onPage(page, () => page.stores.touch('a', sealed(`__ENC__:{"c":"${text}"}`)));
  lock(home, 'first');
  await meet();
  train.device.network = 'none';
  lock(train, 'on the train');
  lock(home, 'at home');
  await meet();
  await meet();
  for (const page of [home, train]) {
    const notes = onPage(page, () => page.stores.load().notes);
    // Two envelopes can’t be joined line by line as plain texts can. Both are kept whole, the
    // second as a note whose title says that it is the other text.
    expect(notes.map(({ body }) => body).sort()).toEqual([
      '__ENC__:{"c":"at home"}',
      '__ENC__:{"c":"on the train"}',
    ]);
    expect(notes.every(({ encrypted }) => encrypted)).toBe(true);
    expect(notes.map(({ title }) => title).sort()).toEqual(['a', 'a (the other text)']);
  }
});

test('recovery files a note where it was, and leaves it the day on which it was written', async () => {
  const { home, away, meet, savePoint, restore } = await openDevices();
  const file = (folder: string) =>
    onPage(home, () => home.stores.save((db) => withChanged(db, ['a'], (note) => ({ ...note, folder }))));
  type(home, ': she gleaned');
  file('Judges');
  await meet();
  const before = savePoint();
  // Read after the last typing and filing, and compared after each recovery: the note has to come
  // back with its folder, but not with the time of the recovery as its date.
  const written = noteOn(home)?.updatedAt;
  const changes = [
    () => file('Sermons'),
    () => onPage(home, () => home.stores.save(asChange((db) => removeFolder(db, 'Judges')))),
  ];
  // The second change starts from what the first recovery left, and both go back to the same saved
  // state. So the folder returns whether the note was moved out of it or the folder itself was
  // removed.
  for (const change of changes) {
    change();
    await meet();
    await restore(home, before);
    await meet();
    for (const page of [home, away])
      expect(noteOn(page)).toMatchObject({ folder: 'Judges', updatedAt: written });
  }
});

test('a folder whose notes recovery files elsewhere goes, on both devices, and comes back with them', async () => {
  const { home, away, meet, savePoint, restore } = await openDevices();
  const change = (operation: Parameters<typeof asChange>[0]) =>
    onPage(home, () => home.stores.save(asChange(operation)));
  const points: Record<string, unknown>[] = [];
  // A state is saved after each step. "Unused" is made first and is thus in every one of them: it
  // has to outlast all recoveries though it is empty, whereas a folder that recovery empties has
  // to go.
  const steps = [
    () => change((db) => createFolder(db, 'Unused')),
    () => change((db) => createFolder(db, 'Judges')),
    () => change((db) => moveNote(db, 'a', 'Judges')),
    () => change((db) => renameFolder(db, 'Judges', 'Ruth')),
    () => change((db) => removeFolder(db, 'Ruth')),
  ];
  for (const step of steps) {
    step();
    await meet();
    points.push(savePoint());
  }
  const found = () =>
    [home, away].map((page) =>
      onPage(page, () => [page.stores.load().folders, page.stores.find('a')?.folder]),
    );
  // The first two states are skipped, because the note isn’t filed in them yet. The other three
  // are then visited forwards and backwards, so each name has to vanish and return.
  const [, , judges = {}, ruth = {}, none = {}] = points;
  for (const [point, folder] of [
    [judges, 'Judges'],
    [ruth, 'Ruth'],
    [none, ''],
    [ruth, 'Ruth'],
    [judges, 'Judges'],
  ] as const) {
    await restore(home, point);
    await meet();
    const all = [folder, 'Unused'].filter(Boolean).sort();
    expect(found()).toEqual(Array(2).fill([all, folder]));
  }
});

test('a note that is begun in a folder stays there, though another device deletes that, for the second time', async () => {
  const { home, away: train, meet } = await openDevices();
  const change = (operation: Parameters<typeof asChange>[0]) =>
    onPage(home, () => home.stores.save(asChange(operation)));
  const makeFolder = () => change((db) => createFolder(db, 'Sermons'));
  const deleteFolder = () => change((db) => removeFolder(db, 'Sermons'));
  // Making, deleting and making the folder again leaves an older deletion behind on both devices.
  // The one that follows is the second, and neither may take the folder away from the note that
  // the train begins in it.
  for (const step of [makeFolder, deleteFolder, makeFolder]) {
    step();
    await meet();
  }
  train.device.network = 'none';
  onPage(train, () => train.stores.add(aNote('b', { folder: 'Sermons' })));
  deleteFolder();
  await meet();
  for (const page of [home, train]) {
    expect(onPage(page, () => page.stores.find('b')?.folder)).toBe('Sermons');
    expect(onPage(page, () => page.stores.load().folders)).toEqual(['Sermons']);
  }
});

test('of a folder that is deleted while another device files a note there, only that note is in it again', async () => {
  // The same steps run in both orders, a second apart, since the result may not depend on whether
  // the deletion or the filing is the later.
  for (const isDeletedLast of [true, false]) {
    const { home, away: train, meet, rest } = await openDevices();
    const change = (operation: Parameters<typeof asChange>[0]) =>
      onPage(home, () => home.stores.save(asChange(operation)));
    onPage(home, () => home.stores.add(aNote('c')));
    change((db) => createFolder(db, 'Sermons'));
    change((db) => moveNote(db, 'a', 'Sermons'));
    await meet();
    for (const page of [home, train]) page.device.network = 'none';
    const steps = [
      () => onPage(train, () => train.stores.add(aNote('b', { folder: 'Sermons' }))),
      () => onPage(train, () => train.stores.save(asChange((db) => moveNote(db, 'c', 'Sermons')))),
      () => change((db) => removeFolder(db, 'Sermons')),
    ];
    for (const step of isDeletedLast ? steps : steps.reverse()) {
      step();
      await rest(1000);
    }
    await meet();
    // The train writes on in the note that was in the folder when it was deleted. This later
    // change may not carry the note back into the folder.
    type(train, '!');
    await meet();
    for (const page of [home, train]) {
      const filed = ['a', 'b', 'c'].map((id) => onPage(page, () => page.stores.find(id)?.folder));
      // "a" lay in the folder when home deleted it and is unfiled. "b" was begun there and "c"
      // moved there on the train, so the folder is back for these two alone.
      expect(filed).toEqual(['', 'Sermons', 'Sermons']);
    }
    // Renaming the folder that came back mustn’t draw in "a", which once lay under the old name.
    change((db) => renameFolder(db, 'Sermons', 'Sunday'));
    await meet();
    for (const page of [home, train]) expect(noteOn(page)?.folder).toBe('');
  }
});

test('what is filed into a folder that another device renames meanwhile is in the renamed one', async () => {
  const { home, away: train, meet, rest } = await openDevices();
  const change = (page: NotebookPage, operation: Parameters<typeof asChange>[0]) =>
    onPage(page, () => page.stores.save(asChange(operation)));
  change(home, (db) => createFolder(db, 'Sermons'));
  await meet();
  for (const isLast of [true, false]) {
    // The second round goes on with the folder as the first has left it: "Sermons" becomes
    // "Preached", and then "Preached" becomes "Sunday". In the first round the filing follows the
    // renaming, in the second it comes before.
    const [old = '', next = ''] = isLast ? ['Sermons', 'Preached'] : ['Preached', 'Sunday'];
    change(home, (db) => moveNote(db, 'a', ''));
    await meet();
    train.device.network = 'none';
    const steps = [
      () => change(home, (db) => renameFolder(db, old, next)),
      () => change(train, (db) => moveNote(db, 'a', old)),
    ];
    for (const step of isLast ? steps : steps.reverse()) {
      step();
      await rest(1000);
    }
    await meet();
    for (const page of [home, train]) {
      expect(noteOn(page)?.folder).toBe(next);
      expect(onPage(page, () => page.stores.load().folders)).toEqual([next]);
    }
    // The renaming moves notes on from the old name, but it may not hold a note fast: once taken
    // out, this one stays out.
    change(train, (db) => moveNote(db, 'a', ''));
    expect(noteOn(train)?.folder, 'taken out again').toBe('');
  }
});

test('what lay in a deleted folder comes into no other of its name, nor into what an earlier one is called now', async () => {
  const { home, away, meet } = await openDevices();
  const change = (operation: Parameters<typeof asChange>[0]) =>
    onPage(home, () => home.stores.save(asChange(operation)));
  const expectUnfiled = () => {
    for (const page of [home, away]) expect(noteOn(page)?.folder).toBe('');
  };
  // An earlier "Sermons" is now called "Preached". When a new "Sermons" is deleted, its note
  // mustn’t follow that old renaming into "Preached". "Lent" is the plain case, without an earlier
  // folder of its name.
  change((db) => createFolder(db, 'Sermons'));
  change((db) => renameFolder(db, 'Sermons', 'Preached'));
  for (const name of ['Sermons', 'Lent']) {
    change((db) => createFolder(db, name));
    change((db) => moveNote(db, 'a', name));
    await meet();
    away.device.network = 'none';
    change((db) => removeFolder(db, name));
    expect(noteOn(home)?.folder).toBe('');
    // The folder is made anew under the same name before the other device has heard of the
    // deletion. The note has to stay unfiled on both, though a folder of that name exists again.
    change((db) => createFolder(db, name));
    await meet();
    expectUnfiled();
  }
});

/** Two devices without a connection, after they have met with the note in the folder "Sermons". */
async function openApartWithFolder() {
  const devices = await openDevices();
  const { home, away, meet } = devices;
  const change = (page: NotebookPage, operation: Parameters<typeof asChange>[0]) =>
    onPage(page, () => page.stores.save(asChange(operation)));
  change(home, (db) => createFolder(db, 'Sermons'));
  change(home, (db) => moveNote(db, 'a', 'Sermons'));
  await meet();
  for (const page of [home, away]) page.device.network = 'none';
  return { ...devices, change };
}

test('a folder that is renamed on one device and deleted on another keeps all that it held, whichever comes first', async () => {
  for (const isDeletedLast of [true, false]) {
    const { home, away, meet, rest, change } = await openApartWithFolder();
    const steps = [
      () => change(home, (db) => renameFolder(db, 'Sermons', 'Preached')),
      () => change(away, (db) => removeFolder(db, 'Sermons')),
    ];
    for (const step of isDeletedLast ? steps : steps.reverse()) {
      step();
      await rest(1000);
    }
    await meet();
    for (const page of [home, away]) {
      // The renaming prevails in both orders, so the note is never left without a folder, and the
      // old name doesn’t remain beside the new one.
      expect(noteOn(page)?.folder).toBe('Preached');
      expect(onPage(page, () => page.stores.load().folders)).toEqual(['Preached']);
    }
  }
});

test.each([
  [['home: Sermons to Preached', 'away: Sermons to Sunday'], 'Sunday'],
  [['home: Sermons to Preached', 'home: Preached to Lent', 'away: Sermons to Sunday'], 'Sunday'],
  [['home: Sermons to Preached', 'away: Sermons to Sunday', 'home: Preached to Lent'], 'Lent'],
])(
  'a folder that two devices rename apart (%j) has the later name on both, and leaves no empty one',
  async (steps, name) => {
    const { home, away, meet, rest, change } = await openApartWithFolder();
    for (const step of steps) {
      // Cuts a step at ": " and " to ", so "home: Sermons to Preached" gives "home", "Sermons" and
      // "Preached". The time of the last renaming decides, not the number of them: in the second
      // case one renaming on the other device outdoes two at home.
      const [device, old, next] = step.split(/: | to /);
      change(device === 'home' ? home : away, (db) => renameFolder(db, old, next));
      await rest(1000);
    }
    await meet();
    for (const page of [home, away]) {
      expect(noteOn(page)?.folder).toBe(name);
      expect(onPage(page, () => page.stores.load().folders)).toEqual([name]);
    }
  },
);

test('a folder of the account keeps its name where a guest has written it otherwise', async () => {
  // Home is signed in from the start, and the other device is a guest until `signIn`. The first
  // `meet` therefore leaves the two folders apart, and the second has to make one of them.
  const { home, away, meet, signIn } = openTwoDevices(openTelling, ['ruth', undefined]);
  for (const [page, name] of [
    [home, 'Lent'],
    [away, 'lent'],
  ] as const) {
    onPage(page, () => page.stores.save(asChange((db) => createFolder(db, name))));
    onPage(page, () => page.stores.add(aNote(name, { folder: name })));
  }
  await meet();
  signIn(away);
  await meet();
  for (const page of [home, away]) {
    const { folders, notes } = onPage(page, page.stores.load);
    expect(folders).toEqual(['Lent']);
    // Only the folders are taken for the same regardless of capitals. The ids "Lent" and "lent"
    // remain two notes, and both are filed under the account’s spelling.
    expect(notes.map(({ id, folder }) => [id, folder]).sort()).toEqual([
      ['Lent', 'Lent'],
      ['lent', 'Lent'],
    ]);
  }
});

/** Two devices with a folder, most of whose notes are old. */
async function openWithOldFolder() {
  const devices = openTwoDevices(openTelling);
  const { home, meet, rest } = devices;
  await rest();
  // 30 characters a hundred times make 3,000 a note, or 600,000 for the 200 notes. Those with an
  // even number, a hundred, are in "Lent". Each is a minute older than the one before, so "n0" is
  // the newest.
  const body = 'Abiding comes before bearing. '.repeat(100);
  onPage(home, () => {
    home.stores.save(asChange((db) => createFolder(db, 'Lent')));
    const notes = Array.from({ length: 200 }, (_, n) =>
      aNote(`n${n}`, { body, folder: n % 2 ? '' : 'Lent', updatedAt: Date.now() - n * MINUTE }),
    );
    home.stores.save((db) => ({ ...db, notes }));
  });
  await meet();
  await meet();
  return devices;
}

test('the notes of a folder that another device has renamed are there at once, and don’t wait for the old ones', async () => {
  const { home, away, rest } = await openWithOldFolder();
  onPage(home, () => home.stores.save(asChange((db) => renameFolder(db, 'Lent', 'Easter'))));
  await rest();
  onPage(away, () => handleOnline(away.sync));
  // Just 200 ms after the connection is back, all hundred notes have to show the new name, however
  // old they are.
  await rest(200);
  const { folders, notes } = onPage(away, away.stores.load);
  expect(folders).toEqual(['Easter']);
  expect(notes.filter(({ folder }) => folder === 'Easter')).toHaveLength(100);
});

test('the old notes of a folder that is deleted elsewhere stay in their parts, and burden no key', async () => {
  const { home, away, meet, rest } = await openWithOldFolder();
  onPage(home, () => home.stores.save(asChange((db) => removeFolder(db, 'Lent'))));
  await meet();
  onPage(away, () => away.stores.touch('n0', { body: 'Amen' }));
  await rest(1000);
  // The hundred notes that lost their folder have 300,000 characters in their bodies alone. The
  // limit of 100,000 thus fails if the deletion makes the device write them all into this one key.
  expect(away.device.storage.get('bible_study_notebook_v1')?.length).toBeLessThan(100_000);
  await meet();
  const inParts = [home, away].map(({ device }) => [...device.parts.values()].map(({ text }) => text).join());
  for (const texts of inParts) expect(texts.includes('"folder":"Lent"')).toBe(false);
  const filed = [home, away].map((page) =>
    onPage(page, () => page.stores.load().notes.filter(({ folder }) => folder)),
  );
  expect(filed).toEqual([[], []]);
});

test.each(['Easter', 'lent', 'LENT'])(
  'a large folder that is renamed to %s holds together elsewhere, whenever its window was closed',
  async (name) => {
    const results = new Set<string>();
    // Tries 29 moments, from 880 to 1300 ms in steps of 15, at which the window may close while
    // the renaming is being stored and sent. Wherever it breaks off, the other device has to see a
    // hundred filed notes.
    for (let ms = 880; ms <= 1300; ms += 15) {
      const { home, away, meet, rest, closeWindow, openWindow } = await openWithOldFolder();
      onPage(home, () => home.stores.save(asChange((db) => renameFolder(db, 'Lent', name))));
      await rest(ms);
      closeWindow(home);
      onPage(away, () => handleOnline(away.sync));
      await rest();
      const seen = onPage(away, away.stores.load);
      results.add(seen.folders.join());
      expect(
        seen.notes.filter(({ folder }) => folder),
        `closed after ${ms} ms`,
      ).toHaveLength(100);
      onPage(away, () => away.stores.touch('n0', { body: 'Amen' }));
      await rest();
      // The reopened window is a new page on the same device, so from here on `again` stands for
      // home. It has to finish the renaming, even though the other device has written in the
      // meantime.
      const again = openWindow(home);
      await meet();
      for (const page of [again, away]) {
        const { folders, notes } = onPage(page, page.stores.load);
        expect(folders, `closed after ${ms} ms, again`).toEqual([name]);
        expect(notes.filter(({ folder }) => folder === name)).toHaveLength(100);
      }
    }
    // A set keeps the order in which values were first added. So early closings have to show the
    // old name and later ones the new, with no third result such as both folders at once. It also
    // proves that the tried moments lie on both sides of the change.
    expect([...results]).toEqual(['Lent', name]);
  },
);

test('what is filed in a folder that another device has renamed and deleted meanwhile stays there', async () => {
  const { home, away, meet, rest, change } = await openApartWithFolder();
  change(home, (db) => renameFolder(db, 'Sermons', 'Preached'));
  change(home, (db) => removeFolder(db, 'Preached'));
  await rest(1000);
  onPage(away, () => away.stores.add(aNote('b', { folder: 'Sermons' })));
  await meet();
  for (const page of [home, away]) {
    const filed = ['a', 'b'].map((id) => onPage(page, () => page.stores.find(id)?.folder));
    // "a" was in the folder when home deleted it and is unfiled. "b" was filed later by a device
    // that knew only the old name, so "Sermons" exists again for it, and neither the renaming nor
    // the deletion applies to it.
    expect(filed).toEqual(['', 'Sermons']);
  }
});
