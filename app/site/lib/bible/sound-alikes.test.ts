/*
 * Runs asMeantByEar over the built site's Bible text, with phrases it has to mend and others it
 * has to leave alone.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { books } from './books';
import { numbered } from './numbered-text';
import { asMeantByEar } from './sound-alikes';

// A word is judged by its neighbours in the text numbered so far, so this comes before the cases.
for (const { vfile } of books) numbered(JSON.parse(readFileSync(`${SITE}/sermon/${vfile}`, 'utf8')));

test.each([
  ['blessed are the pour in spirit', 'blessed are the poor in spirit'],
  ['the bred of life', 'the bread of life'],
  ['The sun of man', 'The son of man'],
  ['adam and eave', 'adam and eve'],
  ['sewing and reaping', 'sowing and reaping'],
])('"%s" is meant to be "%s"', (typed, meant) => {
  expect(asMeantByEar(typed)).toBe(meant);
});

// A likeness in sound isn't enough: without better support from the neighbouring words, the typed
// one stays.
test.each([
  'what did the high priest wear',
  'my pastor is leaving',
  'feeling week and tired',
  'the sun is shining today',
  'devil thrown in the lake of fire',
  'a cane for my grandfather',
  'weeping and wailing',
])('"%s" means what it says', (typed) => {
  expect(asMeantByEar(typed)).toBe(typed);
});
