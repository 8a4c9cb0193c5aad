import { isRecord } from '../store/storage';
import { AskError, type RequestOptions, startExchange, statedError } from './request';

export type StreamRecord = Record<string, unknown>;

export interface StreamOptions extends RequestOptions {
  /** What a line begins with. Some services are only heard with the blank, and some send bare lines of JSON. */
  prefix?: 'data:' | 'data: ' | '';
  /** A line that isn't JSON fails the request, in place of being passed over. */
  strict?: boolean;
}

/**
 * Posts a JSON body, and gives the JSON objects of the reply's `data:` lines as they arrive:
 * `for await (const record of streamRecords(…))`. What a record means is the caller's business. The stream ends when
 * the service closes it, not at "[DONE]"; leaving the loop hangs up. Whatever fails is an `AskError`.
 */
export async function* streamRecords(
  address: string,
  body: unknown,
  options: StreamOptions = {},
): AsyncGenerator<StreamRecord> {
  const exchange = startExchange(address, body, options);
  try {
    const reply = await exchange.reply;
    if (!reply.ok || !reply.body) throw await refusalOf(reply);
    for await (const line of linesOf(reply.body)) {
      exchange.signal.throwIfAborted();
      const record = recordOf(line.trim(), options);
      if (record) yield record;
    }
    exchange.signal.throwIfAborted();
  } catch (error) {
    throw exchange.failure(error);
  } finally {
    exchange.end();
  }
}

async function refusalOf(reply: Response): Promise<AskError> {
  const { status } = reply;
  const detail = await reply.text().catch(() => '');
  return new AskError('status', statedError(detail) ?? `AI error ${status}`, { status, detail });
}

/** The whole lines of a reply: the network cuts anywhere, also within a character, and the last may be half a line. */
async function* linesOf(body: ReadableStream<Uint8Array>): AsyncGenerator<string> {
  const reader = body.getReader();
  const decoder = new TextDecoder();
  let unfinished = '';
  for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
    const lines = (unfinished + decoder.decode(chunk.value, { stream: true })).split('\n');
    unfinished = lines.pop() ?? '';
    yield* lines;
  }
}

function recordOf(line: string, { prefix = 'data:', strict }: StreamOptions): StreamRecord | undefined {
  const payload = line.startsWith(prefix) ? line.slice(prefix.length).trim() : '';
  if (!payload || payload === '[DONE]') return undefined;
  try {
    const value: unknown = JSON.parse(payload);
    return isRecord(value) ? value : undefined;
  } catch {
    if (strict) throw new AskError('malformed', 'Malformed stream frame');
    return undefined;
  }
}
