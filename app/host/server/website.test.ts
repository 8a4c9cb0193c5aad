/*
 * Tests the host over real sockets: a small HTTP server plays the website, and the local server is
 * started with its address and a cache folder of its own. A test sets `answer` before its first
 * request, then checks what the page receives, what the website was asked and what lies in the
 * cache. Servers, folder and request list are made anew for each test, while `answer` and the log
 * spy last for the whole run. The table at the end needs no request and calls the path rule
 * directly.
 */
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import http, { type IncomingMessage, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { buffer } from 'node:stream/consumers';
import { gzipSync } from 'node:zlib';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MAX_CACHE_BYTES, MAX_WEBSITE_SILENCE } from '../../settings';
import { type LocalSiteServer, startServer } from '../server';
import { shouldProxyPath } from './website-paths';

let folder: string;
/**
 * The tests list this folder and write into it without making it, so they rely on `startServer`
 * for that.
 */
let cacheRoot: string;
let website: Server;
/** How the website answers; a test sets it. */
let answer: RequestListener;
/**
 * Requests in order of arrival. Their sockets also show whether the host has hung up on the
 * website.
 */
let asked: IncomingMessage[];
let local: LocalSiteServer;
const log = vi.spyOn(console, 'error').mockImplementation(() => {});

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'quorvel-website-'));
  cacheRoot = join(folder, 'site-cache');
  asked = [];
  website = http.createServer((req, res) => {
    asked.push(req);
    answer(req, res);
  });
  // Port 0 lets the system pick a free port, which can be read only once the server listens.
  await once(website.listen(0, '127.0.0.1'), 'listening');
  const websiteUrl = `http://127.0.0.1:${(website.address() as AddressInfo).port}`;
  local = await startServer(join(folder, 'site'), cacheRoot, { port: 0, websiteUrl });
  // Forgets calls made during the start but keeps the silent implementation, so tests count only
  // their own log lines.
  log.mockClear();
});

afterEach(() => {
  // Fake timers would otherwise carry over into the next test's setup.
  vi.useRealTimers();
  stop(website);
  stop(local.server);
  rmSync(folder, { recursive: true });
});

// The rows differ in how the cache names the file: "/library/sermons" as HTML becomes
// "library/sermons.html", "/bible/books" as JSON becomes "bible/books.json", and "/library/vol.2/"
// gets an "index.html" despite its dot. The lookup for static files must find each name again from
// the bare path.
test.each([
  ['/bible/GEN.json', 'application/json'],
  ['/strongs/v/02-GEN.json?v=3', 'application/json'],
  ['/apologetics/', 'text/html; charset=utf-8'],
  ['/library/vol.2/', 'text/html; charset=utf-8'],
  ['/library/creeds.html', 'text/html; charset=utf-8'],
  ['/library/sermons', 'text/html; charset=utf-8'],
  ['/bible/books', 'application/json'],
  ['/shared/words%20of%20Christ', 'text/plain; charset=utf-8'],
  ['/favicon-64x64.png', 'image/png'],
])('%s, once fetched, is served without the website', async (path, type) => {
  // The stated length matters for the icon: without one, only text-like types are kept.
  answer = (_, res) => res.writeHead(200, { 'Content-Type': type, 'Content-Length': 5 }).end('study');
  const first = await get(path);
  expect([first.status, first.headers.get('cache-control'), await first.text()]).toEqual([
    200,
    'no-store',
    'study',
  ]);

  stop(website);
  // The query is no part of the cached name, so the file is found without it.
  const again = await get(path.replace('?v=3', ''));
  expect([again.status, await again.text()]).toEqual([200, 'study']);
  expect(again.headers.get('content-type')).toContain(type);
});

test('what was never fetched says so while the website is out of reach', async () => {
  stop(website);
  const response = await get('/apologetics/');
  expect(response.status).toBe(503);
  expect(await response.text()).toContain('Study data not cached yet');
  expect(log).toHaveBeenCalledWith('Remote study data request failed:', expect.any(Error));
});

