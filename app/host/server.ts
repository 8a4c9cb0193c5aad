import { once } from 'node:events';
import { mkdir } from 'node:fs/promises';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { isNamed, OWN_SERVICE, PORT, WEBSITE_URL } from '../settings';
import { isLoopbackHost } from './loopback';
import { sendLater, sendPreparation } from './preparation';
import { send404, sendError, sendWithoutWebsite } from './server/error-pages';
import { findStaticFile, servePage, serveStaticFile } from './server/static-files';
import { proxyToWebsite } from './server/website';
import { shouldProxyPath } from './server/website-paths';

export interface LocalSiteServer {
  server: Server;
  origin: string;
}

/**
 * Serves the application's pages to this machine alone: from the site folder, from the cache of what the
 * website answered before, and else from the website. Rejects when another program holds the port.
 */
export async function startServer(
  root: string,
  cacheRoot: string,
  { port = PORT, websiteUrl = WEBSITE_URL, ownService = OWN_SERVICE } = {},
): Promise<LocalSiteServer> {
  await mkdir(cacheRoot, { recursive: true });
  const server = createServer((req, res) => {
    // Any website that a browser on this machine shows could lay our pages under its own, and have their buttons pressed.
    res.setHeader('Content-Security-Policy', "frame-ancestors 'self'");
    answer(req, res, { root, cacheRoot, websiteUrl, ownService }).catch((error) => {
      console.error('Local server request failed:', error);
      if (res.headersSent) res.destroy();
      else sendError(res, 500, 'The page could not be loaded.');
    });
  });
  server.listen(port, '127.0.0.1');
  await once(server, 'listening').catch(async (error) => {
    throw error.code === 'EADDRINUSE' && (await servesQuorvel(port)) ? new AlreadyRunning(port) : error;
  });
  return { server, origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}` };
}

/** Quorvel itself holds the port: one without a window, or another user's. */
export class AlreadyRunning extends Error {
  readonly address: string;

  constructor(port: number) {
    super(`Quorvel is already running on port ${port}.`);
    this.address = `http://127.0.0.1:${port}/`;
  }
}

/** Every page loads this file first, and no other program has it. */
async function servesQuorvel(port: number): Promise<boolean> {
  try {
    const address = `http://127.0.0.1:${port}/shared/desktop-flag.js`;
    const reply = await fetch(address, { signal: AbortSignal.timeout(3000) });
    return (await reply.text()).includes('QV_DESKTOP');
  } catch {
    return false;
  }
}

const STRONGS_ENTRY = /^\/strongs\/([gh])(\d+)(?:\/index\.html)?\/?$/i;

interface Serving {
  root: string;
  cacheRoot: string;
  websiteUrl: string;
  ownService: string;
}

async function answer(
  req: IncomingMessage,
  res: ServerResponse,
  { root, cacheRoot, websiteUrl, ownService }: Serving,
): Promise<void> {
  if (!isLoopbackHost(req.headers.host)) return sendError(res, 403, 'Forbidden host.');
  if (req.method !== 'GET' && req.method !== 'HEAD') return refuseMethod(res);
  if (sendPreparation(res, root)) return;

  const { pathname, search } = splitTarget(req.url ?? '/');
  const [, letter, digits] = STRONGS_ENTRY.exec(pathname) ?? [];
  if (letter) {
    res.writeHead(302, {
      Location: `/strongs/?s=${letter.toUpperCase()}${digits}`,
      'Cache-Control': 'no-store',
    });
    res.end();
    return;
  }

  for (const folder of [root, cacheRoot]) {
    const found = findStaticFile(folder, pathname);
    if (found.status === 200 && ownService && folder === root && found.filePath.endsWith('.html'))
      return servePage(res, found.filePath, ownService);
    if (found.status === 200) return serveStaticFile(req, res, found.filePath, found.stat);
    if (found.status !== 404) return sendError(res, found.status, found.message);
  }
  if (!shouldProxyPath(pathname)) return send404(res);
  if (!isNamed(websiteUrl)) return sendLater(res, root, pathname) ? undefined : sendWithoutWebsite(res);
  return proxyToWebsite(req, res, pathname, search, cacheRoot, websiteUrl);
}

function refuseMethod(res: ServerResponse): void {
  res.writeHead(405, {
    'Content-Type': 'text/plain; charset=utf-8',
    'Cache-Control': 'no-store',
    Allow: 'GET, HEAD',
  });
  res.end('Method Not Allowed');
}

/**
 * Path and query of a request's target, both still percent-encoded. Not with `URL`, which resolves encoded
 * ".." segments: a way out of the folder would quietly become another path.
 */
function splitTarget(target: string): { pathname: string; search: string } {
  const [, pathname = '', search = ''] = /^(?:https?:\/\/[^/?#]*)?([^?#]*)(\?[^#]*)?/i.exec(target) ?? [];
  return { pathname, search };
}
