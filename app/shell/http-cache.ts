import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Session } from './pipe';

/** Pages may stay in the browser's cache for a year, so another build than the last one starts without it. */
export async function clearOldCache(page: Session, userData: string, build: string): Promise<void> {
  const note = join(userData, 'cached-build');
  if (existsSync(note) && readFileSync(note, 'utf8') === build) return;
  await page.send('Network.clearBrowserCache');
  writeFileSync(note, build);
}
