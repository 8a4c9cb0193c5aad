/*
 * Checks how users appear to each other: which texts pass as a colour, how a colour follows from
 * an id, and which name is shown.
 */
import { expect, test } from 'vitest';
import { colorForUid, nameForOthers, safeColor } from './presence';

test.each(['#abc', '#A1B2C3', '#a1b2c3d4', 'rgb(1,2,3)', 'rgba( 1, 22 ,255, .5 )'])(
  '%s is a colour',
  (color) => {
    expect(safeColor(` ${color} `)).toBe(color);
  },
);

test.each(['red', '#abcd', '#fff; background: url(//x)', 'rgba(1,2,3,2)', 'var(--ink)', null, ['#fff']])(
  '%j is none',
  (value) => expect(safeColor(value)).toBe('#c0392b'),
);

test("a user's colour follows from the id, also past 32 bits", () => {
  const id = '8d1f3c52-0b7e-4a69-9c14-5e2f7a3b6d90';
  // BigInt counts exactly, so it would show if the number arithmetic lost bits.
  const hash = [...id].reduce((sum, letter) => (sum * 31n + BigInt(letter.charCodeAt(0))) % 2n ** 32n, 0n);
  // A single character's hash is its code, so codes 0 to 9 pick the colours directly.
  expect(colorForUid(id)).toBe(colorForUid(String.fromCharCode(Number(hash % 10n))));
  // No id hashes to 0, the first colour; `a` is 97, and 97 % 10 picks index 7.
  expect([colorForUid(null), colorForUid('a')]).toEqual(['#c0392b', '#2c3e50']);
});

test('others see a name, and never a mail address', () => {
  const user = { id: '1', email: 'esther.moore@example.org' };
  const numbered = { id: '2', email: 'light1798400850019@example.org' };
  const names = [{ ...user, user_metadata: { full_name: 'Esther' } }, user, numbered, null].map(
    nameForOthers,
  );
  expect(names).toEqual(['Esther', 'esther.moore', 'light', 'Member']);
});
