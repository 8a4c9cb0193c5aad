/*
 * Checks the log's rules on plain values, without a page: which events count as repeats, what is
 * left of a broken store, and how two logs merge.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { type ActivityEvent, activityForm, asState, withEvent } from './activity';

const event = (id: string, ts: number, kind = 'reader_open', payload = {}): ActivityEvent => ({
  id,
  kind,
  payload,
  ts,
});

// The log's one event happened at 0, so 60,000 ms later is still a repeat and 60,001 is not. The
// last two cases come after 1 ms, to show that another ref or kind is enough by itself.
test.each([
  ['the same passage within a minute', event('b', 60_000, 'reader_open', { ref: 'John 3' }), false],
  ['the same passage later', event('b', 60_001, 'reader_open', { ref: 'John 3' }), true],
  ['another passage', event('b', 1, 'reader_open', { ref: 'John 4' }), true],
  ['another kind', event('b', 1, 'strongs_lookup', { ref: 'John 3' }), true],
])('%s', (_, next, added) => {
  const log = { events: [event('a', 0, 'reader_open', { ref: 'John 3' })] };
  expect(withEvent(log, next) !== undefined).toBe(added);
});

// passage_guide has no entry in sameThing, so even the same ref at the same time makes no repeat.
test('a kind that names nothing to compare is always logged', () => {
  const guide = (id: string) => event(id, 1, 'passage_guide', { ref: 'John 3' });
  expect(withEvent({ events: [guide('a')] }, guide('b'))?.events).toHaveLength(2);
});

test('a broken store loses only what is broken', () => {
  const whole = event('a', 1);
  expect(asState({ events: [null, whole, 'b'] })).toEqual({ events: [whole] });
  expect([asState(null), asState({ events: {} })]).toEqual([{ events: [] }, { events: [] }]);
});

/**
 * Both logs have "a" at the same time, "b" is later in the remote one, and "c" is only there.
 */
const local = { events: [event('a', 5, 'local'), event('b', 3, 'local')] };
const remote = { events: [event('b', 4, 'remote'), event('a', 5, 'remote'), event('c', 5, 'remote')] };

checkMerge('the log', activityForm, { local, remote });

test('merged logs keep the later version of each event, newest first, and no more than 500', () => {
  const { merge } = activityForm;
  expect(merge(local, remote).events.map(({ id, ts }) => `${id} ${ts}`)).toEqual(['a 5', 'c 5', 'b 4']);
  // None of these ids occurs in the local log, so 503 different events are cut down to 500.
  const many = { events: Array.from({ length: 501 }, (_, index) => event(`e${index}`, index)) };
  expect(merge(many, local).events).toHaveLength(500);
});
