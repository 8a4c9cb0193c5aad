/*
 * Sends one request to the planner's service and turns the outcome into a plain record or a
 * `PlannerError`. `apiRequest` posts the payload, `readReply` judges status and body, and
 * `inOurWords` translates failures of the connection. Attempts are not repeated here: the flags on
 * the error tell the caller whether that makes sense.
 */
import { AskError, postForText } from '../../../lib/ask/request';
import { asText } from '../../../lib/basics/values';
import { recordIn } from '../../../lib/store/storage';
import type { PlanConfig, WeekBatch } from '../../core/plans/records';

const ENDPOINT = '/api/qv-ai-study-planner/';
export const OUTLINE_TIMEOUT_MS = 45_000;
export const WEEKS_TIMEOUT_MS = 60_000;

export interface PlanOutline {
  title: string;
  overview: string;
  weeks: { week: number; theme: string }[];
}

/** What the service must be told again with every request for weeks. */
export interface PlanContext {
  goal: string;
  config: PlanConfig;
  outline: PlanOutline;
}

export type PlannerRequest =
  { action: 'outline'; goal: string; config: PlanConfig } | ({ action: 'weeks' } & PlanContext & WeekBatch);

type ErrorCode = 'parse' | 'http' | 'timeout' | 'cancelled' | 'network' | 'empty' | 'incomplete';

/** A failure of the planner's service. Its message is written to be shown. */
export class PlannerError extends Error {
  readonly code: ErrorCode;
  /** The same request may succeed another time. */
  readonly retryable: boolean;
  /** Its weeks are to be asked for one at a time. */
  readonly retryWithSmallerBatch: boolean;

  constructor(message: string, retryable: boolean, code: ErrorCode, retryWithSmallerBatch = false) {
    super(message);
    this.code = code;
    this.retryable = retryable;
    this.retryWithSmallerBatch = retryWithSmallerBatch;
  }
}

export function errorMessage(error: unknown): string {
  return (
    (error instanceof Error ? error.message : asText(error)) || 'Something went wrong. Please try again.'
  );
}

function readReply(status: number, text: string): Record<string, unknown> {
  // The default for `retryable`: 502 may pass, 405 will not.
  const mayPass = status === 408 || status === 429 || status >= 500;
  let reply: Record<string, unknown>;
  try {
    // An empty body skips the parser, which would throw on it, and counts as an empty record. A
    // 500 without text is thus reported with its status and not as unreadable.
    reply = recordIn(text && JSON.parse(text));
  } catch {
    throw new PlannerError('The planner returned an unreadable response.', mayPass, 'parse');
  }
  // A reply with status 200 that carries an `error` is a failure too.
  if (status >= 200 && status < 300 && !reply.error) return reply;
  const [error, detail] = [asText(reply.error || ''), asText(reply.detail || '')];
  // The service's own `retryable` outranks the status: a 429 that says false is not tried again.
  // Error "Limit" and detail "5 a day" give "Limit: 5 a day".
  throw new PlannerError(
    error ? [error, detail].filter(Boolean).join(': ') : `The planner request failed (${status}).`,
    typeof reply.retryable === 'boolean' ? reply.retryable : mayPass,
    'http',
    reply.retryWithSmallerBatch === true,
  );
}

/** Asks the planner's service once. Whatever goes wrong, it fails with a `PlannerError`. */
export async function apiRequest(
  payload: PlannerRequest,
  timeoutMs: number,
  signal: AbortSignal,
): Promise<Record<string, unknown>> {
  // Read anew for each request, so a token renewed during a long build is picked up.
  const headers = { Authorization: `Bearer ${window.CloudAccount?.getAccessToken() ?? ''}` };
  try {
    const { status, text } = await postForText(ENDPOINT, payload, { signal, timeoutMs, headers });
    return readReply(status, text);
  } catch (error) {
    // What `readReply` throws is a `PlannerError` already and passes unchanged.
    throw error instanceof AskError ? inOurWords(error) : error;
  }
}

function inOurWords({ kind }: AskError): PlannerError {
  switch (kind) {
    case 'cancelled':
      return new PlannerError('Cancelled', false, 'cancelled');
    case 'timeout':
      return new PlannerError('The request took too long. Try a smaller batch.', true, 'timeout');
    default:
      return new PlannerError('Network error. Check your connection and try again.', true, 'network');
  }
}

/**
 * Accepts a list in `weeks` or a single `week`, which is wrapped. With neither, the result is
 * empty, and the caller finds its weeks lacking.
 */
export function bodyWeeks({ weeks, week }: Record<string, unknown>): unknown[] {
  if (Array.isArray(weeks)) return weeks;
  return week ? [week] : [];
}
