/*
 * Starts real servers on free ports of this machine and asks them over HTTP, so that routing,
 * headers and file access are tested together. Most tests share the server `local`, whose site and
 * cache lie in one temporary folder; those that need other settings start a server of their own
 * and close it. Files that tests put beside the site change the answers of the shared server, so
 * each such test removes its file before it ends.
 */
import { once } from 'node:events';
import { mkdtempSync, readdirSync, readlinkSync, rmSync, writeFileSync } from 'node:fs';
import { mkdir, writeFile } from 'node:fs/promises';
import http, { type IncomingMessage } from 'node:http';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { text } from 'node:stream/consumers';
import { gzipSync } from 'node:zlib';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { SITE } from '../../tools/testing/built';
import { openPage } from '../../tools/testing/page';
import { laterFile, preparationFile } from './preparation';
import { AlreadyRunning, type LocalSiteServer, startServer } from './server';
import { parseRangeHeader } from './server/byte-range';

/**
 * The site lies one level down, so that the folder can also hold a file outside the site, and the
 * notes on preparation that belong beside it.
 */
const folder = mkdtempSync(join(tmpdir(), 'quorvel-server-'));
const root = join(folder, 'site');
const cacheRoot = join(folder, 'user', 'site-cache');
let local: LocalSiteServer;

// The server starts before its site has any files, which works because it looks for them at each
// request. Port 0 has the system pick a free one, and `local.origin` then tells which.
beforeAll(async () => {
  // Nothing listens on port 1: the website is out of reach.
  local = await startServer(root, cacheRoot, { port: 0, websiteUrl: 'http://127.0.0.1:1' });
  // The plain and the packed form of `both.json` differ in content, so the answer shows which was
  // read. `large.json` is big enough to be still on its way when a client leaves.
  await writeFiles(root, {
    'index.html': 'launcher',
    'read/index.html': 'reader',
    'digits.txt': '0123456789',
    'empty.txt': '',
    'both.json': '"plain"',
    'both.json.gz': gzipSync('"packed"'),
    'packed.json.gz': gzipSync('"packed"'),
    'café au lait.txt': 'coffee',
    'large.json': Buffer.alloc(30_000_000),
  });
  // `digits.txt` is in the site as well, with other content: a reply of "old" would mean that the
  // cache had been searched first.
  await writeFiles(cacheRoot, {
    'digits.txt': 'old',
    'apologetics/index.html': 'fetched earlier',
  });
  await writeFiles(folder, { 'secret.txt': 'outside' });
});

afterAll(() => {
  // `close` only stops new connections; those that `fetch` keeps alive have to be ended
  // separately.
  local.server.close();
  local.server.closeAllConnections();
  rmSync(folder, { recursive: true });
});

test.each([
  ['/', 'launcher'],
  ['/index.html', 'launcher'],
  ['/read', 'reader'],
  ['/read/?book=GEN', 'reader'],
  ['//read/', 'reader'],
  ['/digits.txt', '0123456789'],
  ['/empty.txt', ''],
  ['/both.json', '"plain"'],
  ['/packed.json', '"packed"'],
  ['/caf%C3%A9%20au%20lait.txt', 'coffee'],
  ['/apologetics/', 'fetched earlier'],
])('%s is served', async (path, body) => {
  const response = await fetch(local.origin + path);
  expect([response.status, await response.text()]).toEqual([200, body]);
});

// The service's address is put into a page as it is served, and only into pages from the site
// folder, not those from the cache.
test('pages speak to the service of the start that serves them, whichever has built them', async () => {
  const ownService = JSON.stringify({ SUPABASE_URL: 'http://127.0.0.1:9' });
  const { server, origin } = await startServer(SITE, cacheRoot, { port: 0, ownService });
  onTestFinished(() => void server.close());
  const page = await openPage('/favicon.svg');
  await page.goto(`${origin}/timeline/`);
  expect(await page.evaluate(() => window.CloudAccount?.getSupabaseUrl())).toBe('http://127.0.0.1:9');
});

test('only pages are asked for anew each time', async () => {
  const page = await fetch(`${local.origin}/read/`);
  expect(page.headers.get('cache-control')).toBe('no-store');
  expect(page.headers.get('content-type')).toBe('text/html; charset=utf-8');
  expect(page.headers.get('content-security-policy'), 'no foreign page shows ours').toContain(
    'frame-ancestors',
  );
  // Only the packed file exists, yet the type follows the name that was asked for.
  const data = await fetch(`${local.origin}/packed.json`);
  expect(data.headers.get('cache-control')).toBe('public, max-age=31536000, immutable');
  expect(data.headers.get('content-type')).toBe('application/json; charset=utf-8');
});

