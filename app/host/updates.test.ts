/*
 * Tests the update checks through a complete host, from timer or page request to message box. A
 * typical test starts the application, triggers a check by advancing the clock or by `checkNow`,
 * fires the outcome on the updater by hand, and reads the boxes. A box opens before `fire`
 * returns, but what follows its answer runs in promise callbacks, so `settled` must be awaited
 * after answering.
 */
import { setImmediate as settled } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { live } from './life';
import { createTestHost, type TestShell, type TestUpdater } from './test-shell';

const HOUR = 60 * 60 * 1000;

beforeEach(() => {
  // The rest of the clock stays real, because the host awaits a real server while it starts.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

async function openApp({ packaged = true } = {}) {
  const app = createTestHost({ about: { name: 'Quorvel', version: '1.0.0', packaged, build: '' } });
  await live(app.host);
  return app;
}

const titles = (shell: TestShell) => shell.boxes.map((box) => box.title);

/** As the Help menu and the launcher do. */
const checkNow = (shell: TestShell) => shell.request('qv:check-for-updates');

test('checks 8 seconds after the start and every 4 hours, until the application quits', async () => {
  const { shell, updater } = await openApp();
  expect(updater).toMatchObject({ autoDownload: true, autoInstallOnQuit: true });
  vi.advanceTimersByTime(7999);
  expect(updater.checks).toBe(0);
  vi.advanceTimersByTime(1);
  expect(updater.checks).toBe(1);
  // The next checks fall due 4 and 8 hours after the first, the last one exactly at the end of
  // this span: 1 + 2 = 3.
  vi.advanceTimersByTime(8 * HOUR);
  expect(updater.checks).toBe(3);
  shell.quit();
  vi.advanceTimersByTime(8 * HOUR);
  expect(updater.checks).toBe(3);
});

test('a build that is not packaged says that it has no updates, and never checks', async () => {
  const { shell, updater } = await openApp({ packaged: false });
  vi.advanceTimersByTime(8 * HOUR);
  expect(titles(shell)).toEqual([]);
  expect(checkNow(shell)).toBe(false);
  expect(titles(shell)).toEqual(['Updates unavailable']);
  expect(updater.checks).toBe(0);
});

test.each<[string, (updater: TestUpdater) => void, object]>([
  [
    'an error',
    (updater) => updater.fire('error', new Error('offline')),
    { kind: 'warning', detail: 'offline' },
  ],
  [
    'an update',
    (updater) => updater.fire('updateAvailable', { version: '2.0.0' }),
    { kind: 'info', title: 'Update available' },
  ],
  [
    'no update',
    (updater) => updater.fire('updateNotAvailable'),
    { title: "You're up to date", detail: 'Quorvel 1.0.0 is the latest version.' },
  ],
])('%s is shown to the user who asked, and to no one else', async (_outcome, happen, box) => {
  const { shell, updater } = await openApp();
  vi.advanceTimersByTime(8000);
  happen(updater);
  expect(shell.boxes).toEqual([]);

  expect(checkNow(shell)).toBe(true);
  happen(updater);
  expect(shell.boxes).toMatchObject([box]);
  // Answered so that the prompt is free again: an open box would drop the next one by itself, and
  // the last assertion would prove nothing about who asked.
  shell.boxes[0]?.answer(0);
  await settled();

  vi.advanceTimersByTime(4 * HOUR);
  happen(updater);
  expect(shell.boxes).toHaveLength(1);
});

test.each([
  ['fails later', () => Promise.reject(new Error('no feed')), true],
  [
    'cannot even start',
    () => {
      throw new Error('no feed');
    },
    false,
  ],
])('a check that %s is explained to the user who asked', async (_case, check, answer) => {
  const { shell, updater } = await openApp();
  updater.check = check;
  vi.advanceTimersByTime(8000);
  await settled();
  expect(shell.boxes).toEqual([]);

  // A rejected promise still counts as a started check, hence true; a throw before there is a
  // promise gives false.
  expect(checkNow(shell)).toBe(answer);
  await settled();
  expect(shell.boxes).toMatchObject([{ title: 'Update check failed', detail: 'no feed' }]);
});

test.each([
  ['Restart and install', 0, true],
  ['Later', 1, false],
])('a downloaded update is always offered; "%s"', async (_label, button, installs) => {
  const { shell, updater } = await openApp();
  updater.fire('updateDownloaded', { version: '2.0.0' });
  expect(shell.boxes).toMatchObject([
    { title: 'Update ready', message: 'Quorvel 2.0.0 is ready to install', parent: shell.windows[0] },
  ]);
  shell.boxes[0]?.answer(button);
  await settled();
  expect(updater.hasInstalled).toBe(installs);
});

test('who has said "Later" is asked again only about a newer version, or when they check themselves', async () => {
  const { shell, updater } = await openApp();
  // Reports a downloaded version, answers the latest box with 'Later' and returns how many boxes
  // there have been. When no new box came, the answer goes to one already settled and has no
  // effect.
  const find = async (version: string) => {
    updater.fire('updateDownloaded', { version });
    shell.boxes.at(-1)?.answer(1);
    await settled();
    return shell.boxes.length;
  };
  vi.advanceTimersByTime(8000);
  // 2.0.0 opens the first box, its repetition none, 2.0.1 the second.
  expect([await find('2.0.0'), await find('2.0.0'), await find('2.0.1')]).toEqual([1, 1, 2]);
  checkNow(shell);
  expect(await find('2.0.1')).toBe(3);
});

test('one update prompt at a time: what comes meanwhile is dropped', async () => {
  const { shell, updater } = await openApp();
  checkNow(shell);
  updater.fire('updateAvailable', { version: '2.0.0' });
  updater.fire('updateDownloaded', { version: '2.0.0' });
  expect(titles(shell)).toEqual(['Update available']);

  shell.boxes[0]?.answer(0);
  await settled();
  // Button 0 belonged to the 'Update available' box; the dropped offer got no answer, so nothing
  // is installed.
  expect(updater.hasInstalled).toBe(false);
  updater.fire('updateNotAvailable');
  expect(titles(shell)).toEqual(['Update available', "You're up to date"]);
});
