/*
 * Checks the corpus data itself: its keys against the Bible's verses, and its size and tags
 * against fixed figures, which have to change with the JSON.
 */
import { expect, test } from 'vitest';
import { verses } from '../../../../tools/testing/bible';
import corpus from '../doctrine-corpus.json';

const rows = Object.entries(corpus);
/**
 * Counts how often each value occurs: ['a', 'b', 'a'] gives { a: 2, b: 1 }.
 */
const tally = (keys: (string | number)[]) =>
  Object.fromEntries(keys.map((key) => [key, keys.filter((other) => other === key).length]));

test('every key is a verse of the Bible, and has no tag twice', () => {
  expect(rows.filter(([key, tags]) => !verses.has(key) || new Set(tags).size < tags.length)).toEqual([]);
});

test('the corpus keeps its size and its eight tags', () => {
  // 239 + 2·84 + 3·4 + 5·1 makes 424 tags, the same sum as that of the eight counts below.
  expect(tally(rows.map(([, tags]) => tags.length))).toEqual({ 1: 239, 2: 84, 3: 4, 5: 1 });
  expect(new Set(rows.map(([key]) => key.slice(0, 3))).size).toBe(54);
  expect(tally(rows.flatMap(([, tags]) => tags))).toEqual({
    oneness_of_god: 49,
    acts_2_38_pattern: 15,
    jesus_name_baptism: 42,
    holy_ghost_evidence: 97,
    holiness_standard: 53,
    godhead_fullness: 57,
    repentance: 61,
    new_birth: 50,
  });
});
