/*
 * Checks that a link's fragment picks one of the fixed messages and that its own text, here the
 * number 0900, never gets into them.
 */
import { expect, test } from 'vitest';
import { outcomeOfLink } from './mailed-link';

test.each([
  ['#type=signup', 'is confirmed'],
  ['#type=email_change', 'new email address is confirmed'],
  ['#error=access_denied&error_code=otp_expired&error_description=Call+0900', 'used already'],
  ['#error=server_error&error_description=Call+0900', 'didn’t work'],
  ['#message=Call+0900', 'the other mail'],
])('%s is told in words of our own', (hash, told) => {
  expect(outcomeOfLink(hash)).toContain(told);
  expect(outcomeOfLink(hash)).not.toContain('0900');
});

// `constructor` would find an inherited member in a plain object, but finds nothing in a `Map`.
test.each(['', '#tools', '#type=constructor', '#type=invite'])('"%s" is no such link', (hash) => {
  expect(outcomeOfLink(hash)).toBe('');
});
