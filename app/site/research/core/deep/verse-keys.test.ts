/*
 * Checks that keys in odd case, padded or with leading zeros still get a readable label, and that
 * an unreadable one is its own label.
 */
import { expect, test } from 'vitest';
import { labelOf, passageNamed, readerLink } from './verse-keys';

test.each([
  [' psalms.023.1 ', 'Psalms 23:1'],
  ['1PE.3.21', '1 Peter 3:21'],
  ['ACT.10.44-48', 'Acts 10:44-48'],
  ['XYZ.1.1', 'XYZ.1.1'],
])('the key %s is labelled %s', (canonical, label) => expect(labelOf({ canonical, ref: '' })).toBe(label));

// The reference wins where it reads as a passage, since a key may name just its first verse.
test.each([
  ['ACT.2.38', 'Acts 2:38', '#b=ACT&c=2&v=38'],
  ['ACT.10.44', 'Acts 10:44-48', '#b=ACT&c=10&v=44-48'],
  ['ACT.10.44-48', 'the outpouring', '#b=ACT&c=10&v=44-48'],
  ['ACT.3.1', 'Acts 3', '#b=ACT&c=3'],
  ['', 'Acts 3', undefined],
])('the key %s of "%s" leads to %s', (canonical, ref, hash) => {
  const passage = passageNamed({ canonical, ref });
  expect(passage && readerLink(passage)).toBe(hash && `/read/${hash}`);
});
