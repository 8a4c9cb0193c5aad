import { isRecord } from '../store/storage';

/** How a request to one of the website's services can end without an answer. */
export type FailureKind =
  /** The status was no success, or the reply had no body to read. */
  | 'status'
  /** The service said in its stream that it had failed. */
  | 'service'
  /** A line wasn't JSON, and the caller is `strict`. */
  | 'malformed'
  | 'timeout'
  | 'cancelled'
  /** No reply came, or it broke off. The message is the browser's. */
  | 'network';

/** What the user is told of an answer without a word. */
export const NO_ANSWER = 'The AI gave no answer. Please try again.';

/** Every failure of a request is one of these. Each tool has its own words for them, so it gets the facts as well. */
export class AskError extends Error {
  readonly kind: FailureKind;
  readonly status: number;
  /** Of 'status' the body of the reply, of 'service' what the service added to its message. */
  readonly detail: string;

  constructor(kind: FailureKind, message: string, { status = 0, detail = '' } = {}) {
    super(message);
    this.kind = kind;
    this.status = status;
    this.detail = detail;
  }
}

export interface RequestOptions {
  /** Cancels the request. Nothing of it is delivered afterwards, not even what has already arrived. */
  signal?: AbortSignal;
  /** For the whole exchange, to the end of the body. Without one there is no limit. */
  timeoutMs?: number;
  /** Beside the content type. */
  headers?: Record<string, string>;
}

export interface Exchange {
  reply: Promise<Response>;
  /** Aborted by the caller or by the time limit. */
  signal: AbortSignal;
  /** Says what it means that sending or reading has thrown this. */
  failure(error: unknown): AskError;
  /** Stops the clock, and hangs up on a service that is still talking. */
  end(): void;
}

/** Posts a JSON body. */
export function startExchange(address: string, body: unknown, options: RequestOptions): Exchange {
  const own = new AbortController();
  const signal = options.signal ? AbortSignal.any([options.signal, own.signal]) : own.signal;
  const timer = options.timeoutMs ? setTimeout(() => own.abort(), options.timeoutMs) : undefined;
  const headers = { 'content-type': 'application/json', ...options.headers };
  return {
    reply: fetch(address, { method: 'POST', headers, body: JSON.stringify(body), signal }),
    signal,
    failure(error) {
      if (options.signal?.aborted) return new AskError('cancelled', 'Cancelled');
      if (own.signal.aborted) return new AskError('timeout', 'AI request timed out');
      if (error instanceof AskError) return error;
      return new AskError('network', error instanceof Error ? error.message : String(error));
    },
    end() {
      clearTimeout(timer);
      own.abort();
    },
  };
}

/** Asks a service that answers in one piece: any status is an answer. Fails as 'timeout', 'cancelled' or 'network'. */
export async function postForText(
  address: string,
  body: unknown,
  options: RequestOptions = {},
): Promise<{ ok: boolean; status: number; text: string }> {
  const exchange = startExchange(address, body, options);
  try {
    const reply = await exchange.reply;
    return { ok: reply.ok, status: reply.status, text: await reply.text() };
  } catch (error) {
    throw exchange.failure(error);
  } finally {
    exchange.end();
  }
}

/** The `error` that the body of a refusal states, if it is JSON and states one. */
export function statedError(body: string): string | undefined {
  try {
    const value: unknown = JSON.parse(body);
    return isRecord(value) && value.error ? String(value.error) : undefined;
  } catch {
    return undefined;
  }
}
