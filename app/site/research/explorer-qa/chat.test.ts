/*
 * Drives the chat loop with a scripted model and two small tools, and checks what the model is
 * sent and what the listener hears. Each test gives converse() one list of steps per request:
 * strings are streamed, numbers are pauses, and objects are tool calls. Time is faked, so pauses
 * cost nothing and limits can be tested to the millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { AskMessage, AskToolCall } from '../../lib/ask/ask';
import { type Backend, createChat } from './chat';
import type { Tool, ToolResult } from './tools';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const after = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

const tools: Record<string, Tool> = {
  // Gives back the result that the call itself carries, after its wait, so a test decides both
  // what a tool returns and when.
  echo: async ({ result, wait = 0 }) => after(Number(wait)).then(() => (result ?? {}) as ToolResult),
  broken: () => Promise.reject(new Error('HTTP 503')),
};
const echo = (id: string, args?: object): AskToolCall => ({ id, name: 'echo', args });

/** Asks a model that gives these replies, the last again and again. A number in one is a pause. */
async function converse(...replies: (string | number | AskToolCall)[][]) {
  const requests: AskMessage[][] = [];
  const heard: string[] = [];
  const backend: Backend = async (messages, { onDelta }) => {
    // push returns the new length, so one less is the index of this request. Past the end of the
    // script the last reply is repeated.
    const steps = replies[requests.push(messages) - 1] ?? replies.at(-1) ?? [];
    for (const step of steps) {
      if (typeof step === 'number') await after(step);
      if (typeof step === 'string') onDelta?.(step);
    }
    const text = steps.filter((step) => typeof step === 'string').join('');
    return { text, toolCalls: steps.filter((step) => typeof step === 'object') };
  };
  // Frozen, so that a loop which added its messages to the caller's own list would throw.
  const question = Object.freeze([{ role: 'user', content: 'Why?' }]) as AskMessage[];
  // A failure becomes its message, which tests compare like any outcome. It is caught before the
  // timers run, so the rejection is never left unhandled.
  const outcome = createChat(backend, tools)(question, {
    onDelta: (fragment) => heard.push(fragment),
    onTool: (name, _, result) => heard.push(`${name} ${JSON.stringify(result)}`),
  }).catch((error: Error) => error.message);
  await vi.runAllTimersAsync();
  return { outcome: await outcome, requests, heard };
}

test('five calls run side by side, and are answered in the order in which they were made', async () => {
  const slow = echo('slow', { result: { n: 1 }, wait: 50 });
  // Plain objects inherit a member called 'constructor', so a bare lookup by name would find
  // something. It has to be answered as an unknown tool.
  const calls = [slow, echo('bare'), { id: 'odd', name: 'constructor' }, { id: 'bad', name: 'broken' }];
  // The sixth call is one too many: it is neither run nor listed in the assistant's message.
  const { outcome, requests, heard } = await converse([...calls, echo('5th'), echo('6th')], ['Because.']);
  const [, assistant, ...answers] = requests[1] ?? [];

  expect(outcome).toEqual({ text: 'Because.', model: 'gemini-2.5-flash' });
  expect(assistant).toMatchObject({ role: 'assistant', content: null, tool_calls: { length: 5 } });
  expect(assistant?.tool_calls?.[1]).toEqual({
    id: 'bare',
    type: 'function',
    function: { name: 'echo', arguments: '{}' },
  });
  expect(answers.map(({ role, tool_call_id, content }) => `${role} ${tool_call_id} ${content}`)).toEqual([
    'tool slow {"n":1}',
    'tool bare {}',
    'tool odd {"error":"Unknown tool: constructor"}',
    'tool bad {"error":"HTTP 503"}',
    'tool 5th {}',
  ]);
  // A tool is heard with null when it starts and with its result when it ends. The starts follow
  // the order of the calls, while the slow one, which waits 50 ms, ends last. The unknown tool
  // isn't heard at all.
  expect(heard.join(', ')).toBe(
    'echo null, echo null, broken null, echo null, broken {"error":"HTTP 503"}, echo {}, echo {}, echo {"n":1}, Because.',
  );
});

// Text is held back for the first 600 ms of a reply: after 599 ms 'a' and 'b' still come as one
// 'ab', while at 601 ms what was held is let out and the rest streams. The last case shows that
// the next reply is held back afresh.
test.each([
  ['a quick answer comes in one piece', [['a', 599, 'b']], ['ab']],
  ['a slow one streams after 600 ms', [['a', 'b', 601, 'c', 'd']], ['ab', 'c', 'd']],
  ['a quick preamble never shows', [['Let me see', echo('1')], ['a']], ['echo null', 'echo {}', 'a']],
  [
    'a slow one does',
    [
      ['Let me see', 601, echo('1')],
      ['a', 'b'],
    ],
    ['Let me see', 'echo null', 'echo {}', 'ab'],
  ],
])('%s', async (_, replies, heard) => {
  expect((await converse(...replies)).heard).toEqual(heard);
});

test('long results are cut to the budget, a list by whole items', async () => {
  const results = [
    { text: 'x'.repeat(3000) },
    { results: Array(40).fill('y'.repeat(97)) },
    { results: ['z'.repeat(3000), 'z'] },
  ];
  const { requests } = await converse(
    results.map((result) => echo('id', { result })),
    ['Done.'],
  );
  // The first two messages are the question and the assistant's calls; the tools' answers follow.
  const [text, list, oneTooLong] = (requests[1] ?? []).slice(2).map(({ content }) => content ?? '');
  expect(text).toBe(`${JSON.stringify(results[0]).slice(0, 2500)}...[truncated]`);
  // Each item takes 100 characters with its quotes and comma. With 25 of them the JSON would have
  // 2513 characters, over the budget of 2500, so 24 remain.
  expect(JSON.parse(list ?? '')).toEqual({ results: Array(24).fill('y'.repeat(97)), _trimmed: true });
  // Not even the first item fits here, so the JSON is cut as plain text.
  expect(oneTooLong).toMatch(/^.{2500}\.\.\.\[truncated\]$/);
});

test('a model that keeps calling tools is nudged from the sixth turn on, and then given up', async () => {
  const { outcome, requests } = await converse([echo('again')]);
  const nudges = requests.map(
    (messages) => messages.filter(({ content }) => content?.includes('enough tools')).length,
  );
  // Ten requests are made. The first six carry no nudge, and each later one adds its own to those
  // before. The rising counts also need a separate list per request, since one shared list would
  // show the same count throughout.
  expect(nudges).toEqual([0, 0, 0, 0, 0, 0, 1, 2, 3, 4]);
  expect(outcome).toMatch('did not come to an answer');
});
