/*
 * Checks the finished table of word kinship by examples: a word that people use of the same thing
 * must have a share above 0.5, and an unrelated one a share below 0.3.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { type AkinWords, kinshipWith, tellingForms } from '../app/site/lib/bible/akin-words';
import { parseDataFile } from '../app/site/lib/bible/data-file';
import { SITE } from '../tools/testing/built';

const akin = parseDataFile<AkinWords>(readFileSync(`${SITE}/sermon/akin_words.js`, 'utf8'), 'AKIN_WORDS');

test.each([
  ['marriage', 'wedding', 'grieving'],
  ['money', 'coin', 'bread'],
  ['alcohol', 'beer', 'storm'],
  ['cancer', 'hospital', 'wedding'],
  ['poverty', 'homeless', 'angel'],
])('"%s" is akin to "%s", and not to "%s"', (word, same, other) => {
  const kinship = kinshipWith(word, akin);
  // A word without telling forms, or missing from the kinship, counts as 0.
  const shareOf = (one: string) => kinship.get(tellingForms(one)[0] ?? '') ?? 0;
  expect(shareOf(same)).toBeGreaterThan(0.5);
  expect(shareOf(other)).toBeLessThan(0.3);
});
