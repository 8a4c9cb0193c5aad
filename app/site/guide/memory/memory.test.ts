/*
 * Checks the guide's memory as plain values: `asked` folds questions into the empty memory through
 * `withInteraction`, and the tests look at the lists and the summary that result. The shared
 * `checkMerge` covers the merging of two memories.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { type GuideMemory, memoryStore, withInteraction, withName, withPreference } from './memory';

const { empty, parse } = memoryStore;
const asked = (...questions: [topic: string, page?: string][]) =>
  questions.reduce((memory, [topic, page = 'Reader']) => withInteraction(memory, topic, page), empty);

// A memory merges as a whole, so it counts as a single id. Two of the samples share the time 2, to
// cover a tie.
checkMerge(
  'what the guide remembers',
  { ...memoryStore, ids: ({ lastSeen }) => (lastSeen > 0 ? ['the memory'] : []) },
  {
    earlier: { ...asked(['What is grace?']), lastSeen: 1 },
    later: { ...asked(['Who was Boaz?']), lastSeen: 2 },
    'as late': { ...asked(['Where is Ur?']), lastSeen: 2 },
  },
);

test('the questions and pages make a summary of a few sentences', () => {
  // The second "Reader" directly follows the first and adds no page.
  const memory = asked(['What is\n  grace? '], ['Who was Boaz', 'Reader'], ['And Ruth', 'Explorer']);
  expect(memory.topics).toEqual(['What is grace?', 'Who was Boaz', 'And Ruth']);
  expect(memory.summary).toBe(
    'Previously visited: Reader, Explorer. Recently asked about: What is grace?, Who was Boaz, And Ruth.',
  );
  const named = withPreference(withName(memory, ' Anna '), 'Paul’s letters');
  expect(named.summary).toMatch(/^User: Anna\. Previously .* Interests: Paul’s letters\.$/);
  // `toBe` asks for the very same object: a known preference must not even renew `lastSeen`.
  expect(withPreference(named, ' Paul’s letters ')).toBe(named);
  expect(withName(named, '').summary).not.toContain('User');
});

test('it forgets the oldest question, and its summary stays short', () => {
  // Each question has over 120 characters and is cut to 80. Of the 21, number 0 drops out, so the
  // list begins with "1 ".
  const questions = Array.from({ length: 21 }, (_, index) => [`${index} ${'why '.repeat(30)}`] as [string]);
  const { topics, summary } = asked(...questions);
  expect([topics.length, topics[0]?.length, topics[0]?.slice(0, 2)]).toEqual([20, 80, '1 ']);
  expect(summary.length).toBeLessThanOrEqual(500);
  expect(summary).toMatch(/\S…$/);
});

// The object whose `toString` is no function would throw if it were turned into text, so entries
// have to be sorted out by type.
test.each<[string, unknown, Partial<GuideMemory>]>([
  ['nothing', undefined, {}],
  ['a list', [1], {}],
  [
    'members of the wrong kind',
    { topics: 'grace', lastSeen: '5', name: 7, preferences: ['Ruth', { toString: 1 }, null] },
    { preferences: ['Ruth'] },
  ],
])('of a stored memory that is %s, it takes what it can', (_, stored, expected) => {
  expect(parse(stored)).toEqual({ ...empty, ...expected });
});
