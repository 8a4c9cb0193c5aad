import type { SupabaseClient } from '@supabase/supabase-js';
import { isRefusal } from '../../lib/basics/errors';
import { asText } from '../../lib/basics/values';
import { isRecord } from '../../lib/store/storage';
import type { FollowedRows } from './rows';

interface Answer {
  data: unknown;
  error: { message: string; code?: string } | null;
  /** 0 where the service wasn't reached. */
  status: number;
}

/** After the end nothing can be added, and nothing is found that could be changed. The service says so in its own words. */
const CLOSED = ['42501', 'PGRST116'];

/** On a line that is cut an answer may never come, and whoever waits for it wouldn't ask again. */
const ANSWERS_WITHIN_MS = 20_000;

/** Each script has its own copy of this code, so that no class would tell such a failure from others. */
const OUT_OF_REACH = 'out of reach';

/** Whether a request has failed for want of a connection alone, and may go through later. */
export const isOutOfReach = (error: unknown) => error instanceof Error && error.cause === OUT_OF_REACH;

interface Limited {
  abortSignal(signal: AbortSignal): PromiseLike<Answer>;
}

/**
 * Sends a request, and waits no longer than that, also for what the client does first: while it renews the sign-in, it
 * doesn't hear that the request has ended.
 */
function inTime(request: Limited): Promise<Answer> {
  const signal = AbortSignal.timeout(ANSWERS_WITHIN_MS);
  const silence = new Promise<Answer>((resolve) => {
    const end = () => resolve({ data: null, error: { message: 'No answer' }, status: 0 });
    signal.addEventListener('abort', end);
  });
  return Promise.race([request.abortSignal(signal), silence]);
}

/** What the service has answered. Fails with a message for the user where it refused, or wasn't reached in time. */
export async function answerOf<Data>(request: PromiseLike<Answer> | Limited): Promise<Data> {
  const { data, error, status } = await ('abortSignal' in request ? inTime(request) : request);
  if (error && !isRefusal(status)) {
    const message = "The session can't be reached. Check your connection and try again.";
    throw new Error(message, { cause: OUT_OF_REACH });
  }
  if (CLOSED.includes(error?.code ?? '')) throw new Error('This session has ended, or you have left it.');
  if (error) throw Object.assign(new Error(error.message), error);
  if (isRecord(data) && data.error) throw new Error(asText(data.message) || asText(data.error));
  return data as Data;
}

/** The service gives no more rows than this at once. */
const MOST_AT_ONCE = 1000;
/** No table of a session has more than about half of this. */
const MOST_ROWS = 20_000;

/** The service's code for an answer that would be too long. */
const TOO_MUCH = '54000';

/**
 * All rows of a query, whose order has to leave no two of them equal. Where somebody has filled the table with long ones,
 * they come a few at a time.
 */
export async function allRowsOf<Row>(query: { range(from: number, to: number): Limited }): Promise<Row[]> {
  const rows: Row[] = [];
  let atOnce = MOST_AT_ONCE;
  while (rows.length < MOST_ROWS) {
    try {
      const portion = await answerOf<Row[]>(query.range(rows.length, rows.length + atOnce - 1));
      rows.push(...portion);
      // An answer that isn't full is the last.
      if (portion.length < atOnce) break;
    } catch (error) {
      if (!isRecord(error) || error.code !== TOO_MUCH || atOnce === 1) throw error;
      atOnce = Math.ceil(atOnce / 4);
    }
  }
  return rows;
}

/** Which rows of a session there are in one of its tables. */
export async function idsOf(
  client: SupabaseClient,
  table: keyof FollowedRows,
  sessionId: string,
): Promise<Set<string>> {
  const query = client.from(`gw_collab_${table}`).select('id').eq('session_id', sessionId).order('id');
  return new Set((await allRowsOf<{ id: string }>(query)).map(({ id }) => id));
}
