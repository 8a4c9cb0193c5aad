/*
 * Checks which sub-topics and verses are found for a passage, and in what order, on small
 * hand-made tables instead of the loaded files.
 */
import { expect, test } from 'vitest';
import type { Book } from '../../../lib/bible/books';
import { bookById } from '../../../lib/bible/books';
import { writePassage } from '../../../lib/bible/references';
import { rankRelated } from './rank';

const verse = { book: bookById('JHN') as Book, c: 3, v: 16, v2: null };
/**
 * Each list becomes one sub-topic, without a heading, of a single topic.
 */
const topicOf = (...lists: string[][]) => [{ n: 'LOVE', e: lists.map((r) => ({ t: '', r })) }];

// A bare chapter counts as its first verse, so it misses verse 16. Chapter 30 and First John guard
// against matching a mere part of the chapter number or book code.
test.each([
  ['JHN|3:16', true],
  ['JHN|3:14-17', true],
  ['JHN|3:14-16', true],
  ['JHN|3:17-20', false],
  ['JHN|3', false],
  ['JHN|30:16', false],
  ['1JN|3:16', false],
])('a sub-topic with %s holds John 3:16: %s', (ref, holds) => {
  expect(rankRelated([verse], topicOf([ref]), {}).subTopics.length > 0).toBe(holds);
});

test('a book is recognised under its older code', () => {
  expect(
    rankRelated([{ ...verse, book: bookById('EZK') as Book }], topicOf(['EZE|3:16']), {}).subTopics,
  ).toHaveLength(1);
});

test('curated verses come first, then those that share the most sub-topics; none twice, nor the verse itself', () => {
  const topics = topicOf(
    ['JHN|3:16-18', 'JHN|3', 'ROM|5:8', 'EPH|2:4'],
    ['EPH|2:4-5', 'JHN|3:16'],
    ['GEN|1:1'],
  );
  // Verses are told apart by where they begin: Romans 5:8 falls to 5:8-10, while Ephesians 2:4 and
  // 2:4-5 count as one, shared twice. John 3 and 3:16-17 overlap the question and drop out.
  const xrefs = { 'JHN|3:16': ['PSM|2:7', 'JHN|3:16-17', 'ROM|5:8-10', 'ROM|5:8', 'nonsense'] };
  const { verses } = rankRelated([verse], topics, xrefs);
  expect(verses.map(({ citation, shared }) => [writePassage(citation), shared])).toEqual([
    ['Psalms 2:7', undefined],
    ['Romans 5:8-10', undefined],
    ['Ephesians 2:4', 2],
  ]);
});

test('a passage, or several, has the cross-references of all its verses, the closest of each first', () => {
  const xrefs = { 'JHN|3:16': ['ROM|5:8', 'JHN|3:17'], 'JHN|3:17': ['LUK|9:56', 'JHN|12:47'] };
  // The lists are taken in turn: Romans from verse 16, Luke from verse 17, then John 12:47, as
  // John 3:17 is part of what was asked.
  for (const passages of [[{ ...verse, v2: 18 }], [verse, { ...verse, v: 17 }]]) {
    const { verses, subTopics } = rankRelated(passages, topicOf(['JHN|3:17']), xrefs);
    expect(verses.map(({ citation }) => writePassage(citation))).toEqual([
      'Romans 5:8',
      'Luke 9:56',
      'John 12:47',
    ]);
    expect(subTopics).toHaveLength(1);
  }
});
