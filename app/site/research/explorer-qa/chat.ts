import type { AskMessage, AskToolCall, AskTurnReply } from '../../lib/ask/ask';
import { messageOf } from '../../lib/basics/errors';
import { tellAll } from '../../lib/basics/listeners';
import { recordIn } from '../../lib/store/storage';
import type { Tool, ToolResult } from './tools';

export interface ChatOptions {
  /** For each request; a minute unless given. */
  timeoutMs?: number;
  /** Hears the answer as it comes. What it heard before a tool starts was no part of the answer. */
  onDelta?(fragment: string): void;
  /** Hears twice of each call: without a result when it starts, and with it. */
  onTool?(name: string, args: unknown, result: ToolResult | null): void;
}

export interface AskAnswer {
  text: string;
  model: string;
}

/** Sends the conversation, and collects one reply. */
export type Backend = (
  messages: AskMessage[],
  options: Pick<ChatOptions, 'timeoutMs' | 'onDelta'>,
) => Promise<AskTurnReply>;

const MODEL = 'gemini-2.5-flash';
/** Every request carries the whole conversation, so these two keep it within what the service takes. */
const MAX_CALLS = 5;
const RESULT_BUDGET = 2500;
/** From this turn on the model is told to come to an end, and after the last it is no longer asked. */
const MAX_TOOL_TURNS = 6;
const LAST_TURN = 10;
/** How long text is held back: a reply that only calls tools is mostly over by then, and its preamble never shows. */
const HOLD_BACK_MS = 600;

const NUDGE =
  '(You have used enough tools. Now provide your final answer using the verses and lookups gathered above. Do not call any more tools.)';

/** Makes the loop that asks, runs the tools that the model calls, and asks again. */
export function createChat(callBackend: Backend, tools: Record<string, Tool>) {
  async function takeTurn(
    messages: AskMessage[],
    { timeoutMs, onDelta }: ChatOptions,
  ): Promise<AskTurnReply> {
    let held = '';
    let passesThrough = false;
    function release(): void {
      if (held && onDelta) tellAll([onDelta], held);
      held = '';
      passesThrough = true;
    }
    function hear(fragment: string): void {
      held += fragment;
      if (passesThrough) release();
    }

    const timer = setTimeout(release, HOLD_BACK_MS);
    try {
      const reply = await callBackend([...messages], { timeoutMs, onDelta: hear });
      if (reply.toolCalls.length === 0) release();
      return reply;
    } finally {
      clearTimeout(timer);
    }
  }

  /** Runs a tool. Its failure is a result too: the model may try otherwise. */
  async function run({ name = '', args }: AskToolCall, { onTool }: ChatOptions): Promise<ToolResult> {
    const tool = Object.hasOwn(tools, name) && tools[name];
    if (!tool) return { error: `Unknown tool: ${name}` };
    const report = (result: ToolResult | null) => onTool && tellAll([onTool], name, args, result);
    report(null);
    const result = await tool(recordIn(args)).catch((error: unknown) => ({
      error: messageOf(error),
    }));
    report(result);
    return result;
  }

  return async function chat(conversation: AskMessage[], options: ChatOptions = {}): Promise<AskAnswer> {
    const messages = [...conversation];
    for (let turn = 1; ; turn++) {
      const { text, toolCalls } = await takeTurn(messages, options);
      if (toolCalls.length === 0) return { text, model: MODEL };
      if (turn === LAST_TURN) throw new Error('The AI helper did not come to an answer. Please try again.');

      const calls = toolCalls.slice(0, MAX_CALLS);
      const answers = await Promise.all(calls.map(async (call) => answerTo(call, await run(call, options))));
      messages.push(callingMessage(text, calls), ...answers);
      if (turn >= MAX_TOOL_TURNS) messages.push({ role: 'user', content: NUDGE });
    }
  };
}

function callingMessage(text: string, calls: AskToolCall[]): AskMessage {
  return {
    role: 'assistant',
    content: text || null,
    tool_calls: calls.map(({ id = '', name = '', args }) => ({
      id,
      type: 'function',
      function: { name, arguments: JSON.stringify(args ?? {}) },
    })),
  };
}

function answerTo({ id = '', name = '' }: AskToolCall, result: ToolResult): AskMessage {
  return { role: 'tool', tool_call_id: id, name, content: withinBudget(result) };
}

/** A result as text that isn't too long. A list loses its last items, and so stays JSON; anything else is cut off. */
function withinBudget(result: ToolResult): string {
  const whole = JSON.stringify(result);
  if (whole.length <= RESULT_BUDGET) return whole;
  const results = Array.isArray(result.results) ? result.results : [];
  for (let count = results.length - 1; count > 0; count--) {
    const trimmed = JSON.stringify({ ...result, results: results.slice(0, count), _trimmed: true });
    if (trimmed.length <= RESULT_BUDGET) return trimmed;
  }
  return `${whole.slice(0, RESULT_BUDGET)}...[truncated]`;
}
