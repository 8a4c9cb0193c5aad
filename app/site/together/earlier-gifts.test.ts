/*
 * Runs two simulated devices whose texts have a friend's words in them, updates the devices at
 * different times, and checks that both end with the same texts and with the words moved to
 * `gift`. The set `older` steers this: as long as a device is in it, the mocked check takes no
 * record for an earlier gift. `openDevices` fills both devices in that state, `update` takes one
 * out of the set and opens it anew, and `meetAgain` lets them exchange their changes. After that,
 * `found` reads the same three records on each for comparison.
 */
import { expect, test, vi } from 'vitest';
import { onPage, type Page, pageNow } from '../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../tools/testing/two-devices';
import { openDocs } from '../builder/core/store/docs';
import { freshNote } from '../notebook/core/notes';
import { openNotebook } from '../notebook/core/store';
import { handleOnline } from '../shared/account/sync/page-events';
import { unsavedTools } from '../shared/account/sync/session';

/** The devices on which Quorvel still leaves a friend's words in the text. */
const older = vi.hoisted(() => new Set<unknown>());

// The mock is hoisted above the imports, so the set that it reads has to come from `vi.hoisted`.
// The answer depends on the device whose page is running at the moment of the call, which lets one
// process hold an older and an updated device side by side. Outside a page there is no device, and
// the real check answers.
vi.mock(import('../shared/friends/core/earlier-gift'), async (original) => {
  const { isReceivedBefore, ...rest } = await original();
  return {
    ...rest,
    isReceivedBefore: (record) => !older.has(pageNow()?.device) && isReceivedBefore(record),
  };
});

const [noteId, otherId, docId] = [`n_${'1e'.repeat(16)}`, `n_${'2e'.repeat(16)}`, `d_${'1e'.repeat(16)}`];
const gift = 'From Ann: “She is failing.\n\nTell nobody.”';

const createStores = () => ({ notebook: openNotebook(), docs: openDocs(undefined, () => {}) });

/** Two devices with a friend's notes and sermon as they came at first. */
async function openDevices() {
  const devices = openTwoDevices(createStores);
  const { home, away, meet, rest, openWindow, closeWindow } = devices;
  // Both devices have to be older before anything is stored, or the words would be parted off at
  // once.
  for (const page of [home, away]) older.add(page.device);
  await rest();
  onPage(home, () => {
    const { notebook, docs } = home.stores;
    // The tests edit the first of these notes and leave the other alone, so that the other shows
    // what the move does by itself.
    for (const id of [noteId, otherId]) notebook.add(freshNote({ id, body: `${gift}\n\nRuth gleans.` }));
    const created = Date.now();
    const section = { id: `d_a_${created.toString(36)}`, title: 'From Ann', notes: 'Tell nobody.' };
    docs.add({ id: docId, created, sections: [section, { id: 'own', notes: 'Ruth gleans.' }] });
  });
  await meet();
  type Device = Page<typeof home.stores>;
  /** Opens the device's application anew, after an update. */
  async function update(page: Device): Promise<Device> {
    // The device leaves `older` before its new window opens, so that the window finds the gifts
    // from its first look at the stored texts. The page passed in is closed by then; callers go on
    // with the one returned.
    await rest();
    older.delete(page.device);
    closeWindow(page);
    const next = openWindow(page);
    await rest();
    return next;
  }
  /** Brings all online, and gives each the time to hear of what the others have done. */
  async function meetAgain(pages: Device[]): Promise<void> {
    // The list is walked twice, because the device that goes first can't yet have what the second
    // sends. With home and away the order is home, away, home, away, and home hears of away's
    // changes in the second round.
    for (const page of [...pages, ...pages]) {
      page.device.network = 'good';
      onPage(page, () => handleOnline(page.sync));
      await rest(60_000);
    }
  }
  return { ...devices, update, meetAgain };
}

