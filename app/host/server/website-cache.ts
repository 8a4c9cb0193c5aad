import { mkdir, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, extname } from 'node:path';
import { safeJoin } from './static-files';
import { decodeWebsitePath } from './website-paths';

/** Keeps an answer for the next time. A failure is only a line in the log: the page gets its answer all the same. */
export async function keepInCache(
  cacheRoot: string,
  pathname: string,
  contentType: string,
  body: Buffer,
): Promise<void> {
  const filePath = cachePathFor(cacheRoot, pathname, contentType);
  if (!filePath) return;
  try {
    await writeWhole(filePath, body);
  } catch (error) {
    console.error('Could not cache remote study data:', error);
  }
}

/**
 * The file that keeps the website's answer for a path. The folder mirrors the website's paths, so that the
 * lookup for shipped files also finds what has been fetched.
 */
function cachePathFor(cacheRoot: string, pathname: string, contentType: string): string | undefined {
  const path = decodeWebsitePath(pathname)?.replace(/^\/+/, '');
  if (path === undefined) return undefined;
  if (path === '' || path.endsWith('/')) return safeJoin(cacheRoot, `${path}index.html`);
  return safeJoin(cacheRoot, extname(path) ? path : path + cacheExtensionFor(contentType));
}

/** A page in the place of another kind of file tells of maintenance or asks for a login. Kept, it would do so for ever. */
export function isStandIn(pathname: string, contentType: string): boolean {
  const path = decodeWebsitePath(pathname) ?? '';
  const mayBePage = path.endsWith('/') || ['', '.html'].includes(extname(path).toLowerCase());
  return !mayBePage && cacheExtensionFor(contentType) === '.html';
}

function cacheExtensionFor(contentType: string): string {
  const type = contentType.toLowerCase();
  if (type.includes('text/html')) return '.html';
  if (type.includes('json')) return '.json';
  if (/javascript|ecmascript/.test(type)) return '.js';
  if (type.includes('text/css')) return '.css';
  return type.startsWith('text/plain') ? '.txt' : '';
}

/** Writes a file that appears whole or not at all. */
async function writeWhole(filePath: string, body: Buffer): Promise<void> {
  const temporary = `${filePath}.tmp-${process.pid}-${nextStamp()}`;
  await mkdir(dirname(filePath), { recursive: true });
  try {
    // Nothing ever fetches a stored file again, so it must be on the disk before it gets its name.
    await writeFile(temporary, body, { flush: true });
    await rename(temporary, filePath);
  } catch (error) {
    await rm(temporary, { force: true });
    throw error;
  }
}

let lastStamp = 0;

/** The time in milliseconds, moved on where two writes fall into the same one. */
function nextStamp(): number {
  lastStamp = Math.max(Date.now(), lastStamp + 1);
  return lastStamp;
}
