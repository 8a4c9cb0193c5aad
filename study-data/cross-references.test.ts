import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../app/site/lib/bible/books';
import { parseDataFile } from '../app/site/lib/bible/data-file';
import type { CrossReferences } from '../app/site/topics/core/topic-files';
import { readBook } from './bible';
import { rank } from './cross-references/rank';

const all = parseDataFile<CrossReferences>(readFileSync('build/app/site/sermon/xrefs.js', 'utf8'), 'XREFS');

test('every verse refers to other verses that exist, each once', () => {
  const verses = new Set(
    books.flatMap((book) =>
      readBook('build/app/site/strongs/v', book).map(([c, v]) => `${book.id}|${c}:${v}`),
    ),
  );
  const isSound = (refs: string[]) =>
    refs.every((ref) => verses.has(ref)) && new Set(refs).size === refs.length;
  expect(Object.entries(all).filter(([verse, refs]) => !isSound([verse, ...refs]))).toEqual([]);
  expect(Object.keys(all)).toHaveLength(30_412);
  expect(Object.values(all).flat().length).toBeGreaterThan(386_000);
});

test.each([
  ['MIC|5:2', 'MAT|2:6'],
  ['JHN|3:16', '1JN|4:9'],
  ['PSA|23:1', 'ISA|40:11'],
])('%s begins with %s', (verse, first) => {
  expect(all[verse]?.[0]).toBe(first);
});

test.each([
  ['equals keep their order', [[2, 0, 1, 2], [], []], [2, 1]],
  ['one that points back leads', [[1, 2], [], [0]], [2, 1]],
  ['so do those with neighbours in common', [[1, 2, 3], [], [3], []], [2, 3, 1]],
])('ranking: %s', (_, links, first) => {
  expect(rank(links)[0]).toEqual(first);
});
