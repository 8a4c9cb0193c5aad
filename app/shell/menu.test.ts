/*
 * Checks that menuView drops the roles that have no standard entry, here services and hide, and
 * shrinks the three separators then left in a row to one.
 */
import { expect, test } from 'vitest';
import { menuView } from './menu';

test('on macOS the items that only the system can carry out leave no gap', () => {
  const menu = {
    label: 'Quorvel',
    items: [
      { label: 'About Quorvel', click() {} },
      'separator' as const,
      { role: 'services' as const },
      'separator' as const,
      { role: 'hide' as const },
      'separator' as const,
      { role: 'toggleFullScreen' as const },
      { role: 'quit' as const },
    ],
  };
  // The platform is passed in, so the Cmd shortcuts come out on whichever system the test runs.
  const [view] = menuView([menu], 'darwin');
  const shown = view?.items.map((item) => (item === 'separator' ? item : [item.label, item.shortcut]));
  expect(shown).toEqual([
    ['About Quorvel', undefined],
    'separator',
    ['Toggle Full Screen', 'Ctrl+Cmd+F'],
    ['Quit', 'Cmd+Q'],
  ]);
});
