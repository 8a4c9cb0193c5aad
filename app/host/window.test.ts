/*
 * Checks where an address leads, by calling the handlers that the host gave its window: addresses
 * of the local server load in that window, web and mail addresses go to the system, and the rest
 * go nowhere.
 */
import { expect, test } from 'vitest';
import { live } from './life';
import { createTestHost } from './test-shell';

async function openWindow() {
  const { host, shell } = createTestHost();
  await live(host);
  const [window] = shell.windows;
  if (!window) throw new Error('no window opened');
  return { host, shell, window, launcher: window.address };
}

test('a local page stays in the one window, also when it asks for a new one', async () => {
  const { shell, window, launcher } = await openWindow();
  expect(window.onNavigate(`${launcher}read/#b=JHN`)).toBe(true);
  window.onWindowRequest(`${launcher}atlas/`);
  expect(window.address).toBe(`${launcher}atlas/`);
  expect(shell.windows).toHaveLength(1);
  expect(shell.opened).toEqual([]);
});

// Port 1 makes another origin of the same machine, so that address counts as foreign; '/read/'
// does not parse without a base.
test.each([
  ['https://example.org/a?b=c#d', true],
  ['http://127.0.0.1:1/', true],
  ['mailto:someone@example.org?subject=Study', true],
  ['', false],
  ['about:blank', false],
  ['javascript:alert(1)', false],
  ['file:///etc/passwd', false],
  ['/read/', false],
])('%j never replaces the page; handed to the system: %s', async (address, isOpened) => {
  const { shell, window, launcher } = await openWindow();
  const opened = isOpened ? [address] : [];

  expect(window.onNavigate(address)).toBe(false);
  expect(shell.opened).toEqual(opened);
  window.onWindowRequest(address);
  // Navigation and window request each hand an accepted address over once, so it is listed twice.
  expect(shell.opened).toEqual([...opened, ...opened]);
  expect(window.address).toBe(launcher);

  expect(shell.request('qv:open-external', address)).toBe(isOpened);
});
