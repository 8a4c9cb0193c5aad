import { expect, test } from 'vitest';
import type { Thing } from '../../lib/links/thing';
import { letterAbout } from './letter';

test.each([
  ['words', 'Give thanks unto the LORD. '.repeat(100), /^Psalm\nGive thanks .*\w\.? …$/, 1000],
  ['none but letters', '你们要称谢耶和华'.repeat(100), /^Psalm\n[^ ]+…$/, 150],
])('a long text of %s is mailed as far as there is room', (_, text, beginning, length) => {
  const { address, isWhole } = letterAbout({ type: 'note', name: 'Psalm', text } as Thing);
  const body = new URL(address).searchParams.get('body') ?? '';
  expect(isWhole).toBe(false);
  expect(address.length).toBeLessThanOrEqual(2000);
  expect(body).toMatch(beginning);
  expect(body.length).toBeGreaterThan(length);
});
