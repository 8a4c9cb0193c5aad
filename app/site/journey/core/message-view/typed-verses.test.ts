/*
 * Checks how `fieldsOf` parts typed verses into anchors: "7:1" after "Matthew 6:14, 16" takes its
 * book from there, while "16" stays with its chapter.
 */
import { expect, test } from 'vitest';
import { fieldsOf } from './compose';

const typed = { title: '', body: '', category: '', tags: '' };

test.each([
  ['Ephesians 4:32; Matthew 6:14, 16; 7:1', ['Ephesians 4:32', 'Matthew 6:14, 16', 'Matthew 7:1']],
  ['John 3:16, psalm 23, Acts 2:4, 38', ['John 3:16', 'Psalms 23', 'Acts 2:4, 38']],
  ['a psalm, John 3:99', ['a psalm', 'John 3:99']],
  ['Matthew 6:14; a wish', ['Matthew 6:14; a wish']],
])('the verses %j of a message each have a place of their own', (verseRefs, refs) => {
  expect(fieldsOf({ ...typed, verseRefs }).verseRefs.map(({ ref }) => ref)).toEqual(refs);
});
