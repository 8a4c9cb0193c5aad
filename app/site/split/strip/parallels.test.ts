/*
 * Checks `parallelsOf` against a table with one verse, in both ways of naming it and with names
 * that lead to no entry.
 */
import { expect, test } from 'vitest';
import { parallelsOf } from './parallels';

const psalms = [1, 2, 3, 4, 5, 6].map((psalm) => `PSA|${psalm}:1`);
/**
 * Ten entries: nine without the duplicate, eight without the verse itself. The limit of six then
 * drops the last two psalms.
 */
const table = { 'ACT|2:38': ['JHN|3:16-18', 'ACT|2:38', '1CO|13:4', '1CO|13:4', ...psalms] };

test.each(['ACT.2.38', ' ACT|2:38 '])('%j has six parallels, each once, and is none of them', (verse) => {
  const parallels = parallelsOf(verse, table);
  expect(parallels.map(({ ref }) => ref).join()).toBe(
    'John 3:16,1 Corinthians 13:4,Psalms 1:1,Psalms 2:1,Psalms 3:1,Psalms 4:1',
  );
  expect(parallels[0]).toEqual({ passage: 'John 3:16-18', ref: 'John 3:16', canonical: 'JHN.3.16' });
});

test.each(['Acts 2:38', 'act.2.38', 'ACT.2', 'GEN.1.1', 'constructor'])('%j has none', (verse) => {
  expect(parallelsOf(verse, table)).toEqual([]);
});