const packed = gzipSync('{"verse":1}');

// Each row fails a condition of `isCacheable`: the type is audio, the length is one byte over the
// limit, a picture states no length, the body is encoded, the status is not 200, or a page stands
// where JSON belongs.
test.each<[string, string, number, http.OutgoingHttpHeaders, string | Buffer]>([
  ['a recording', '/read/genesis.mp3', 200, { 'Content-Type': 'audio/mpeg', 'Content-Length': 5 }, 'sound'],
  [
    'a large file',
    '/bible/all.json',
    200,
    { 'Content-Type': 'application/json', 'Content-Length': MAX_CACHE_BYTES + 1 },
    Buffer.alloc(MAX_CACHE_BYTES + 1, ' '),
  ],
  ['a picture of unknown length', '/atlas/map.png', 200, { 'Content-Type': 'image/png' }, 'map'],
  [
    'an encoded file',
    '/bible/GEN.json',
    200,
    { 'Content-Type': 'text/json', 'Content-Encoding': 'gzip' },
    packed,
  ],
  ['a part', '/read/a.json', 206, { 'Content-Type': 'text/json', 'Content-Range': 'bytes 0-1/9' }, '[1'],
  ['a page in the place of data', '/bible/GEN.json', 200, { 'Content-Type': 'text/html' }, 'Back soon'],
  ['a refusal', '/bible/none.json', 404, { 'Content-Type': 'text/plain' }, "the website's own words"],
])('%s is passed on and not kept', async (_, path, status, headers, body) => {
  // `writeHead` fixes the headers before the body is known, so Node adds no length of its own and
  // the picture's stays unknown.
  answer = (_, res) => res.writeHead(status, { ...headers, 'Set-Cookie': 'a=b' }).end(body);
  const response = await get(path);
  expect(response.status).toBe(status);
  expect(response.headers.get('content-type')).toBe(headers['Content-Type']);
  expect(response.headers.get('content-range')).toBe(headers['Content-Range'] ?? null);
  expect(response.headers.has('set-cookie')).toBe(false);
  // `fetch` unpacks what the headers call packed.
  const expected = body === packed ? '{"verse":1}' : body.toString();
  // Compared outside `expect`, so that a mismatch does not print a text of more than
  // `MAX_CACHE_BYTES`.
  expect((await response.text()) === expected).toBe(true);
  expect(readdirSync(cacheRoot)).toEqual([]);
});

test('the website hears what is wanted and nothing else about the page', async () => {
  answer = (_, res) => res.writeHead(200, { 'Content-Length': 9 }).end();
  const headers = { Accept: 'text/css', Range: 'bytes=0-1', Cookie: 'a=b', 'User-Agent': 'Q' };
  const response = await get('/shared/a.css?v=1', { method: 'HEAD', headers });
  expect([response.status, response.headers.get('content-length')]).toEqual([200, '9']);
  expect([asked[0]?.method, asked[0]?.url]).toEqual(['HEAD', '/shared/a.css?v=1']);
  // Matches the whole set of headers: the cookie and user agent sent above would make it fail.
  expect(asked[0]?.headers).toEqual({
    accept: 'text/css',
    range: 'bytes=0-1',
    'accept-encoding': 'identity',
    host: expect.any(String),
    connection: 'keep-alive',
  });
  // An answer to HEAD has no body; kept, it would later be served as an empty stylesheet.
  expect(readdirSync(cacheRoot)).toEqual([]);
});

test('redirects are followed to their end, if there is one', async () => {
  answer = ({ url }, res) => {
    // Resolved against "/read/old", this gives "/library/new?a=1".
    if (url === '/read/old') res.writeHead(301, { Location: '../library/new?a=1' }).end('moved');
    else if (url === '/library/new?a=1') res.writeHead(200, { 'Content-Type': 'text/html' }).end('found');
    else res.writeHead(302, { Location: '/read/round' }).end();
  };
  expect(await (await get('/read/old')).text()).toBe('found');
  // This address leads to itself, so the host gives up after 21 requests.
  expect((await get('/read/round')).status).toBe(503);
});

