/*
 * Runs short sequences of events through next, beginning in the loading phase, and checks only the
 * phase that results.
 */
import { expect, test } from 'vitest';
import { next, type PlayerEvent, type PlayerState } from './state';

test.each<[story: string, events: PlayerEvent['type'][], phase: PlayerState['phase']]>([
  ['a recording that had to wait goes on', ['sounding', 'waiting', 'sounding'], 'playing'],
  ['paused before anything was heard', ['pause'], 'paused'],
  ['the voice still reports itself after the pause', ['sounding', 'pause', 'sounding', 'waiting'], 'paused'],
  ['resumed, though there is no sound yet', ['pause', 'resume', 'waiting'], 'loading'],
  ['stopped, whatever is pressed or heard afterwards', ['stop', 'resume', 'sounding', 'pause'], 'idle'],
])('%s', (_, events, phase) => {
  const start: PlayerState = { phase: 'loading' };
  // The cast is needed because start, verse and time events carry more than a type; none of those
  // occur in these sequences.
  expect(events.reduce((state, type) => next(state, { type } as PlayerEvent), start).phase).toBe(phase);
});
