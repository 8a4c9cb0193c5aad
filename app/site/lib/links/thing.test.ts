/*
 * Checks that references in the spelling of various tools come out in one form, and which name and
 * text a resource gets from the fields it has.
 */
import { expect, test } from 'vitest';
import type { Resource } from './resource';
import { passagesIn, thingOf } from './thing';

// Remarks in brackets go before anything is read, so `(church tradition)` leaves an empty string.
test.each([
  ['1 Kgs. 5:1–12', '1 Kings 5:1-12'],
  ['Josh. 3–6', 'Joshua 3-6'],
  ['Gen. 11:28,31; 15:7', 'Genesis 11:28, 31; 15:7'],
  ['Ezra 6:2 (Achmetha); Jonah; Nah. 1:1', 'Ezra 6:2; Nahum 1:1'],
  ['EXO 12:41; EXO 14:21', 'Exodus 12:41; 14:21'],
  ['JHN.3.16', 'John 3:16'],
  ['(church tradition)', ''],
])('the passages of %j are %j', (written, passages) => {
  expect(passagesIn(written)).toBe(passages);
});

const agape = { lemma: 'ἀγάπη', translit: 'agápē', gloss: 'love', def: 'affection' };

// Without a title, `Tyre` is named by its `text`, which then isn't repeated as what it says.
// `Angel` has no number, so its name is the gloss alone.
test.each<[Resource, string, string]>([
  [{ type: 'verse', ref: 'Rom 8:28', text: 'And we know' }, 'Romans 8:28', 'And we know'],
  [{ type: 'passage', id: 'John 3' }, 'John 3', ''],
  [{ type: 'word', id: 'G26', meta: agape }, 'G26 · ἀγάπη (agápē) — love', 'affection'],
  [{ type: 'word', id: 'Angel', text: 'Angel' }, 'Angel', ''],
  [
    { type: 'event', title: 'Pentecost', text: 'Tongues of fire', ref: 'Acts 2' },
    'Pentecost',
    'Tongues of fire',
  ],
  [{ type: 'place', id: 'Tyre', text: 'Tyre', ref: '1 Kgs. 5:1' }, 'Tyre', ''],
  [{ type: 'topic', id: 'HOPE' }, 'HOPE', ''],
  [{}, '', ''],
])('%j is called %j', (resource, name, text) => {
  expect(thingOf(resource)).toMatchObject({ name, text });
});
