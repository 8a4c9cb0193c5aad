/*
 * Two windows of one device and a second device write in the same note, and the tests expect no
 * sentence lost or doubled. In each story a window acts on stale knowledge: first through a
 * held-up answer, then through typing that outruns the lag. Pages write through their own stores,
 * `rest` lets time pass, and `look` has a page catch up.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openWorks } from '../../../../../tools/testing/every-work';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { handleOnline } from './page-events';

beforeEach(() => {
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});

const ID = 'RUT.2.3';

/** Two devices with the same note, the first one with two windows, each of which hears so late of the other one. */
async function openThreeWindows(lag: number) {
  const devices = openTwoDevices(() => openWorks(['notebook']), ['ruth', 'ruth'], lag);
  const { home, away, meet, rest, openWindow } = devices;
  const textOn = (page: typeof home) => page.stores.notebook?.read().get(ID)?.text ?? '';
  // The new text builds on what this page's own store holds, so a page that hasn't heard of other
  // words writes without them.
  const change = (page: typeof home, edit: (text: string) => string) =>
    onPage(page, () => page.stores.notebook?.write(ID, edit(textOn(page))));
  const add = (page: typeof home, words: string) => change(page, (text) => text + words);
  add(home, 'Ruth gleans.\nIt is harvest.');
  await meet();
  const beside = openWindow(home);
  await rest();
  const look = (page: typeof home) => onPage(page, () => handleOnline(page.sync));
  const found = () => onBoth([beside, away], ({ notebook }) => notebook?.read().get(ID)?.text);
  return { ...devices, beside, change, add, look, found };
}

test('a window that is late takes nothing back of what another one has noted of the account', async () => {
  const { home, beside, away, add, look, found, rest, closeWindow } = await openThreeWindows(1000);
  const { service } = beside.sync;
  const { partTimes } = service;
  let answer = () => {};
  // Holds the request until `answer` is called. `partTimes` was taken off the service before the
  // spy, so it still reaches the real method.
  const slow = vi.spyOn(service, 'partTimes').mockImplementation(async (tool) => {
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    return partTimes(tool);
  });
  add(away, ' Orpah leaves.');
  await rest();
  look(beside);
  await rest(3000);
  add(home, ' Boaz sees her.');
  const isSaved = () => home.sync.pending.size === 0;
  // The held answer has to be older than this save, so it is let go once nothing of home's is
  // pending.
  while (!isSaved()) await rest(5);
  slow.mockRestore();
  answer();
  await rest(500);
  home.device.network = 'none';
  await rest();
  closeWindow(home);
  look(away);
  await rest();

  add(away, ' Naomi waits.');
  add(beside, ' They eat.');
  await rest();
  home.device.network = 'good';
  // Beside comes twice, so that it can also hear what away sends after its first turn.
  for (const page of [beside, away, beside]) {
    look(page);
    await rest();
  }
  const [text] = found();
  expect(found()).toEqual([text, text]);
  // Sorted, since merging may order the sentences either way; a lost or doubled one still changes
  // the list.
  expect([...(text ?? '').matchAll(/[^.]+\./g)].map(([words]) => words.trim()).sort()).toEqual([
    'Boaz sees her.',
    'It is harvest.',
    'Naomi waits.',
    'Orpah leaves.',
    'Ruth gleans.',
    'They eat.',
  ]);
});

test('who types so fast that their window hears nothing of the other one takes out nothing that came there', async () => {
  const { home, beside, away, change, add, look, found, rest } = await openThreeWindows(100);
  away.device.clock = 60_000;
  add(away, ' Naomi waits.');
  await rest();
  const typed = ' Boaz sees her, and asks whose she is, and bids her stay with his maidens.';
  for (const [at, letter] of [...typed].entries()) {
    // The letter goes to the end of the first line, away's words to the end of the last. At 50 ms
    // a letter and a lag of 100, typing runs ahead of the news.
    change(beside, (text) => text.replace('\n', `${letter}\n`));
    if (at === 10) look(home);
    if (at === 25) look(beside);
    await rest(50);
  }
  await rest(20_000);
  for (const page of [beside, away, home, beside]) {
    look(page);
    await rest();
  }
  const [text] = found();
  expect(found()).toEqual([text, text]);
  // Two pieces mean that the words stand there once; one would mean lost, three doubled.
  for (const words of ['Ruth gleans.', 'Naomi waits.', typed.trim()])
    expect(text?.split(words)).toHaveLength(2);
});
