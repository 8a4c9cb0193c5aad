/*
 * Holds `safeLink` to its two outcomes: the trimmed address itself, or `undefined`.
 */
import { expect, test } from 'vitest';
import { safeLink } from './safe-link';

test.each([
  '/read/#b=JHN&c=3&v=16',
  '#plan=biy',
  'https://example.org/wiki/File:Tel_Dan.jpg?a=1&b=2',
  'HTTP://example.org',
  'mailto:anna@example.org',
])('%s becomes a link as it stands', (address) => {
  expect(safeLink(` ${address}\n`)).toBe(address);
});

test.each([
  'javascript:alert(1)',
  ' JaVaScRiPt:alert(1)',
  'java\tscr\nipt:alert(1)',
  '\u0001javascript:alert(1)',
  '\u00a0javascript:alert(1)',
  'data:text/html,<script>alert(1)</script>',
  'blob:http://localhost/1',
  'file:///etc/passwd',
  'https://quorvel.example@elsewhere.example/',
  '/friends/requests',
  'https://',
  ' ',
  null,
  { toString: () => '/read/' },
])('%j becomes no link', (address) => {
  expect(safeLink(address)).toBeUndefined();
});
