import { expect, test, vi } from 'vitest';
import { createWorld, onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { handleOnline } from '../../shared/account/sync/page-events';
import { restoreTools } from '../../shared/account/sync/restore';
import { createAccount } from '../../shared/account/sync/test-device';
import { sealed } from './envelope';
import { type Notebook, openNotebook } from './store';
import { aNote } from './test-notes';

type NotebookPage = Page<Notebook>;

/** Two devices of one account, which have a note in common. */
async function openDevices() {
  const account = createAccount();
  const world = createWorld({
    accounts: new Map([['ruth', account]]),
    random: () => 0.5,
    createStores: () => openNotebook(),
  });
  const openDevice = () => world.openPage(Object.assign(world.createDevice(0), { user: 'ruth' }));
  const [home, train] = [openDevice(), openDevice()];
  async function meet(): Promise<void> {
    for (const page of [home, train, home]) {
      page.device.network = 'good';
      onPage(page, () => handleOnline(page.sync));
      await vi.advanceTimersByTimeAsync(5000);
    }
  }
  await vi.advanceTimersByTimeAsync(5000);
  onPage(home, () => home.stores.add(aNote('a', { body: 'Ruth 2' })));
  await meet();
  return { account, home, train, meet };
}

function type(page: NotebookPage, text: string): void {
  for (const key of text) {
    onPage(page, () => page.stores.touch('a', ({ body }) => ({ body: body + key })));
    vi.advanceTimersByTime(200);
  }
}

const noteOn = (page: NotebookPage) => onPage(page, () => page.stores.find('a'));

test('what was written on the train survives a pin, and a few words at home that are later', async () => {
  const { home, train, meet } = await openDevices();
  train.device.network = 'none';
  type(train, ': she gleaned in the field, and came to Boaz.');
  onPage(home, () => home.stores.touch('a', { pinned: true }));
  await meet();
  for (const page of [home, train]) {
    expect(noteOn(page)).toMatchObject({
      body: 'Ruth 2: she gleaned in the field, and came to Boaz.',
      pinned: true,
    });
  }

  train.device.network = 'none';
  type(train, ' An hour of work.');
  await vi.advanceTimersByTimeAsync(1000);
  type(home, ' Amen.');
  await meet();
  type(home, ' And thirty more keys after that.');
  await meet();
  for (const page of [home, train]) {
    const { body, history } = noteOn(page) ?? {};
    expect(body).toMatch(/Boaz\. Amen\. And thirty more keys after that\.$/);
    expect(history?.filter(({ by }) => by).map((version) => version.body)).toEqual([
      expect.stringMatching(/Boaz\. An hour of work\.$/),
    ]);
  }
});

test('a locked note stays locked on all devices, and its text comes back from no copy', async () => {
  const { account, home, train, meet } = await openDevices();
  const savePoint = { notebook: structuredClone(account.rows.get('notebook')?.data) };
  train.device.network = 'none';
  onPage(home, () => home.stores.touch('a', sealed('__ENC__:{"c":"x"}')));
  type(train, ' gleans');
  await meet();
  void onPage(home, () => restoreTools(home.sync, savePoint));
  await meet();
  for (const page of [home, train]) {
    expect(noteOn(page)).toMatchObject({ encrypted: true, body: '__ENC__:{"c":"x"}' });
    expect(
      JSON.stringify([...page.device.storage.values(), await page.device.vault.read('notebook')]),
    ).not.toContain('Ruth 2');
  }
});
