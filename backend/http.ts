import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from 'node:http';
import { pipeline, type Readable } from 'node:stream';
import { isLoopbackHost } from '../app/host/loopback';
import type { Memory } from './memory';
import { type Claims, readToken } from './tokens';

/** One part of the service: what it answers to a request below its own prefix. */
export type Service = (call: Call) => Promise<Answer>;

export interface Answer {
  status?: number;
  headers?: OutgoingHttpHeaders;
  /** Becomes JSON text. */
  json?: unknown;
  body?: string;
  file?: Readable;
}

/** An answer that says no. The codes are those that the client library knows. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    readonly more: { details?: string; hint?: string } = {},
  ) {
    super(message);
  }

  get answer(): Answer {
    const { code, message, more } = this;
    // The account part of the client reads other names than the others do.
    return { status: this.status, json: { code, message, error_code: code, msg: message, ...more } };
  }
}

/** Refuses what the hosted service can do and this one can't: passed over, it would do something else than asked. */
export function unsupported(what: string): Refusal {
  return new Refusal(400, 'not_supported', `This service doesn't support ${what}.`);
}

/** Whom a token names; without a valid one, the request goes no further. */
export function claimsOf(token: string, secret: string): Claims {
  const claims = readToken(token, secret);
  if (!claims) throw new Refusal(401, 'bad_jwt', 'The token is missing, invalid or expired.');
  return claims;
}

/** Statuses for what PostgreSQL refuses, by its code or the code's first two letters. */
const STATUSES: Record<string, number> = {
  '21': 400,
  '22': 400,
  '23': 400,
  '23503': 409,
  '23505': 409,
  '42': 400,
  '42501': 403,
  '42883': 404,
  '54': 413,
  P0: 400,
  // Procedures name a status by themselves.
  PT401: 401,
};

/** Every failure as an answer. The log gets no values of the request: passwords are among them. */
export function refusalOf(error: unknown): Refusal {
  if (error instanceof Refusal) return error;
  const { code = '', message, detail, hint } = error as Partial<Record<string, string>>;
  const status = STATUSES[code] ?? STATUSES[code.slice(0, 2)];
  if (status) return new Refusal(status, code, cut(message) ?? '', { details: cut(detail), hint });
  console.error('The hosted service failed:', code, message);
  return new Refusal(500, 'unexpected_failure', 'The request failed.');
}

/** PostgreSQL quotes what it can't read, however long that is. */
const LONGEST_QUOTE = 1000;
const cut = (message?: string) => message?.slice(0, LONGEST_QUOTE);

/** What an account's largest rows need, all changed at once. */
export const MAX_BODY_BYTES = 16 * 1024 * 1024;
/** What a sign-in and a visitor's question need, and a closing page's last save: browsers send no more with it. */
export const SMALL_BODY_BYTES = 64 * 1024;

/** So long may anything take to arrive that is announced, and so much more for each megabyte: pages are on this machine. */
const ARRIVES_WITHIN_MS = 10_000;
const MORE_FOR_A_MEGABYTE_MS = 1000;

/**
 * PostgreSQL reads what is nested by recursion. Inside this process it can't tell when the stack runs out, and doesn't
 * recover from it, so nothing deeper than this may reach it.
 */
const MAX_DEPTH = 100;
/** Many tiny members take far longer to read than a text of the same length. The largest row of somebody's work has fewer. */
const MOST_MEMBERS = 400_000;

export function refuseDepth(depth: number): void {
  if (depth > MAX_DEPTH) throw new Refusal(400, '54001', 'The request is nested too deeply.');
}

/** Refuses JSON that everybody would have to wait for, or that nothing may read at all. */
export function refuseUnwieldyJson(text: string, most = MOST_MEMBERS): void {
  let depth = 0;
  let members = 0;
  let isQuoted = false;
  for (let place = 0; place < text.length; place++) {
    const sign = text[place];
    if (sign === '\\') place++;
    else if (sign === '"') isQuoted = !isQuoted;
    else if (isQuoted) continue;
    else if (sign === '[' || sign === '{') refuseDepth(++depth);
    else if (sign === ']' || sign === '}') depth--;
    else if (sign === ',' && ++members > most) throw TOO_LARGE;
  }
}

const TOO_LARGE = new Refusal(413, 'payload_too_large', 'The request is too large.');
const TOO_LATE = new Refusal(408, 'request_timeout', 'The request took too long to arrive.');