// The letter becomes a capital, while the digits stay as they are: `g0025` gives `G0025`, with its
// zeros.
test.each([
  ['/strongs/g0025/index.html?x=1', '/strongs/?s=G0025'],
  ['/Strongs/H7225/', '/strongs/?s=H7225'],
  ['/strongs/G26', '/strongs/?s=G26'],
])('%s leads to the entry on the page', async (path, location) => {
  // Without `manual`, `fetch` would follow the redirect and report the page behind it.
  const response = await fetch(local.origin + path, { redirect: 'manual' });
  expect([response.status, response.headers.get('location')]).toEqual([302, location]);
});

// The encoded forms matter because the server takes the path from the raw target.
// `/read/../api/ask` stays within the site and is judged by where it leads, whereas
// `/../secret.txt` leaves it.
test.each([
  ['/..%2fsecret.txt', 403, 'Forbidden path.'],
  ['/%2e%2e/secret.txt', 403, 'Forbidden path.'],
  ['/../secret.txt', 403, 'Forbidden path.'],
  ['/100%', 400, 'Malformed URL encoding.'],
  ['/read%00.html', 400, 'Malformed URL path.'],
  ['/api/ask', 404, 'That page is not part of the Quorvel desktop edition.'],
  ['/read/../api/ask', 404, 'That page is not part of the Quorvel desktop edition.'],
  ['/bible/GEN.json', 503, 'Connect to the internet once'],
  ['*', 404, 'Not Found'],
  [`/${'x'.repeat(300)}`, 404, 'Not Found'],
])('%s is refused with a page that says why', async (target, status, words) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const response = await request(target);
  expect(response.statusCode).toBe(status);
  expect(await text(response)).toContain(words);
  // A HEAD request must get the same status and length as GET, with an empty body.
  const head = await request(target, { method: 'HEAD' });
  expect([head.statusCode, head.headers['content-length'], await text(head)]).toEqual([
    status,
    response.headers['content-length'],
    '',
  ]);
});

test('an address in absolute form is answered like its path', async () => {
  expect(await text(await request(`${local.origin}/read/?a=http://b`))).toBe('reader');
});

// A GET for this address would be redirected, so the 405 also shows that the method is checked
// first.
test('whatever would change something is refused', async () => {
  const response = await fetch(`${local.origin}/strongs/G25`, {
    method: 'POST',
    body: 'x'.repeat(1_000_000),
  });
  expect([response.status, response.headers.get('allow'), await response.text()]).toEqual([
    405,
    'GET, HEAD',
    'Method Not Allowed',
  ]);
});

// Both ends count from 0 and are included. The last three of ten bytes are 7 to 9, an end of 400
// is cut to 9, and a suffix of 500 covers the whole. Of several ranges, only the first is used.
test.each([
  ['bytes=0-', 0, 9],
  ['bytes=2-4', 2, 4],
  ['bytes= 2 - 400 ', 2, 9],
  ['bytes=-3', 7, 9],
  ['bytes=-500', 0, 9],
  ['bytes=0-1,4-5', 0, 1],
])('of ten bytes, %s means %i to %i', (header, start, end) => {
  expect(parseRangeHeader(header, 10)).toEqual({ start, end });
});

// The last of ten bytes is number 9, so a start at 10 is beyond the end, and a suffix of 0 asks
// for nothing.
test.each([
  'bytes=5-1',
  'bytes=10-',
  'bytes=abc',
  'bytes=-0',
  'bytes=-',
  'bytes=',
  'bytes=1-2-3',
  'bytes=,0-1',
])('of ten bytes, %s means none', (header) => expect(parseRangeHeader(header, 10)).toBe('invalid'));

test('a stretch of a file is served as such', async () => {
  const ask = (path: string, Range: string) => fetch(local.origin + path, { headers: { Range } });
  const part = await ask('/digits.txt', 'bytes=2-4');
  expect([part.status, part.headers.get('content-range'), await part.text()]).toEqual([
    206,
    'bytes 2-4/10',
    '234',
  ]);
  const beyond = await ask('/digits.txt', 'bytes=10-');
  expect([beyond.status, beyond.headers.get('content-range')]).toEqual([416, 'bytes */10']);
  // An empty file has no last bytes to give, so even a suffix is refused. A unit other than bytes
  // is ignored, and the whole file is sent.
  expect((await ask('/empty.txt', 'bytes=-10')).status).toBe(416);
  expect((await ask('/digits.txt', 'items=0-1')).status).toBe(200);
});

