import { expect, test } from 'vitest';
import { openWorks, type Works } from '../../../../../tools/testing/every-work';
import { onPage, type Page } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { openDocs } from '../../../builder/core/store/docs';
import { openSnapshots } from '../../../builder/core/store/snapshots';
import type { Doc } from '../../../builder/core/types';
import { ROOM_KEY } from '../../../lib/store/account';
import { MARKS_ROOM_KEY } from '../../../lib/store/room-for-marks';
import { removeKey, writeText } from '../../../lib/store/storage';
import { createStore } from '../../../lib/store/synced-store';
import { pinsStore } from '../../../read/core/kept-places';
import { handleOnline } from './page-events';

const ID = 'RUT.2.3';

const set = (page: Page<Works>, name: string, value: string) =>
  onPage(page, () => page.stores.notebook?.set?.(ID, name, value));

test.each(['notebook', 'sermons', 'verseNotes', 'strongs', 'messages'] as const)(
  '%s: whoever writes with full storage is told of it only where the account doesn’t get it either',
  async (tool) => {
    const { home, away, meet, rest } = openTwoDevices(() => openWorks([tool]));
    let told = 0;
    home.window.addEventListener('qv:storage-full', () => told++);
    const write = (text: string) => onPage(home, () => home.stores[tool]?.write(ID, text));
    const found = () => onBoth([home, away], (stores) => stores[tool]?.read().get(ID)?.text);
    write('Ruth gleans.');
    await meet();

    home.device.isFull = true;
    const long = `Ruth gleans ${'and gleans '.repeat(50)}until even.`;
    expect(write(long)).toBe(false);
    await meet();
    expect([told, ...found()]).toEqual([0, long, long]);

    home.device.network = 'none';
    write(`${long} And she beat out that she had gleaned.`);
    await rest();
    expect(told).toBe(1);
  },
);

test('of two windows that remove something at once, one is told where full storage can’t note both', async () => {
  const { home, rest, openWindow } = openTwoDevices(() => openWorks(['goals', 'messages']), []);
  const other = openWindow(home);
  await rest();
  for (const tool of ['goals', 'messages'] as const) onPage(home, () => home.stores[tool]?.write(ID, 'Ruth'));
  await rest();
  let told = 0;
  for (const { window } of [home, other]) window.addEventListener('qv:storage-full', () => told++);
  // Earlier removals have used up what was kept for them.
  onPage(home, () => removeKey(MARKS_ROOM_KEY));
  await rest();
  home.device.isFull = true;
  const areRemoved = [
    onPage(home, () => home.stores.goals?.remove(ID)),
    onPage(other, () => other.stores.messages?.remove(ID)),
  ];
  // Something else takes what room they have made.
  home.device.freed = 0;
  await rest();
  expect([areRemoved, told > 0]).toEqual([[true, true], true]);
});

test('what a late window of the last user stores, and takes away again, isn’t the next one’s', async () => {
  const { home, rest, openWindow } = openTwoDevices(() => createStore(pinsStore), []);
  const late = openWindow(home);
  // The sign-out found no room to leave this.
  onPage(late, () => removeKey(ROOM_KEY));
  onPage(late, () => writeText(pinsStore.key, '[{"bid":"RUT","c":2,"at":1}]'));
  await rest();
  onPage(late, () => removeKey(pinsStore.key));
  await rest();
  expect(onBoth([home, late], ({ read }) => read())).toEqual([[], []]);
});

test('a page that opens with full storage says nothing of a change that the account takes', async () => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['notebook']));
  onPage(home, () => home.stores.notebook?.write(ID, 'Ruth gleans.'));
  await meet();
  home.device.isFull = true;
  closeWindow(home);
  const next = openWindow(home);
  let told = 0;
  next.window.addEventListener('qv:storage-full', () => told++);
  // Nobody knows yet who is signed in.
  onPage(next, () => next.stores.notebook?.write(ID, 'Ruth gleans until even.'));
  await rest();
  onPage(away, () => handleOnline(away.sync));
  await rest();
  expect([told, onPage(away, () => away.stores.notebook?.read().get(ID)?.text)]).toEqual([
    0,
    'Ruth gleans until even.',
  ]);
});

