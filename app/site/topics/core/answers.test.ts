/*
 * Checks that a topic among the answers moves ahead of the search's own order when the text tells
 * of a trouble: ADULTERY, found second, comes out first.
 */
import { expect, test } from 'vitest';
import { topicsWithAnswers } from './answers';
import type { TopicMatch } from './search';

test('what somebody suffers comes before what they need', async () => {
  const [comfort, adultery] = [{ name: 'COMFORT' }, { name: 'ADULTERY' }] as [TopicMatch, TopicMatch];
  // With a verse in front, no topic's name replaces the text in a second search; the topic behind
  // it marks ADULTERY as what is suffered.
  const answers = [
    { ref: 'Psalms 34:18', text: '' },
    { topic: 'ADULTERY', count: 172 },
  ];
  const { matches } = await topicsWithAnswers(
    'my husband cheated on me',
    () => ({ matches: [comfort, adultery] }),
    async () => answers as never,
  );
  expect(matches).toEqual([adultery, comfort]);
});