// Server and test share a process, so the server's open files show up in this process's own list,
// which Linux keeps under `/proc`.
test.runIf(process.platform === 'linux')('a page that leaves in mid-answer leaves no file open', async () => {
  const openFiles = () =>
    readdirSync('/proc/self/fd').filter((fd) => {
      // A descriptor can be gone by the time it is looked up, such as the one that read the
      // directory itself.
      try {
        return readlinkSync(`/proc/self/fd/${fd}`).startsWith(root);
      } catch {
        return false;
      }
    });
  const response = await request('/large.json');
  // Once there is something to read, the server has opened the file and begun to send it.
  await once(response, 'readable');
  expect(openFiles()).toHaveLength(1);
  response.destroy();
  // The server learns of the broken connection a little later, so the check is repeated until the
  // file is closed.
  await vi.waitFor(() => expect(openFiles()).toHaveLength(0));
});

// The first server needs the built site: the second recognises it by fetching
// `/shared/desktop-flag.js` and finding `QV_DESKTOP` in it.
test('a port that Quorvel itself holds already is told apart', async () => {
  const first = await startServer(SITE, cacheRoot, { port: 0 });
  const port = Number(new URL(first.origin).port);
  await expect(startServer(root, cacheRoot, { port })).rejects.toThrow(AlreadyRunning);
  first.server.close();
});

test('what only the website has says so where none is set, and sends nobody to look for a connection', async () => {
  const alone = await startServer(root, cacheRoot, { port: 0, websiteUrl: 'https://quorvel.example' });
  const page = await fetch(`${alone.origin}/apologetics/trainer/`);
  alone.server.close();
  expect([page.status, await page.text()]).toEqual([503, expect.stringContaining('set up without one')]);
});

test('who asks for study data that is still being made is asked to come back', async () => {
  const alone = await startServer(root, cacheRoot, { port: 0, websiteUrl: 'https://quorvel.example' });
  const ask = async (path: string) => (await fetch(alone.origin + path)).headers.get('retry-after');
  writeFileSync(laterFile(root), '');
  // The marker file is there for both requests, but only a path with a file extension other than
  // `.html` is asked to come back; the page gets no `retry-after`.
  const before = [await ask('/sermon/topics.js'), await ask('/apologetics/trainer/')];
  rmSync(laterFile(root));
  const after = await ask('/sermon/topics.js');
  alone.server.close();
  expect([before, after], 'a page of the website never comes').toEqual([['1', null], null]);
});

test('while the site is being made, every page tells how far it is', async () => {
  const file = preparationFile(root);
  writeFileSync(file, 'Preparing the pages …\nPreparing <the text> …\n');
  const page = await fetch(`${local.origin}/read/`);
  expect([page.status, page.headers.get('cache-control')]).toEqual([503, 'no-store']);
  // Only `&` and `<` are escaped, which is enough for text between tags, so the `>` stays.
  expect(await page.text()).toContain('<li>Preparing &lt;the text> …</li>');
  rmSync(file);
  // The server looks for the file at each request, so its removal brings the pages back without a
  // new start.
  expect(await (await fetch(`${local.origin}/read/`)).text()).toBe('reader');
});

// The port is held by `local`, but its site lacks the file by which Quorvel is recognised, so the
// plain error comes through.
test('a port that another program holds is named', async () => {
  const port = Number(new URL(local.origin).port);
  await expect(startServer(root, cacheRoot, { port })).rejects.toMatchObject({ code: 'EADDRINUSE', port });
});

/** Sends the target as it stands, where `fetch` would tidy it first. */
async function request(target: string, options: http.RequestOptions = {}): Promise<IncomingMessage> {
  // `path` replaces the one from the origin, and goes out unresolved.
  const [response] = await once(http.request(local.origin, { ...options, path: target }).end(), 'response');
  return response;
}

async function writeFiles(folder: string, files: Record<string, string | Buffer>): Promise<void> {
  for (const [name, content] of Object.entries(files)) {
    await mkdir(dirname(join(folder, name)), { recursive: true });
    await writeFile(join(folder, name), content);
  }
}

// The last name begins with a loopback address but goes on after it, so the match must cover the
// whole header.
test.each([
  ['localhost:31102', 200],
  ['rebound.example:31102', 403],
  ['127.0.0.1.rebound.example', 403],
])('a request for the host %s is answered with %i', async (host, status) => {
  const [response] = await once(http.get(local.origin, { headers: { host } }), 'response');
  // `resume` discards the body, which would otherwise stay unread and hold the connection.
  expect(response.resume().statusCode).toBe(status);
});
