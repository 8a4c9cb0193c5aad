import { expect, test } from 'vitest';
import { addressOfPlace, placeLabel } from './places';

test.each([
  ['reader', 'verse:jhn.3.16', '/atlas/', '/read/?ref=John%203%3A16'],
  ['reader', 'verse:1JN.2.3', '/read/', '/read/?ref=1%20John%202%3A3'],
  ['reader', 'verse:JHN.3', '/atlas/', '/read/?ref=John%203'],
  ['reader', 'verse:JHN.3', '/read/', '/read/?ref=John%203'],
  ['reader', 'verse:J&c=9#.3.16', '/atlas/', '/read/'],
  ['builder', 'section:d_1/s_1', '/read/', '/builder/'],
  ['builder', 'section:d_1/s_1', '/builder/', undefined],
  ['strongs', '', '/read/', undefined],
  ['notebook', 'note:1', '/read/', undefined],
  ['//evil.example', 'verse:JHN.3.16', '/read/', undefined],
])('%s at "%s" is followed from %s to %s', (tool, context, path, address) => {
  expect(addressOfPlace({ tool, context }, path)).toBe(address);
});

test.each([
  ['reader', 'verse:JHN.3.16', 'Reader · John 3:16'],
  ['reader', 'verse:1JN.2', 'Reader · 1 John 2'],
  ['wordstudy', '', 'Word Study'],
  ['builder', 'section:d_1/s_1', 'Builder'],
  ['unknown', '', 'Quorvel'],
  ['trainer', 'round', 'trainer · round'],
])('%s at "%s" reads "%s"', (tool, context, label) => {
  expect(placeLabel({ tool, context })).toBe(label);
});
