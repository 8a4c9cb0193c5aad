/*
 * Checks that `readableJson` puts U+FFFD for half characters and nulls, and leaves whole emoji,
 * typed escapes and other control characters alone.
 */
import { expect, test } from 'vitest';
import { readableJson } from './readable-json';

test.each([
  ['the first half of an emoji', 'cut \ud83d', 'cut \ufffd'],
  ['the second half', '\udcd6 cut', '\ufffd cut'],
  ['a null', 'a\0b', 'a\ufffdb'],
  ['half an emoji after a backslash', '\\\ud83d', '\\\ufffd'],
  ['a whole emoji', '📖 \ud83d📖', '📖 \ufffd📖'],
  ['escapes that somebody typed', '\\u0000 \\ud83d \\\\ud83d', '\\u0000 \\ud83d \\\\ud83d'],
  ['other control characters', '\n\u0001"', '\n\u0001"'],
])('%s, as a name and as a value', (_, text, sent) => {
  // Parsing the result again compares what a reader would get, not how it was escaped.
  expect(JSON.parse(readableJson(JSON.stringify({ [text]: text })))).toEqual({ [sent]: sent });
});
