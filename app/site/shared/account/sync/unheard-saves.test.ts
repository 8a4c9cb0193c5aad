/*
 * Checks saves whose answer comes too late for a window to hear of it or act on it. The first test
 * closes a page right after sending and lets another device write over that change; the second has
 * one window write while another's save is under way. Both then compare what the stores or the
 * account hold once time has passed.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWorks, type WorkStore } from '../../../../../tools/testing/every-work';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { handleOnline, handleUnload } from './page-events';
import { sendEverything } from './session';

beforeEach(() => {
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});

const ID = 'goal';

/** A page that is closed right after a change sends it, and never hears whether that has arrived. */
test.each([true, false])(
  'what was written over elsewhere since a page was closed stays so (written on offline: %s)',
  async (isWrittenOn) => {
    const { home, away, meet, rest, openWindow, closeWindow } = openTwoDevices(() => openWorks(['goals']));
    const change = (page: typeof home, run: (goals: WorkStore) => unknown) =>
      onPage(page, () => page.stores.goals && run(page.stores.goals));
    change(home, ({ write }) => write(ID, 'Read Ruth'));
    await meet();

    // `set` runs only where `write` returns something truthy, so the note doesn't change without
    // the text.
    change(home, ({ write, set }) => write(ID, 'Read all of Ruth') && set?.(ID, 'note', 'By Easter.'));
    onPage(home, () => handleUnload(home.sync));
    await rest(20);
    closeWindow(home);
    await meet();
    change(away, ({ write, set }) => write(ID, 'Read Boaz’ words') && set?.(ID, 'note', 'By Pentecost.'));
    await rest();

    // Offline, the reopened page has just what its device kept, so a scope written now is written
    // without knowledge of away's change.
    home.device.network = 'none';
    const again = openWindow(home);
    await rest();
    if (isWrittenOn) change(again, ({ set }) => set?.(ID, 'scope', 'Family'));
    await rest();
    home.device.network = 'good';
    onPage(again, () => handleOnline(again.sync));
    await meet();
    // The scope was written by the reopened page alone and has to stand beside away's text and
    // note; without that write it stays empty.
    const goal = expect.objectContaining({
      text: 'Read Boaz’ words',
      members: { note: 'By Pentecost.', scope: isWrittenOn ? 'Family' : '' },
    });
    expect(onBoth([again, away], ({ goals }) => goals?.read().get(ID))).toEqual([goal, goal]);
  },
);

test.each([true, false])(
  'what a window writes just as another one’s save is answered waits until it is sent (by a sign-out after a crash: %s)',
  async (hasCrashed) => {
    const { home, rest, openWindow, closeWindow, savePoint } = openTwoDevices(() => openWorks(['goals']));
    const beside = openWindow(home);
    await rest();
    onPage(home, () => home.stores.goals?.write(ID, 'Read Ruth'));
    // Beside writes 930 ms after home, and a crash comes at 1030, which puts its change close to
    // home's save.
    await rest(930);
    onPage(beside, () => beside.stores.goals?.write('other', 'Read Judges'));
    await rest(100);
    if (hasCrashed) {
      closeWindow(beside);
      // Left running, so that the 3000 ms below can pass for it.
      void onPage(home, () => sendEverything(home.sync, 3000));
    }
    await rest(3000);
    const [ruth, judges] = ['Read Ruth', 'Read Judges'].map((title) => expect.objectContaining({ title }));
    expect(savePoint().journey_goals).toEqual({ goals: expect.arrayContaining([ruth, judges]) });
    // An entry still queued here would mean that the device takes a saved change for unsent.
    expect(await home.device.vault.readQueue()).toEqual(new Map());
  },
);
