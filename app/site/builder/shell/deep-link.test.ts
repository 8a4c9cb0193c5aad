import { expect, test } from 'vitest';
import { readDocDeepLink, withoutDocDeepLink } from './deep-link';

test.each([
  ['?doc=X&tray=1', 'X', '?tray=1'],
  ['#doc=X&topic=grace', 'X', '#topic=grace'],
  ['?doc=X#doc=Y', 'X', ''],
  ['?a=b+c%2f&doc=d+1%21&docs=2&&doc', 'd 1!', '?a=b+c%2f&docs=2&'],
  ['?doc=#doc=Y', 'Y', '?doc='],
  ['?new=sermon&tray=1', '', '?tray=1'],
])('%s names %s, and leaves "%s"', (rest, id, left) => {
  const address = new URL(`http://127.0.0.1/builder/${rest}`);
  expect([readDocDeepLink(address), withoutDocDeepLink(address)]).toEqual([id, `/builder/${left}`]);
});
