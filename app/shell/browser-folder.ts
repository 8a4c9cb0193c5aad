import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';

/**
 * Where the browser keeps its files: with the application's own, except that Ubuntu's Chromium, a snap, may not write
 * into hidden folders.
 */
export function browserFolder(program: string, userData: string): string {
  const isSnap = program.startsWith('/snap/') || program === '/usr/bin/chromium-browser';
  const isConfined = isSnap && existsSync('/snap/bin/chromium');
  return isConfined && userData.includes('/.') ? join(homedir(), 'Quorvel') : userData;
}
