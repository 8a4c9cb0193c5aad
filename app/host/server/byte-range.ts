import type { OutgoingHttpHeaders } from 'node:http';

export interface ByteRange {
  start: number;
  /** Inclusive. */
  end: number;
}

export interface RangeAnswer {
  status: 200 | 206 | 416;
  headers: OutgoingHttpHeaders;
  /** What of the file is to be sent, if anything. */
  bytes?: ByteRange;
}

/** How a request for a file of this size is answered, by its method and its header "Range". */
export function answerRange(
  method: string | undefined,
  header: string | undefined,
  size: number,
): RangeAnswer {
  const range = parseRangeHeader(header, size);
  const about = (length: number, place?: string) => ({
    'Accept-Ranges': 'bytes',
    'Content-Length': length,
    ...(place && { 'Content-Range': `bytes ${place}/${size}` }),
  });
  if (range === 'invalid') return { status: 416, headers: about(0, '*') };
  const { start, end } = range ?? { start: 0, end: size - 1 };
  return {
    status: range ? 206 : 200,
    headers: about(end - start + 1, range && `${start}-${end}`),
    bytes: method === 'HEAD' || size === 0 ? undefined : { start, end },
  };
}

/** The first byte range asked for, or undefined when the whole file is wanted. */
export function parseRangeHeader(
  header: string | undefined,
  size: number,
): ByteRange | 'invalid' | undefined {
  if (!header?.startsWith('bytes=')) return undefined;
  const [, first = '', last = ''] = /^bytes=\s*(\d*)\s*-\s*(\d*)\s*(?:,|$)/.exec(header) ?? [];
  if (first === '') {
    const length = Number(last);
    return length > 0 && size > 0 ? { start: Math.max(0, size - length), end: size - 1 } : 'invalid';
  }
  const start = Number(first);
  const end = last === '' ? size - 1 : Math.min(Number(last), size - 1);
  return start <= end ? { start, end } : 'invalid';
}
