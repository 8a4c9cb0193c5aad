import { createReadStream, readFileSync, type Stats, statSync } from 'node:fs';
import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from 'node:http';
import { extname, isAbsolute, relative, resolve, sep } from 'node:path';
import { pipeline } from 'node:stream';
import { answerRange } from './byte-range';

const MIME_TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.webp': 'image/webp',
  '.gif': 'image/gif',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.woff': 'font/woff',
  '.ttf': 'font/ttf',
  '.mp4': 'video/mp4',
  '.webm': 'video/webm',
  '.mp3': 'audio/mpeg',
  '.txt': 'text/plain; charset=utf-8',
  '.xml': 'application/xml; charset=utf-8',
  '.webmanifest': 'application/manifest+json; charset=utf-8',
};

export function mimeTypeFor(filePath: string): string {
  return MIME_TYPES[extname(filePath).toLowerCase()] ?? 'application/octet-stream';
}

/** What is prepared on this machine: it keeps its address when it is made anew, and its files must fit each other. */
const STUDY_DATA =
  /\/(?:strongs|sermon)\/(?:v\/|idx\/|(?:akin_words|books|known_passages|lexicon_\w+|meanings|renown|topics\w*|xrefs)\.js)|\/atlas\/ground\.json/;

/** Pages and study data are asked for anew each time; what else a page loads changes only with the application. */
function cacheControlFor(filePath: string): string {
  const mayChange =
    extname(filePath).toLowerCase() === '.html' || STUDY_DATA.test(filePath.replaceAll(sep, '/'));
  return mayChange ? 'no-store' : 'public, max-age=31536000, immutable';
}

/** What the cache, beside ".html", adds to the names of files that the website serves without an extension. */
const SUFFIXES = ['.json', '.js', '.css', '.txt'];

export type Lookup =
  { status: 200; filePath: string; stat: Stats } | { status: 400 | 403; message: string } | { status: 404 };

/** Finds the file in `root` that a request path, still percent-encoded, stands for. */
export function findStaticFile(root: string, pathname: string): Lookup {
  let decoded: string;
  try {
    decoded = decodeURIComponent(pathname);
  } catch {
    return { status: 400, message: 'Malformed URL encoding.' };
  }
  if (decoded.includes('\0')) return { status: 400, message: 'Malformed URL path.' };

  for (const candidate of candidatesFor(decoded.replace(/^\/+/, ''))) {
    const filePath = safeJoin(root, candidate);
    if (!filePath) return { status: 403, message: 'Forbidden path.' };
    const stat = statFile(filePath);
    if (stat) return { status: 200, filePath, stat };
  }
  return { status: 404 };
}

function candidatesFor(path: string): string[] {
  if (path === '' || path.endsWith('/')) return [`${path}index.html`];
  const candidates = [path, `${path}.html`, `${path}/index.html`];
  if (path.toLowerCase().endsWith('.json')) candidates.push(`${path}.gz`);
  if (extname(path) === '') candidates.push(...SUFFIXES.map((suffix) => path + suffix));
  return candidates;
}

/** Looks a file up synchronously: that costs a fraction of the way through the thread pool and back. */
function statFile(filePath: string): Stats | undefined {
  try {
    const stat = statSync(filePath, { throwIfNoEntry: false });
    return stat?.isFile() ? stat : undefined;
  } catch {
    return undefined;
  }
}

/** The full path inside `root`, or undefined when the relative path leads out of it. */
export function safeJoin(root: string, relativePath: string): string | undefined {
  const full = resolve(root, relativePath);
  const inside = relative(root, full);
  return inside.startsWith('..') || isAbsolute(inside) || inside.includes('\0') ? undefined : full;
}

/** Serves a page that knows which service for accounts belongs to this start. */
export function servePage(res: ServerResponse, filePath: string, ownService: string): void {
  const script = `<script>window.QV_SERVICE=${ownService}</script>`;
  const page = readFileSync(filePath, 'utf8').replace('<head>', (head) => head + script);
  res.writeHead(200, {
    'Content-Type': mimeTypeFor(filePath),
    'Cache-Control': cacheControlFor(filePath),
    'Content-Length': Buffer.byteLength(page),
  });
  res.end(page);
}

/** Study data comes in files of a megabyte and more, which large pieces serve at twice the usual speed. */
const CHUNK_BYTES = 512 * 1024;

export function serveStaticFile(
  req: IncomingMessage,
  res: ServerResponse,
  filePath: string,
  stat: Stats,
): void {
  const packedJson = filePath.toLowerCase().endsWith('.json.gz');
  const headers: OutgoingHttpHeaders = {
    'Content-Type': mimeTypeFor(packedJson ? filePath.slice(0, -'.gz'.length) : filePath),
    'Cache-Control': cacheControlFor(filePath),
    'Last-Modified': stat.mtime.toUTCString(),
  };
  if (packedJson) {
    headers['Content-Encoding'] = 'gzip';
    headers.Vary = 'Accept-Encoding';
  }

  const { status, headers: about, bytes } = answerRange(req.method, req.headers.range, stat.size);
  res.writeHead(status, { ...headers, ...about });
  if (!bytes) {
    res.end();
    return;
  }
  // Either side may break off; the pipeline then closes both, and there is nobody left to tell.
  pipeline(createReadStream(filePath, { ...bytes, highWaterMark: CHUNK_BYTES }), res, () => {});
}
