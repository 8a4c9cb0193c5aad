/*
 * Checks how `apiRequest` turns replies and broken connections into records or failures, with
 * `fetch` stubbed and the clock faked.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { normalizeConfig } from '../../core/plans/normalize';
import { apiRequest } from './protocol';

beforeEach(() => {
  vi.useFakeTimers();
  // An empty window has no `CloudAccount`, so the requests go out with an empty token.
  vi.stubGlobal('window', {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

function ask(answer: (signal: AbortSignal) => Promise<Response>, cancel = new AbortController()) {
  vi.stubGlobal('fetch', (_: string, { signal }: { signal: AbortSignal }) => answer(signal));
  const payload = { action: 'outline', goal: 'Paul', config: normalizeConfig({}) } as const;
  // A rejection becomes the resolved value, so tests can compare failures like replies.
  return apiRequest(payload, 1000, cancel.signal).catch((error: unknown) => error);
}

/**
 * Never answers; it ends only when its signal aborts, with the reason of that abort.
 */
const silence = (signal: AbortSignal) =>
  new Promise<Response>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)));

test.each([
  [405, 'Method Not Allowed', 'The planner returned an unreadable response.', false],
  [502, '<html>', 'The planner returned an unreadable response.', true],
  [500, '', 'The planner request failed (500).', true],
  [200, '{"error":"No","detail":""}', 'No', false],
  [429, '{"error":"Limit","detail":"5 a day","retryable":false}', 'Limit: 5 a day', false],
])('status %i with %j fails', async (status, body, message, retryable) => {
  expect(await ask(async () => new Response(body, { status }))).toMatchObject({ message, retryable });
  // The time-out must be cleared once an answer is there.
  expect(vi.getTimerCount()).toBe(0);
});

test.each(['', 'null'])('the body %j is an empty reply', async (body) => {
  expect(await ask(async () => new Response(body))).toEqual({});
});

test('silence, a broken line and a cancel are told apart, and the cancel outranks the time-out', async () => {
  const cancel = new AbortController();
  const broken = await ask(() => Promise.reject(new TypeError()));
  const failures = [ask(silence), broken, ask(silence, cancel)];
  // Both silent requests reach their limit here. The cancel follows before either rejection is
  // handled, so the third must still report `cancelled`.
  vi.advanceTimersByTime(1000);
  cancel.abort();
  expect(await Promise.all(failures)).toMatchObject([
    { code: 'timeout', retryable: true },
    { code: 'network', retryable: true },
    { code: 'cancelled', retryable: false },
  ]);
});
