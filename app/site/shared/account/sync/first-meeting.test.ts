/*
 * Checks what a sign-in does with stored work of tools that the open page hasn't bound. An account
 * and a device are filled first, then the device signs in and meetOtherTools compares the two. The
 * results are read from the device's storage and the account's rows directly, since no store is
 * open for these tools. Later tests interrupt this order, with an account that can't be reached, a
 * sign-out during the meeting or changes after it.
 */
import { expect, test } from 'vitest';
import type { SyncHandle } from '../types';
import { meetOtherTools } from './first-meeting';
import { markOfflineDirty } from './queue';
import { handleSignedOut, unsavedTools, unsavedWork } from './session';
import { createAccount, createDevice, signIn } from './test-device';

const PLACES = 'qv_atlas_bookmarks_v1';

/** A page without the atlas, on a device and for an account that may have saved places. */
async function signedInWith(here?: string[], there?: string[]) {
  const account = createAccount();
  if (there) account.rows.set(PLACES, { data: there, updated_at: '2026-03-01T08:00:00Z' });
  const device = createDevice(account, []);
  if (here) device.storage.set(PLACES, JSON.stringify(here));
  await signIn(device);
  // The device comes first, then the account. Nothing stored gives null for the device and
  // undefined for the account.
  const places = () => [JSON.parse(device.storage.get(PLACES) ?? 'null'), account.rows.get(PLACES)?.data];
  return { ...device, places };
}

// The empty list in the second case counts as having nothing, so the account's places may replace
// it.
test.each([
  ['only the device has goes up', ['Cana'], undefined, [['Cana'], ['Cana']], []],
  ['only the account has comes down', [], ['Nain'], [['Nain'], ['Nain']], []],
  ['both have waits for the tool', ['Cana'], ['Nain'], [['Cana'], ['Nain']], [PLACES]],
])('at sign-in, what %s', async (_, here, there, after, unsaved) => {
  const { sync, places } = await signedInWith(here, there);
  await meetOtherTools(sync);
  expect(places()).toEqual(after);
  expect(unsavedTools(sync)).toEqual(unsaved);
});

test('of a tool that the account doesn’t have, nothing is missing when it can’t be reached later', async () => {
  const account = createAccount();
  const atlas = createDevice(account, []);
  await signIn(atlas);
  await meetOtherTools(atlas.sync);
  const notebook = createDevice(account, ['notes'], { beside: atlas });
  await signIn(notebook);
  // Only now does the account fail, so the third page has to rely on what the first two have found
  // out.
  account.trouble = 'unreached';
  const later = createDevice(account, ['notes', PLACES, 'plans'], { beside: atlas });
  await signIn(later);
  const missing = Object.entries(later.stores).map(([tool, { handle }]) => [
    tool,
    (handle as SyncHandle).isMissing(),
  ]);
  expect(missing).toEqual([
    ['notes', false],
    [PLACES, false],
    ['plans', true],
  ]);
});

test('nobody is told that all is here where the account couldn’t be asked for one tool', async () => {
  const { sync } = await signedInWith(undefined, ['Nain']);
  const { read } = sync.service;
  // Only the read for this one tool fails. The failure is caught for that tool alone and turns
  // wasReached to false.
  sync.service.read = (tool) => (tool === PLACES ? Promise.reject(new Error('unreached')) : read(tool));
  expect(await meetOtherTools(sync)).toEqual({ filled: [], wasReached: false });
  // The failed attempt has set no time for the tool, so the second meeting takes it up again.
  sync.service.read = read;
  expect(await meetOtherTools(sync)).toEqual({ filled: [PLACES], wasReached: true });
});

test('what arrives after the sign-out is not left on the device', async () => {
  const { sync, places } = await signedInWith(undefined, ['Nain']);
  // Not awaited yet: the sign-out falls between the request and its answer, and the check after
  // the read then refuses to store anything.
  const meeting = meetOtherTools(sync);
  handleSignedOut(sync);
  await meeting;
  expect(places()).toEqual([null, ['Nain']]);
});

test.each([
  ['the chapters that were opened since', { items: ['a mark'], recent: ['John 4'] }, []],
  ['a verse that was marked since', { items: ['a mark', 'another'], recent: ['John 4'] }, ['library']],
])('would anybody miss %s?', async (_, present, missed) => {
  const account = createAccount();
  account.rows.set('library', {
    data: { items: ['a mark'], recent: [] },
    updated_at: '2026-03-01T08:00:00Z',
  });
  const device = createDevice(account, []);
  const { sync, storage } = device;
  await signIn(device);
  await meetOtherTools(sync);
  // Written over what the meeting has just filled in, while the account's row still has one mark
  // and no recent chapter.
  storage.set('zan_library_v1', JSON.stringify(present));
  // All three are marked as changed, yet at most the library may be named, and only for a new
  // mark.
  for (const tool of ['library', 'zan_rp_sessions_v1', 'activity_log']) markOfflineDirty(sync, tool);
  expect(await unsavedWork(sync)).toEqual(missed);
});