// The literal addresses are refused by `mayLeadTo` before any request. "localhost" passes there as
// a name and is refused by `lookupOutside` once it resolves. In the first row the port alone makes
// it another host.
test.each(['127.0.0.1', 'localhost', '[::ffff:127.0.0.1]', '0.0.0.0'])(
  'a redirect to another address of this machine (%s) is not followed',
  async (host) => {
    let isAsked = false;
    const neighbour = http.createServer((_, res) => {
      isAsked = true;
      res.writeHead(200, { 'Content-Type': 'text/html' }).end('private');
    });
    // Without an address Node listens on all interfaces, so `isAsked` stays false because nobody
    // called, not because the neighbour was out of reach.
    await once(neighbour.listen(0), 'listening');
    const { port } = neighbour.address() as AddressInfo;
    answer = (_, res) => res.writeHead(302, { Location: `http://${host}:${port}/` }).end();
    expect((await get('/apologetics/')).status).toBe(503);
    expect(isAsked).toBe(false);
    stop(neighbour);
  },
);

test('a download that breaks off is neither kept nor passed on as whole', async () => {
  answer = ({ url }, res) => {
    const type = url === '/read/a.mp3' ? 'audio/mpeg' : 'text/json';
    res.writeHead(200, { 'Content-Type': type, 'Content-Length': 1000 });
    // The connection is reset once the first piece is written, far short of the promised 1000
    // bytes.
    res.write('[1, 2', () => res.socket?.resetAndDestroy());
  };
  // JSON is gathered whole before the page hears anything, so a proper 503 is still possible. The
  // recording below is relayed as it arrives, and its break can show only as a failing body.
  expect((await get('/bible/GEN.json')).status).toBe(503);
  expect(log).toHaveBeenCalledWith('Remote study data download failed:', expect.any(Error));
  await expect(get('/read/a.mp3').then((response) => response.text())).rejects.toThrow();
  expect(readdirSync(cacheRoot)).toEqual([]);
});

// Silence is tried at both places where the host waits: for the headers, and for the next piece of
// the body.
test.each<[string, RequestListener]>([
  ['never answers', () => {}],
  ['stops within a text', (_, res) => res.writeHead(200, { 'Content-Type': 'text/json' }).write('[1')],
])('a website that %s counts as out of reach', async (_, silence) => {
  // The host runs in this process, so its time limits are faked too. Sockets are left alone and
  // carry on in real time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  answer = silence;
  const page = open('/bible/GEN.json');
  await once(website, 'request');
  // Time for the host to hear what the website does say.
  await open('/none');
  await silenceUntilHungUp();
  expect((await page).statusCode).toBe(503);
  expect(readdirSync(cacheRoot)).toEqual([]);
});

test('a recording that falls silent is broken off', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  answer = (_, res) => res.writeHead(200, { 'Content-Type': 'audio/mpeg' }).write('la');
  const recording = buffer(await open('/read/genesis.mp3'));
  // Both are awaited together: the expectation must already be attached when the clock moves, or
  // the rejection would go unhandled.
  await Promise.all([expect(recording).rejects.toThrow(), silenceUntilHungUp()]);
});

test('a text without end is given up', async () => {
  answer = (_, res) => endless().pipe(res.writeHead(200, { 'Content-Type': 'text/plain' }));
  expect((await get('/bible/GEN.txt')).status).toBe(503);
  // The 503 goes out first; the closing of that response is what aborts the download, hence the
  // polling.
  await expect.poll(() => asked[0]?.socket.destroyed).toBe(true);
  expect(readdirSync(cacheRoot)).toEqual([]);
});

