/*
 * Checks that a list keeps an item's usual preview unless the searched words stand only deeper in
 * its text, and then starts shortly before them.
 */
import { expect, test } from 'vitest';
import { previewOf } from './found-preview';

/**
 * Nine times 28 characters put “He knew it” 252 characters into its line, far enough for the
 * preview to start with “…”.
 */
const opening = 'We begin where Paul begins. '.repeat(9);
const sermon = {
  title: 'All things',
  preview: 'We begin where Paul begins.',
  words: () =>
    `All things\nHope\n${opening}He knew it: God works in all of it.\nThe walls of **Jericho** fell.`,
};

test.each([
  ['', sermon.preview],
  ['Paul begins', sermon.preview],
  ['all things', sermon.preview],
  ['God works in all of it', '… Paul begins. He knew it: God works in all of it. The walls of Jericho fell.'],
  ['works knew', '… Paul begins. He knew it: God works in all of it. The walls of Jericho fell.'],
  ['jerico', 'The walls of Jericho fell.'],
  ['Romans 8:28', sermon.preview],
])('of a sermon that a search for "%s" has found, a list says "%s"', (query, preview) => {
  expect(previewOf(sermon, query)).toBe(preview);
});