test('what came while storage was full is known as the account’s when the window closes right after a change', async () => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['sermons']));
  const set = (page: typeof home, name: string, value: string) =>
    onPage(page, () => page.stores.sermons?.set?.(ID, name, value));
  home.device.isFull = true;
  onPage(away, () => away.stores.sermons?.write(ID, 'Ruth gleans.'));
  await meet();
  home.device.network = 'none';
  set(away, 'theme', 'Kindness');
  await rest();

  home.device.isFull = false;
  set(home, 'speaker', 'Naomi');
  await rest(50);
  closeWindow(home);
  home.device.network = 'good';
  const next = openWindow(home);
  await rest(30_000);
  const found = onPage(next, () => next.stores.sermons?.read().get(ID)?.members);
  expect(found).toEqual({ theme: 'Kindness', speaker: 'Naomi' });
});

test.each([
  ['', false],
  [', and was saved from here with something new', true],
])('what came while storage was full%s, isn’t taken back by a later window', async (_, isSaved) => {
  const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['notebook']));
  const write = (page: typeof home, id: string, text: string) =>
    onPage(page, () => page.stores.notebook?.write(id, text));
  write(away, ID, 'Ruth gleans.');
  await meet();
  // Something short would still find its place.
  Object.assign(home.device, { isFull: true, freed: 1500 });
  write(away, 'RUT.1.1', 'In the days when the judges ruled '.repeat(100));
  set(away, 'color', 'red');
  await meet();
  if (isSaved) write(home, 'RUT.1.2', 'Elimelech');
  await meet();
  closeWindow(home);
  home.device.network = 'none';
  const next = openWindow(home);
  await rest();
  set(next, 'status', 'draft');
  if (!isSaved) write(away, 'RUT.4.1', 'Boaz went up to the gate.');
  await rest();
  home.device.network = 'good';
  onPage(next, () => handleOnline(next.sync));
  await rest();
  onPage(away, () => handleOnline(away.sync));
  await rest();
  const found = onBoth([next, away], ({ notebook }) => notebook?.read().get(ID)?.members);
  expect(found).toEqual(Array(2).fill({ color: 'red', status: 'draft' }));
});

test.each([
  ['', false],
  [', also after the sign-in has expired', true],
])(
  'what came while storage was full is known as the account’s once it has found room there by itself%s',
  async (_, isExpired) => {
    const { home, away, meet, rest, openWindow, expire, signIn } = openTwoDevices(() =>
      openWorks(['notebook', 'goals']),
    );
    const other = openWindow(home);
    home.device.isFull = true;
    onPage(away, () => away.stores.notebook?.write(ID, 'Ruth gleans.'));
    await meet();
    if (isExpired) for (const page of [home, other]) expire(page);
    home.device.isFull = false;
    onPage(other, () => other.stores.goals?.write('goal', 'Read Ruth'));
    await rest();

    home.device.network = 'none';
    set(away, 'color', 'red');
    await rest();
    const next = openWindow(home);
    await rest();
    set(next, 'status', 'draft');
    await rest();
    home.device.network = 'good';
    if (isExpired) signIn(next);
    onPage(next, () => handleOnline(next.sync));
    await meet();
    const found = onBoth([next, away], ({ notebook }) => notebook?.read().get(ID)?.members);
    expect(found).toEqual(Array(2).fill({ color: 'red', status: 'draft' }));
  },
);