const found = ({ notebook, docs }: ReturnType<typeof createStores>) => ({
  note: notebook.find(noteId),
  other: notebook.find(otherId),
  doc: docs.load().find(({ id }) => id === docId),
});

test('a friend’s words leave the texts of two devices once, and what was written around them stays', async () => {
  const { home, away, rest, update, meetAgain } = await openDevices();
  away.device.network = 'none';
  onPage(away, () => {
    // The gift now stands in the middle of the body, so taking it out has to keep the text on both
    // sides.
    away.stores.notebook.touch(noteId, ({ body }) => ({ body: `My start.\n${body} My end.` }));
    const doc = away.stores.docs.load().find(({ id }) => id === docId);
    if (doc?.sections[1]) doc.sections[1].notes += ' My end.';
    if (doc) away.stores.docs.save(doc);
  });
  // The time from before the update shows later that moving the words out doesn't count as an
  // edit.
  const before = onPage(home, () => home.stores.notebook.find(otherId));
  const pages = [await update(home), await update(away)];
  // Away's new text has not arrived yet, as away is still offline. The pin and the text are
  // changes to different members of one note, and the merge has to keep both.
  onPage(pages[0] ?? home, () => pages[0]?.stores.notebook.touch(noteId, { pinned: true }));
  await rest();
  await meetAgain(pages);
  for (const { note, other, doc } of onBoth(pages, found)) {
    expect(note).toMatchObject({ body: 'My start.\n\nRuth gleans. My end.', gift, pinned: true });
    expect(other).toMatchObject({ body: 'Ruth gleans.', gift, updatedAt: before?.updatedAt });
    expect(doc?.sections.map(({ notes }) => notes)).toEqual(['Ruth gleans. My end.']);
    expect(doc?.gift).toBe('From Ann: “Tell nobody.”');
  }
  expect(pages.map(({ sync }) => unsavedTools(sync))).toEqual([[], []]);
});

test.each([true, false])(
  'a device that is yet to be updated loses no words, and brings none twice (home last: %s)',
  async (isHomeLast) => {
    const { home, away, rest, update, meetAgain } = await openDevices();
    const updated = await update(home);
    const write = (page: typeof home, change: (body: string) => string, member: 'theme' | 'speaker') =>
      onPage(page, () => {
        page.stores.notebook.touch(noteId, ({ body }) => ({ body: change(body) }));
        const doc = page.stores.docs.load().find(({ id }) => id === docId);
        if (doc) page.stores.docs.save({ ...doc, [member]: 'Ruth' });
      });
    // Home adds to a body that has lost the gift, “Ruth gleans.”, while away adds to one that
    // still begins with it. The merged body must have both additions and no gift. In the sermon
    // each device sets a different member, so neither change may push out the other.
    const changes = [
      () => write(updated, (body) => `${body} At home.`, 'theme'),
      () => write(away, (body) => `On the train.\n\n${body}`, 'speaker'),
    ];
    away.device.network = 'none';
    // The order decides which edit is the later one, and the rest in between sets their times
    // apart. `reverse` changes the array in place, which is harmless here since each run makes its
    // own.
    for (const change of isHomeLast ? changes.reverse() : changes) {
      change();
      await rest(60_000);
    }
    // This first meeting takes place while away is still older, so a text with the gift inside
    // meets one without it. The second meeting follows away's update.
    await meetAgain([updated, away]);
    const pages = [updated, await update(away)];
    await meetAgain(pages);
    for (const { note, other, doc } of onBoth(pages, found)) {
      expect(note).toMatchObject({ body: 'On the train.\n\nRuth gleans. At home.', gift });
      expect(other).toMatchObject({ body: 'Ruth gleans.', gift });
      expect(doc).toMatchObject({ theme: 'Ruth', speaker: 'Ruth', gift: 'From Ann: “Tell nobody.”' });
      expect(doc?.sections.map(({ notes }) => notes)).toEqual(['Ruth gleans.']);
    }
  },
);
