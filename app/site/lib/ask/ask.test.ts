/*
 * Tests the ask service's client from `fetch` upwards, without a network: `serve` replaces `fetch`
 * with one that streams given chunks. The tests then read the reply through `ask`, `streamRecords`
 * or `postForText`, and compare the text, the tool calls or the kind of the error. They cover how
 * a stream is cut, what counts as a record, and each way in which a request can fail.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { ask } from './ask';
import { postForText } from './request';
import { type StreamOptions, streamRecords } from './stream';

const QUESTION = { question: 'What is love?', verses: [] };
const bytesOf = (text: string) => new TextEncoder().encode(text);

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

/** Every request gets these chunks, each by itself. */
function serve(chunks: (string | Uint8Array)[], { status = 200, ending = 'close' } = {}) {
  // Collects the signal of each request, so that a test can see whether the client has hung up.
  const signals: AbortSignal[] = [];
  vi.stubGlobal('fetch', async (_: string, { signal }: { signal: AbortSignal }) => {
    signals.push(signal);
    const body = new ReadableStream({
      start(stream) {
        for (const chunk of chunks) stream.enqueue(typeof chunk === 'string' ? bytesOf(chunk) : chunk);
        if (ending === 'close') stream.close();
        if (ending === 'break') stream.error(new TypeError('network error'));
        // The body stays open until the request is aborted, and then fails with the reason of the
        // abort, as a real one does.
        if (ending === 'never') signal.addEventListener('abort', () => stream.error(signal.reason));
      },
    });
    return new Response(body, { status });
  });
  return signals;
}

/**
 * Reads the stream to its end; the address doesn't matter, as the stub ignores it.
 */
async function records(options?: StreamOptions) {
  const all = [];
  for await (const record of streamRecords('/api/any', {}, options)) all.push(record);
  return all;
}

test('the answer is the same wherever the network cuts it', async () => {
  // The lines mix both line endings and come with and without a space after the colon. `[DONE]`
  // doesn't end the reading, since the dove after it still counts. Its record also has a tool
  // call, which is dropped because the delta goes first, and the last line has no line break and
  // so is not delivered.
  const bytes = bytesOf(
    'event: x\r\ndata: {"delta":"ἀγάπη "}\r\n\ndata:{"tool_call":{"id":"1","name":"verse"}}\ndata: [DONE]\n' +
      'data: {"delta":"🕊","tool_call":{"id":"2"}}\ndata: {"delta":"cut off"}',
  );
  // Cuts at every byte, so also inside the two to four bytes of a Greek letter or the dove; the
  // first and the last cut leave one chunk empty.
  for (let cut = 0; cut <= bytes.length; cut++) {
    serve([bytes.slice(0, cut), bytes.slice(cut)]);
    expect(await ask(QUESTION), `cut at ${cut}`).toEqual({
      text: 'ἀγάπη 🕊',
      toolCalls: [{ id: '1', name: 'verse' }],
    });
  }
});

test('what is no record is passed over, unless the caller is strict', async () => {
  // Only `a` and `b` are objects. With the prefix `data: ` the first line is lost too, because it
  // has no space after the colon.
  serve(['data:{"a":1}\n: comment\ndata: null\ndata: 7\ndata:\ndata: {broken\ndata: {"b":2}\n']);
  expect(await records()).toEqual([{ a: 1 }, { b: 2 }]);
  expect(await records({ prefix: 'data: ' })).toEqual([{ b: 2 }]);
  await expect(records({ strict: true })).rejects.toMatchObject({ kind: 'malformed' });
});

test.each([
  ['Method Not Allowed', 405, 'AI error 405'],
  ['{"error":"Too many questions"}', 429, 'Too many questions'],
  ['{"error":""}', 500, 'AI error 500'],
])('the refusal %s fails with its status and body', async (detail, status, message) => {
  // The message is the body's `error` where that has words, else the status; `detail` keeps the
  // whole body in either case.
  serve([detail], { status });
  await expect(ask(QUESTION)).rejects.toMatchObject({ kind: 'status', status, detail, message });
});

test('an error line ends the answer and hangs up', async () => {
  const lines =
    'data: {"delta":"a"}\ndata: {"error":"Rate limited","detail":"try later"}\ndata: {"delta":"b"}\n';
  // The body never ends by itself, so the aborted signal below can only come from the client.
  const signals = serve([lines], { ending: 'never' });
  const onDelta = vi.fn();
  await expect(ask(QUESTION, { onDelta })).rejects.toMatchObject({
    kind: 'service',
    message: 'Rate limited',
    detail: 'try later',
  });
  expect(onDelta.mock.calls).toEqual([['a', 'a']]);
  expect(signals[0]?.aborted).toBe(true);
});

test('a reply that breaks off fails with the words of the browser', async () => {
  serve([], { ending: 'break' });
  await expect(ask(QUESTION)).rejects.toMatchObject({ kind: 'network', message: 'network error' });
});

test('nothing is delivered after a cancel, not even the rest of the chunk', async () => {
  // Both records come in one chunk, so the second has already arrived when the first one's
  // callback cancels.
  serve(['data: {"delta":"a"}\ndata: {"delta":"b"}\n']);
  const cancel = new AbortController();
  const onDelta = vi.fn(() => cancel.abort());
  await expect(ask(QUESTION, { onDelta, signal: cancel.signal })).rejects.toMatchObject({
    kind: 'cancelled',
  });
  expect(onDelta).toHaveBeenCalledOnce();
});

test('the time limit covers the body, and a cancel counts before it', async () => {
  vi.useFakeTimers();
  // `fetch` answers at once and only the body hangs, so a limit that ended with the headers would
  // never strike.
  serve(['data: {"delta":"a"}\n'], { ending: 'never' });
  const cancel = new AbortController();
  const outcomes = Promise.allSettled([
    ask(QUESTION, { timeoutMs: 60_000 }),
    postForText('/api/plan', {}, { timeoutMs: 60_000 }),
    postForText('/api/plan', {}, { timeoutMs: 60_000, signal: cancel.signal }),
  ]);
  // This step lets waiting promises run, so that all three requests are reading their bodies one
  // millisecond before the limit.
  await vi.advanceTimersByTimeAsync(59_999);
  // This one doesn't: the limit strikes and the cancel follows before any promise can settle. The
  // third request thus has both behind it, and must report the cancel.
  vi.advanceTimersByTime(1);
  cancel.abort();
  expect(await outcomes).toMatchObject([
    { reason: { kind: 'timeout', message: 'AI request timed out' } },
    { reason: { kind: 'timeout' } },
    { reason: { kind: 'cancelled' } },
  ]);
});
