/*
 * Checks that `answerOf` gives up on a silent service, and that `allRowsOf` gathers rows that are
 * refused in one go. Where the limit matters, `AbortSignal.timeout` is replaced, so that nobody
 * waits 20 seconds.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { allRowsOf, answerOf } from './answer';

test('a request that the service never answers fails in the end, be it for one row or for many', async () => {
  const timeout = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort());
  onTestFinished(() => timeout.mockRestore());
  let isEnded = false;
  const request = {
    abortSignal(signal: AbortSignal) {
      isEnded = signal.aborted;
      return this;
    },
    // biome-ignore lint/suspicious/noThenProperty: the client's requests are sent by it.
    then(answer: (found: object) => void) {
      // Answers only if `answerOf` has passed on the aborted signal; otherwise the promise would
      // stay open.
      if (isEnded) answer({ data: null, error: { message: 'TimeoutError' }, status: 0 });
    },
  };
  await expect(answerOf(request as never)).rejects.toThrow("The session can't be reached.");
});

test('it fails in the end, too, where the client is still waiting for a new token', async () => {
  const limit = new AbortController();
  const timeout = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(limit.signal);
  onTestFinished(() => timeout.mockRestore());
  const answer = answerOf({ abortSignal: () => new Promise(() => {}) });
  limit.abort();
  await expect(answer).rejects.toThrow("The session can't be reached.");
});

test('rows that are too long to come at once come a few at a time', async () => {
  const rows = Array.from({ length: 1500 }, (_, row) => row);
  // The ends are inclusive: 1000 rows are refused (999), then 250 (249), and 63 (62) pass. After
  // 23 full portions, 1449 rows, the last has 51 and ends the loop.
  const range = (from: number, to: number) => ({
    abortSignal: async () =>
      to - from < 100
        ? { data: rows.slice(from, to + 1), error: null, status: 200 }
        : { data: null, error: { message: 'That is too much text at once.', code: '54000' }, status: 413 },
  });
  expect(await allRowsOf({ range })).toEqual(rows);
});
