import http, { type IncomingMessage, type OutgoingHttpHeaders, type ServerResponse } from 'node:http';
import https from 'node:https';
import { pipeline } from 'node:stream';
import { MAX_CACHE_BYTES, MAX_DOWNLOAD_BYTES, MAX_WEBSITE_SILENCE } from '../../settings';
import { sendUnavailable } from './error-pages';
import { isStandIn, keepInCache } from './website-cache';
import { lookupOutside, mayLeadTo } from './website-redirects';

const CACHEABLE_CONTENT_TYPE_PATTERN = /^text\/|json|javascript|ecmascript|css/i;

/** Answers a request from the product website, and keeps what it can for the next time. */
export async function proxyToWebsite(
  req: IncomingMessage,
  res: ServerResponse,
  pathname: string,
  search: string,
  cacheRoot: string,
  websiteUrl: string,
): Promise<void> {
  const left = new AbortController();
  // Also ends whatever the website still has to say when the page has had its answer.
  res.on('close', () => left.abort());

  let answer: IncomingMessage;
  try {
    answer = await askWebsite(new URL(pathname + search, websiteUrl), req, left.signal);
  } catch (error) {
    return reportUnavailable(res, 'Remote study data request failed:', error);
  }
  if (req.method === 'HEAD' || !isCacheable(answer, pathname)) return streamProxyResponse(res, answer);

  let body: Buffer;
  try {
    body = await download(answer);
  } catch (error) {
    return reportUnavailable(res, 'Remote study data download failed:', error);
  }
  const contentType = contentTypeOf(answer);
  await keepInCache(cacheRoot, pathname, contentType, body);
  res.writeHead(200, {
    'Content-Type': contentType,
    'Content-Length': body.length,
    'Cache-Control': 'no-store',
  });
  res.end(body);
}

function reportUnavailable(res: ServerResponse, what: string, error: unknown): void {
  if (res.destroyed) return; // The page left, which is what ended the request.
  console.error(what, error);
  sendUnavailable(res);
}

const REDIRECTS = [301, 302, 303, 307, 308];

/** The website's answer at the end of its redirects. */
async function askWebsite(address: URL, req: IncomingMessage, signal: AbortSignal): Promise<IncomingMessage> {
  const { accept, range } = req.headers;
  const headers: OutgoingHttpHeaders = { 'Accept-Encoding': 'identity' };
  if (accept) headers.Accept = accept;
  if (range) headers.Range = range;

  let next = address;
  for (let redirects = 0; redirects <= 20; redirects++) {
    const isElsewhere = next.host !== address.host;
    const options = { method: req.method, headers, signal, ...(isElsewhere && { lookup: lookupOutside }) };
    const answer = await inTime(request(next, options));
    const { location } = answer.headers;
    if (!location || !REDIRECTS.includes(answer.statusCode ?? 0)) return answer;
    answer.resume();
    next = new URL(location, next);
    if (next.host !== address.host && !mayLeadTo(next)) throw new Error(`${address} leads to ${next.host}`);
  }
  throw new Error(`${address} redirects without end`);
}

/** Sends a request without `fetch`, which unpacks encoded bodies: the page must get them as their headers say. */
function request(address: URL, options: http.RequestOptions): Promise<IncomingMessage> {
  const { request } = address.protocol === 'https:' ? https : http;
  return new Promise((resolve, reject) => {
    request(address, options).on('response', resolve).on('error', reject).end();
  });
}

function inTime<T>(word: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const limit = setTimeout(() => reject(new Error('The website has fallen silent.')), MAX_WEBSITE_SILENCE);
    word.then(resolve, reject).finally(() => clearTimeout(limit));
  });
}

/** An answer's pieces. Only waiting for them counts as silence: a page may pause a recording as long as it likes. */
async function* chunksOf(answer: IncomingMessage): AsyncGenerator<Buffer> {
  const chunks = answer[Symbol.asyncIterator]();
  while (true) {
    const { done, value } = await inTime(chunks.next());
    if (done) return;
    yield value;
  }
}

async function download(answer: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of chunksOf(answer)) {
    size += chunk.length;
    if (size > MAX_DOWNLOAD_BYTES) throw new Error("The website's answer has no end.");
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}

function isCacheable(answer: IncomingMessage, pathname: string): boolean {
  if (answer.statusCode !== 200 || isEncoded(answer)) return false;
  const type = contentTypeOf(answer);
  if (/^(?:video|audio)\//i.test(type) || isStandIn(pathname, type)) return false;
  const length = answer.headers['content-length'];
  return length === undefined ? CACHEABLE_CONTENT_TYPE_PATTERN.test(type) : Number(length) <= MAX_CACHE_BYTES;
}

function isEncoded({ headers }: IncomingMessage): boolean {
  return !['', 'identity'].includes(headers['content-encoding']?.toLowerCase() ?? '');
}

function contentTypeOf({ headers }: IncomingMessage): string {
  return headers['content-type'] ?? 'application/octet-stream';
}

/** Relays an answer as it arrives, without storing it. */
function streamProxyResponse(res: ServerResponse, response: IncomingMessage): void {
  res.writeHead(response.statusCode ?? 200, proxyResponseHeaders(response));
  // Either side may break off; the pipeline then closes both, and there is nobody left to tell.
  pipeline(chunksOf(response), res, () => {});
}

function proxyResponseHeaders(response: IncomingMessage): OutgoingHttpHeaders {
  const passedOn: OutgoingHttpHeaders = {
    'Content-Type': contentTypeOf(response),
    'Cache-Control': 'no-store',
  };
  if (isEncoded(response)) passedOn['Content-Encoding'] = response.headers['content-encoding'];
  for (const name of ['Accept-Ranges', 'Content-Range', 'Content-Length']) {
    const value = response.headers[name.toLowerCase()];
    if (value !== undefined) passedOn[name] = value;
  }
  return passedOn;
}
