import { existsSync, mkdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';

/** Pages may stay in the browser's cache for a year, so every build begins with an empty one. */
export function cacheFolder(browserData: string, build: string): string {
  const all = join(browserData, 'browser-cache');
  const own = join(all, build);
  if (!existsSync(own)) rmSync(all, { recursive: true, force: true });
  mkdirSync(own, { recursive: true });
  return own;
}

/** Whether the given build was also the last to run. */
export const ranLast = (browserData: string, build: string) =>
  existsSync(join(browserData, 'browser-cache', build));
