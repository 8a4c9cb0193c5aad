import { EventEmitter } from 'node:events';
import type { Readable, Writable } from 'node:stream';
import type { CDPSession } from 'playwright-core';

/**
 * The browser as a whole, or one of its pages. A command that fails is logged and never fulfils: whoever waits
 * for it has nothing more to do.
 */
export type Session = Pick<CDPSession, 'send' | 'on' | 'once'>;

interface Message {
  id?: number;
  result?: unknown;
  error?: { message: string };
  method: string;
  params: unknown;
  sessionId?: string;
}

/** Pages and frames go while commands are on their way to them. */
const TOO_LATE = /session|context|InterceptionId|navigated|closed|crashed|not attached/i;

/** Speaks the debugging protocol: JSON messages, each ended by a zero character. */
export function connect(output: Writable, input: Readable): (sessionId?: string) => Session {
  const listeners = new Map<string | undefined, EventEmitter>();
  const waiting = new Map<number, { method: string; fulfil(result: unknown): void }>();
  let lastId = 0;
  let rest = '';

  input.setEncoding('utf8').on('data', (text: string) => {
    const [end = '', ...others] = text.split('\0');
    rest += end;
    for (const next of others) {
      receive(JSON.parse(rest));
      rest = next;
    }
  });
  // The end of the browser is no fault of the pipe; the process tells of it.
  for (const pipe of [input, output]) pipe.on('error', () => {});

  function receive({ id, result, error, method, params, sessionId }: Message): void {
    if (id === undefined) {
      listeners.get(sessionId)?.emit(method, params);
      return;
    }
    const command = waiting.get(id);
    waiting.delete(id);
    if (!error) command?.fulfil(result);
    else if (!TOO_LATE.test(error.message)) console.error(`${command?.method}: ${error.message}`);
  }

  return (sessionId) => {
    const events = new EventEmitter();
    listeners.set(sessionId, events);
    return {
      on: events.on.bind(events),
      once: events.once.bind(events),
      send: (method: string, params?: object) =>
        new Promise((fulfil) => {
          const id = ++lastId;
          waiting.set(id, { method, fulfil });
          output.write(`${JSON.stringify({ id, method, params, sessionId })}\0`);
        }),
    } as unknown as Session;
  };
}