export class Call {
  readonly method: string;
  /** The parts of the path after the service's own prefix. */
  readonly path: string[];
  readonly query: URLSearchParams;
  /** The bytes of the body, once it is read. */
  size = 0;
  private content?: Promise<Buffer>;
  private leave = () => {};

  constructor(
    private readonly request: IncomingMessage,
    url: URL,
    /** Who asks: the signed-in user, or whoever holds the public key. */
    readonly claims: Claims,
    private readonly memory: Memory,
    /** What the body may have, in bytes. */
    private readonly limit: number,
  ) {
    this.method = request.method ?? 'GET';
    this.path = url.pathname.split('/').slice(3).map(decodePart);
    this.query = url.searchParams;
  }

  header(name: string): string {
    return String(this.request.headers[name] ?? '');
  }

  /** The body as it was sent. It is read once there is room for it, and takes that until the call ends. */
  body(limit = this.limit): Promise<Buffer> {
    this.content ??= this.receive(limit);
    return this.content;
  }

  private async receive(limit: number): Promise<Buffer> {
    // Without an announced length it may be as long as is allowed.
    const length = this.header('transfer-encoding') ? limit : Number(this.header('content-length'));
    // Best before the first byte: a request that is broken off gets no answer.
    if (length > limit) throw TOO_LARGE;
    this.leave = await this.memory.enter(this.claims, length);
    const breakOff = () => this.request.destroy(TOO_LATE);
    const ends = [arrival(length, breakOff), this.memory.receive(length, breakOff)];
    try {
      const chunks: Buffer[] = [];
      for await (const chunk of this.request) {
        this.size += chunk.length;
        if (this.size > limit) throw TOO_LARGE;
        chunks.push(chunk);
      }
      return Buffer.concat(chunks);
    } finally {
      for (const end of ends) end();
    }
  }

  /** The body as an object or a list of them; what its members hold is the caller's to check. */
  async json<T extends object>(): Promise<T> {
    const text = (await this.body()).toString();
    refuseUnwieldyJson(text);
    try {
      const value = JSON.parse(text || '{}');
      if (typeof value === 'object' && value !== null) return value;
    } catch {}
    throw new Refusal(400, 'bad_json', 'The request is no JSON object.');
  }

  end(): void {
    this.leave();
  }
}

/** Calls back when so many bytes should have come. Gives what is to be called once they have. */
export function arrival(bytes: number, onLate: () => void): () => void {
  const timer = setTimeout(onLate, ARRIVES_WITHIN_MS + (bytes / 2 ** 20) * MORE_FOR_A_MEGABYTE_MS);
  return () => clearTimeout(timer);
}

function decodePart(part: string): string {
  try {
    return decodeURIComponent(part);
  } catch {
    throw new Refusal(400, 'bad_path', 'The address is malformed.');
  }
}

/** Whether an origin is this machine, whatever the port. */
export function isLoopback(origin: string): boolean {
  return origin.startsWith('http://') && isLoopbackHost(origin.slice('http://'.length));
}

/** Lets the application's pages ask, and no page from elsewhere that a browser on this machine shows. */
export function allowPages(request: IncomingMessage, response: ServerResponse): void {
  const { origin = '' } = request.headers;
  response.setHeader('Vary', 'Origin');
  if (!isLoopback(origin)) return;
  response.setHeader('Access-Control-Allow-Origin', origin);
  // A page that closes sends its last save with credentials; the browser gives it no choice.
  response.setHeader('Access-Control-Allow-Credentials', 'true');
  response.setHeader('Access-Control-Expose-Headers', 'Accept-Ranges, Content-Range');
  if (request.method !== 'OPTIONS') return;
  response.setHeader('Access-Control-Allow-Methods', 'GET, HEAD, POST, PUT, PATCH, DELETE');
  response.setHeader('Access-Control-Allow-Headers', request.headers['access-control-request-headers'] ?? '');
  response.setHeader('Access-Control-Max-Age', 7200);
}

export function send(response: ServerResponse, { status = 200, headers, json, body, file }: Answer): void {
  const content = json === undefined ? body : JSON.stringify(json);
  const about = content !== undefined && {
    'Content-Type': 'application/json; charset=utf-8',
    'Content-Length': Buffer.byteLength(content),
  };
  response.writeHead(status, { 'Cache-Control': 'no-store', ...about, ...headers });
  if (file) pipeline(file, response, () => {});
  else response.end(content);
}