test.each(['text/json', 'audio/mpeg'])('a page that leaves ends its download of %s', async (type) => {
  answer = (_, res) => {
    res.writeHead(200, { 'Content-Type': type, 'Content-Length': 1000 });
    res.write('[1, 2');
  };
  const leave = new AbortController();
  const page = get('/bible/GEN.json', { signal: leave.signal }).then((response) => response.text());
  // Leaving sooner could end the request before the website hears of it, and `asked[0]` would be
  // missing.
  await vi.waitFor(() => expect(asked).toHaveLength(1));
  leave.abort();
  await expect(page).rejects.toThrow();
  await vi.waitFor(() => expect(asked[0]?.socket.destroyed).toBe(true));
  // `reportUnavailable` stays quiet when the response is already destroyed.
  expect(log).not.toHaveBeenCalled();
});

test('pages that want the same file at once all get it, and one whole file is kept', async () => {
  answer = (_, res) => res.writeHead(200, { 'Content-Type': 'text/json' }).end('[1, 2]');
  const responses = await Promise.all(Array.from({ length: 20 }, () => get('/bible/GEN.json')));
  for (const response of responses) expect(await response.text()).toBe('[1, 2]');
  expect(log).not.toHaveBeenCalled();
  // Overlapping writes each use a temporary file with its own stamp and rename it onto the same
  // name, so no temporary file may be left over.
  expect(readdirSync(join(cacheRoot, 'bible'))).toEqual(['GEN.json']);
});

test('what cannot be kept is served all the same', async () => {
  // A file where the folder "bible" belongs makes `mkdir` fail inside `writeWhole`.
  writeFileSync(join(cacheRoot, 'bible'), 'in the way');
  answer = (_, res) => res.writeHead(200, { 'Content-Type': 'text/json' }).end('[1, 2]');
  expect(await (await get('/bible/GEN.json')).text()).toBe('[1, 2]');
  expect(log).toHaveBeenCalledWith('Could not cache remote study data:', expect.any(Error));
});

// Paths are judged decoded and in lower case: "/%41ccount/settings" becomes "/account/settings"
// and is denied. A prefix must end the path or be followed by a slash, so "/reader" is not
// "/read". Dot segments, backslashes, null characters and broken encoding rule a path out
// altogether.
test.each([
  ['/read', true],
  ['/Strongs/x', true],
  ['/reader', false],
  ['/read.html', false],
  ['/account/read', false],
  ['/%41ccount/settings', false],
  ['/my-library/', true],
  ['/read/%2e%2e/api/ask', false],
  ['/read/..%5capi', false],
  ['/read/%00', false],
  ['/read/%zz', false],
  ['/site.webmanifest', true],
  ['/Favicon.ico', true],
  ['/img/logo.png', false],
  ['/android-chrome-', false],
  ['/', false],
])('whether %s may be fetched: %s', (path, allowed) => {
  expect(shouldProxyPath(path)).toBe(allowed);
});

function get(path: string, init?: RequestInit): Promise<Response> {
  return fetch(local.origin + path, init);
}

/** Unlike `fetch`, this has no timers of its own. */
async function open(path: string): Promise<IncomingMessage> {
  const [response] = await once(http.get(local.origin + path), 'response');
  return response;
}

/**
 * Moves the faked clock by a whole limit on each attempt. Once may not be enough, as every piece
 * that arrives starts a new wait with its own timer.
 */
function silenceUntilHungUp(): Promise<void> {
  return vi.waitFor(() => {
    vi.advanceTimersByTime(MAX_WEBSITE_SILENCE);
    expect(asked[0]?.socket.destroyed).toBe(true);
  }, 10_000);
}

/**
 * Pushes the same megabyte whenever the reader asks for more, so the stream never ends yet takes
 * little memory.
 */
function endless(): Readable {
  const words = Buffer.alloc(1024 * 1024, 'and ');
  return new Readable({
    read() {
      this.push(words);
    },
  });
}

/**
 * `close` alone leaves busy connections open. Stopping a server twice does no harm, because
 * `close` reports that only to a callback.
 */
function stop(server: Server): void {
  server.close();
  server.closeAllConnections();
}
