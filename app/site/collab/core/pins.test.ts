import { expect, test } from 'vitest';
import { addressOfPin } from './pins';

test.each([
  ['Passage Guide', 'Acts 2:38', '/explorer/#pg=Acts%202%3A38'],
  ['Doctrine Trace', 'the new birth', '/explorer/?mode=trace&q=the%20new%20birth'],
])('what a %s was asked can be asked again', (source_tool, ref, address) => {
  expect(addressOfPin({ kind: 'ai_result', ref, payload: {}, source_tool })).toBe(address);
});

test.each([
  ['verse', 'LUK.15.11-32', {}, '/read/#ref=Luke%2015%3A11-32'],
  ['verse', 'Psalms 23', {}, '/read/#ref=Psalms%2023'],
  ['topic', 'Of God', { topic: 'GRACE' }, '/explorer/?topic=GRACE'],
  ['strongs_entry', 'G26', {}, '/strongs/?s=G26'],
  ['word_study', 'Grace', { id: 'grace' }, '/wordstudy/?e=grace'],
  ['place', 'Nineveh', { tool: 'assyria' }, '/atlas/#tool=assyria&place=Nineveh'],
  [
    'place',
    'Antioch',
    { tool: 'paul', visit: 'Acts 14:26' },
    '/atlas/#tool=paul&place=Antioch&visit=Acts%2014%3A26',
  ],
  ['event', 'Day of Pentecost', { id: 'pentecost' }, '/timeline/#event=pentecost'],
  ['event', 'Day of Pentecost', {}, ''],
  ['text', 'a thought', {}, ''],
])('a pinned %s "%s" %o leads to %s', (kind, ref, payload, address) => {
  expect(addressOfPin({ kind, ref, payload, source_tool: '' })).toBe(address);
});
