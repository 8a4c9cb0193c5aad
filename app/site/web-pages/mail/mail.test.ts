/*
 * Checks the mail helpers against tables of inputs and results: addresses, times, subjects and
 * labels. The times carry no zone, so both sides of a comparison are read as local time.
 */
import { expect, test } from 'vitest';
import { joinEmails, parseAddressList } from './addresses';
import { fmtFullTime, fmtRelativeTime, labelList, threadSubject } from './wording';

const anna = { name: 'Lee, Anna', email: 'anna@example.org' };
const ben = { name: '', email: 'ben@example.org' };

// Covers repeated addresses, stray commas and broken entries. "Ben … (work)" fails because text
// follows the bracket, and "Clara" has no @, while "secretary" passes because brackets need none.
// The record named "a < b" fails since its name is put in without quotes.
test.each([
  ['"Lee, Anna" <Anna@example.org>, ben@example.org, ANNA@EXAMPLE.ORG,', [anna, ben]],
  [
    ['ben@example.org, "Lee, Anna" <anna@example.org>', null, ben, 7, { name: 'No address' }],
    [ben, anna],
  ],
  ['Ben <ben@example.org> (work), Clara', []],
  [
    'Office <secretary>, <ben@example.org>, "a<b" <x@y.org>',
    [{ name: 'Office', email: 'secretary' }, ben, { name: 'a<b', email: 'x@y.org' }],
  ],
  [[{ name: 'a < b', email: 'x@y.org' }], []],
  [null, []],
])('the addresses in %j', (text, expected) => {
  expect(parseAddressList(text)).toEqual(expected);
});

test('addresses are joined as they are', () => {
  expect(joinEmails(' Ben@example.org ')).toBe('Ben@example.org');
  // Entries without a text for an address drop out; unlike in `parseAddressList`, capitals would
  // stay.
  expect(joinEmails([{ name: 'Anna' }, '', 'ben@example.org', anna, 7])).toBe(
    'ben@example.org, anna@example.org',
  );
  expect(joinEmails(undefined)).toBe('');
});

// A time 30 seconds ahead counts as "just now", and 50 seconds round down to "0m". Minutes win
// over the calendar, so 23:40 seen at 00:10 is "30m"; beyond an hour the day decides, and 25 hours
// can be "Yesterday".
test.each([
  ['2026-03-05T12:00', '2026-03-05T12:00:30', 'just now'],
  ['2026-03-05T12:00', '2026-03-05T11:59:10', '0m'],
  ['2026-03-05T12:00', '2026-03-05T11:01', '59m'],
  ['2026-03-05T12:00', '2026-03-05T00:10', '11h'],
  ['2026-03-05T00:10', '2026-03-04T23:40', '30m'],
  ['2026-03-05T01:10', '2026-03-04T00:10', 'Yesterday'],
  ['2026-03-05T12:00', '2026-03-03T23:59', 'Mar 3'],
  ['2026-03-05T12:00', '2025-12-31T12:00', 'Dec 31, 2025'],
  ['2026-03-05T12:00', 'soon', ''],
])('at %s, a mail of %s is of "%s"', (now, time, label) => {
  expect(fmtRelativeTime(time, Date.parse(now))).toBe(label);
  expect(fmtFullTime(time) === '').toBe(label === '');
});

// Prefixes go however many there are, but only if the colon follows directly or after spaces.
test.each([
  ['RE: Fwd: fw : Sunday', 'Sunday'],
  ['re:', ''],
  [' Reply: Sunday', 'Reply: Sunday'],
  ['Re[2]: Sunday', 'Re[2]: Sunday'],
  [null, ''],
])('the conversation of "%s" is "%s"', (subject, expected) => {
  expect(threadSubject(subject)).toBe(expected);
});

test('labels come once, in lower case, and a dozen at most', () => {
  expect(labelList('Sermon, SERMON,, to do ')).toEqual(['sermon', 'to do']);
  // The null drops out and 0 counts as a label, so 21 different ones are cut to 12.
  expect(labelList([null, 'x'.repeat(30), ...Array(20).keys()])).toHaveLength(12);
});
