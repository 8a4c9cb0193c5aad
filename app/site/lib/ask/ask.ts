import { tellAll } from '../basics/listeners';
import { isRecord } from '../store/storage';
import { AskError, type RequestOptions } from './request';
import { streamRecords } from './stream';

/** A conversation, or one question by itself. */
export type AskBody = { messages: AskMessage[] } | { question: string; verses: unknown[] };

export interface AskMessage {
  role: 'system' | 'user' | 'assistant' | 'tool';
  /** Null where the assistant only calls tools. */
  content: string | null;
  tool_calls?: { id: string; type: 'function'; function: { name: string; arguments: string } }[];
  /** Of a tool's message: the call that it answers, and the tool. */
  tool_call_id?: string;
  name?: string;
}

/** The model wants the page to run a tool. It comes from outside, so any member may be missing. */
export interface AskToolCall {
  id?: string;
  name?: string;
  args?: unknown;
}

export interface AskTurnReply {
  text: string;
  toolCalls: AskToolCall[];
}

export interface AskOptions extends RequestOptions {
  /** Hears each piece of the answer as it arrives. */
  onDelta?(delta: string, textSoFar: string): void;
}

/** Sends one request to the website's ask service and collects the reply. Fails with an `AskError`. */
export async function ask(body: AskBody, { onDelta, ...options }: AskOptions = {}): Promise<AskTurnReply> {
  const reply: AskTurnReply = { text: '', toolCalls: [] };
  for await (const { error, detail, delta, tool_call } of streamRecords('/api/ask/', body, options)) {
    if (error) throw new AskError('service', String(error), { detail: detail ? String(detail) : '' });
    if (delta && typeof delta === 'string') {
      reply.text += delta;
      if (onDelta) tellAll([onDelta], delta, reply.text);
    } else if (isRecord(tool_call)) {
      reply.toolCalls.push(tool_call);
    }
  }
  return reply;
}
