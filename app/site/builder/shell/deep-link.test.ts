/*
 * Checks that the query's id wins over the fragment's, that escapes are decoded, and that a
 * missing id gives ''.
 */
import { expect, test } from 'vitest';
import { readDocDeepLink } from './deep-link';

test.each([
  ['?doc=X&tray=1#doc=Y', 'X'],
  ['?a=b+c%2f&doc=d+1%21&docs=2&&doc', 'd 1!'],
  ['?doc=#doc=Y&topic=grace', 'Y'],
  ['?new=sermon&tray=1', ''],
])('%s names "%s"', (rest, id) => {
  expect(readDocDeepLink(new URL(`http://127.0.0.1/builder/${rest}`))).toBe(id);
});
