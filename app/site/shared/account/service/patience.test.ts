/*
 * Drives `askPatiently` with a stubbed `fetch` and stubbed time limits, so that minutes pass
 * without waiting. `onSlowLine` keeps the running limits and the open answers. A test asks first,
 * then lets pieces come or minutes pass, and reads from `ended` what finished and in which order.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { askPatiently } from './patience';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/** A service whose answers come piece by piece, and a clock that goes on by whole minutes. */
function onSlowLine() {
  const limits: AbortController[] = [];
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => {
    const limit = new AbortController();
    limits.push(limit);
    return limit.signal;
  });
  const answers = new Map<string, ReadableStreamDefaultController<Uint8Array>>();
  vi.stubGlobal('SERVICE_IDENTITY', '');
  vi.stubGlobal('fetch', async (address: string, { signal }: { signal: AbortSignal }) => {
    const body = new ReadableStream<Uint8Array>({
      start(controller) {
        answers.set(address, controller);
        // As with a real `fetch`, aborting breaks off the body too, and whoever reads it gets the
        // reason.
        signal.addEventListener('abort', () => controller.error(signal.reason));
      },
    });
    return new Response(body);
  });
  // Lets the promise callbacks that are already due run before the test looks.
  const rest = () => new Promise((resolve) => setImmediate(resolve));
  const ended: string[] = [];
  return {
    ended,
    async ask(address: string, body?: string) {
      askPatiently(address, { body }).then(
        ({ text }) => ended.push(`${address}: ${text}`),
        () => ended.push(`${address} ended`),
      );
      await rest();
    },
    async come(address: string, piece: string, isLast = false) {
      answers.get(address)?.enqueue(new TextEncoder().encode(piece));
      if (isLast) answers.get(address)?.close();
      await rest();
    },
    async passMinute() {
      // `splice` empties the list first: a request that outlasts this minute sets a new limit at
      // once, which must wait for the next.
      for (const limit of limits.splice(0)) limit.abort();
      await rest();
    },
  };
}

test('an answer may take many minutes as long as it flows, and those behind it wait for it; silence ends them', async () => {
  const { ended, ask, come, passMinute } = onSlowLine();
  for (const address of ['silent', 'sermons', 'notes']) await ask(address);
  for (const piece of ['Ruth ', 'gleans ', 'barley']) {
    await come('sermons', piece);
    await passMinute();
  }
  expect(ended).toEqual(['silent ended']);
  await come('sermons', '.', true);
  expect(ended).toEqual(['silent ended', 'sermons: Ruth gleans barley.']);
  // The last piece of `sermons` gave `notes` one more silence. This minute uses it up, and the
  // next ends the request.
  await passMinute();
  expect(ended).toHaveLength(2);
  await passMinute();
  expect(ended).toEqual(['silent ended', 'sermons: Ruth gleans barley.', 'notes ended']);
});

test('what is long has the time to leave', async () => {
  const { ended, ask, come, passMinute } = onSlowLine();
  // 500,000 characters at 250,000 a silence make two silences to outlast. The answer comes after
  // the second, and a third would have ended the request.
  await ask('save', 'x'.repeat(500_000));
  await passMinute();
  await passMinute();
  await come('save', 'saved', true);
  expect(ended).toEqual(['save: saved']);
});