test.each([
  ['', true],
  [', and still is at the next sign-in', false],
])(
  'what came while storage was full%s is known as the account’s though the sign-in expires',
  async (_, hasRoom) => {
    const { home, away, meet, rest, expire, signIn } = openTwoDevices(() => openWorks(['notebook']));
    home.device.isFull = true;
    onPage(away, () => away.stores.notebook?.write(ID, 'Ruth gleans.'));
    await meet();
    expire(home);
    home.device.isFull = !hasRoom;
    set(away, 'color', 'red');
    await rest();
    set(home, 'status', 'draft');
    await rest();
    signIn(home);
    await meet();
    const found = onBoth([home, away], ({ notebook }) => notebook?.read().get(ID)?.members);
    expect(found).toEqual(Array(2).fill({ color: 'red', status: 'draft' }));
  },
);

test.each(
  (['notebook', 'verseNotes', 'strongs', 'messages'] as const).flatMap((tool) =>
    ['the account is out of reach', 'the sign-in has expired'].flatMap((how) =>
      [0, 50].map((ms) => [tool, ms, how] as const),
    ),
  ),
)(
  '%s: what page storage refused stays beside what the next window writes after %i ms, while %s',
  async (tool, ms, how) => {
    const { home, away, meet, rest, openWindow, closeWindow, expire, signIn } = openTwoDevices(() =>
      openWorks([tool]),
    );
    const find = (page: Page<Works>) => onPage(page, () => page.stores[tool]?.read().get(ID));
    const write = (page: Page<Works>, text: string) => onPage(page, () => page.stores[tool]?.write(ID, text));
    write(home, 'Ruth gleans.');
    await meet();
    home.device.isFull = true;
    const refused = `Ruth gleans ${'and gleans '.repeat(50)}until even.`;
    write(home, refused);
    await meet();
    if (how === 'the sign-in has expired') expire(home);
    else home.device.network = 'none';
    closeWindow(home);
    const next = openWindow(home);
    if (ms > 0) await rest(ms);
    write(next, `${find(next)?.text} Boaz asks.`);
    await rest();
    if (how === 'the sign-in has expired') signIn(next);
    home.device.network = 'good';
    onPage(next, () => handleOnline(next.sync));
    await meet();
    for (const page of [next, away]) {
      expect(find(page)?.all).toContain('and gleans and gleans');
      expect(find(page)?.all).toContain('Boaz asks.');
      if (ms > 0) expect(find(page)?.text).toBe(`${refused} Boaz asks.`);
    }
  },
);

test.each([0, 50])(
  'a sermon that page storage refused keeps its words beside what the next window writes after %i ms',
  async (ms) => {
    const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => ({
      docs: openDocs(undefined, () => {}),
      snapshots: openSnapshots(),
    }));
    const doc = (page: typeof home) => onPage(page, () => page.stores.docs.load()[0]) as Doc;
    const write = (page: typeof home, add: string) =>
      onPage(page, () => {
        const { sections, ...rest } = doc(page);
        const longer = sections.map((section) => ({ ...section, notes: `${section.notes}${add}` }));
        return page.stores.docs.save({ ...rest, sections: longer });
      });
    const section = { id: 's1', type: 'point', title: 'One', notes: 'Ruth gleans.' };
    onPage(home, () => home.stores.docs.add({ id: 'd1', title: 'Ruth', sections: [section] }));
    await meet();
    home.device.isFull = true;
    write(home, ` She gathers ${'among the sheaves '.repeat(50)}until even.`);
    await meet();
    home.device.network = 'none';
    closeWindow(home);
    const next = openWindow(home);
    if (ms > 0) await rest(ms);
    write(next, ' Boaz asks.');
    await rest();
    home.device.network = 'good';
    onPage(next, () => handleOnline(next.sync));
    await meet();
    for (const page of [next, away]) {
      const all = JSON.stringify([doc(page), onPage(page, () => page.stores.snapshots.forDoc('d1'))]);
      expect(all).toContain('She gathers among');
      expect(all).toContain('Boaz asks.');
    }
  },
);
