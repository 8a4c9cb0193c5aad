/*
 * Starts the host on a test shell and clicks items of the menu that it has set, found by their
 * label, then looks at the window or the boxes.
 */
import { expect, test } from 'vitest';
import { live } from './life';
import { createTestHost, type TestShell } from './test-shell';

function choose(shell: TestShell, label: string) {
  // Separators are plain strings and role items carry no label, so both are passed over.
  for (const item of shell.menus.flatMap((menu) => menu.items)) {
    if (typeof item === 'object' && 'label' in item && item.label === label) return item.click();
  }
  throw new Error(`no menu item ${label}`);
}

test('Home returns to the launcher, and does nothing once the window is closed', async () => {
  const { host, shell } = createTestHost({ platform: 'darwin' });
  await live(host);
  const [window] = shell.windows;
  const launcher = window?.address;
  window?.load(`${launcher}read/`);
  choose(shell, 'Home');
  expect(window?.address).toBe(launcher);
  window?.load(`${launcher}read/`);
  expect(shell.request('qv:home', undefined, window)).toBe(true);
  expect(window?.address).toBe(launcher);

  window?.close();
  choose(shell, 'Home');
  // The closed window is still given as the sender, so the main window doesn't step in, and the
  // answer tells that nothing was loaded.
  expect(shell.request('qv:home', undefined, window)).toBe(false);
  expect(shell.windows).toEqual([]);
});

test('About names the version, the platform and what this edition leaves out', async () => {
  const { host, shell } = createTestHost();
  await live(host);
  choose(shell, 'About Quorvel');
  expect(shell.boxes).toMatchObject([
    {
      title: 'About Quorvel',
      detail: 'Version 1.0.0\nPlatform: linux\n\nGatherwell and Kelderwick are not included in this edition.',
    },
  ]);
});
