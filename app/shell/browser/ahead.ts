import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import type { Server } from 'node:net';
import { join } from 'node:path';
import { lockInstance } from '../instance';
import { type Browser, type BrowserOptions, startBrowser } from './browser';

/** What a start has done ahead of the application. */
interface Ahead {
  lock: Server;
  /** Sets who hears of later starts. Until then, these wait. */
  greetWith(greet: () => Promise<void>): void;
  /** The main window's browser, with the command that it was started with. */
  browser?: Browser;
  command: string;
}

declare global {
  /** Whoever starts ahead is another program than the application, in the same process. */
  var quorvelAhead: Ahead | undefined;
}

/** Holds how the main window was opened last. */
const noteIn = (userData: string) => join(userData, 'last-window.json');

/**
 * Begins with the browser, as the last start had it: it needs most of the time. Its page then waits for the application.
 * False where another instance runs, which has shown its window.
 */
export async function startAhead(userData: string): Promise<boolean> {
  const last = readNote(userData);
  if (!last) return true;
  let greetWith: Ahead['greetWith'] = () => {};
  const greet = new Promise<() => Promise<void>>((fulfil) => {
    greetWith = fulfil;
  });
  const lock = await lockInstance(userData, async () => (await greet)());
  if (lock)
    globalThis.quorvelAhead = { lock, greetWith, command: last.command, browser: startBrowser(last.options) };
  return lock !== undefined;
}

/** Ends a browser that was started ahead, and that nobody will take. */
export function endBrowserAhead(): void {
  const ahead = globalThis.quorvelAhead;
  ahead?.browser?.kill();
  if (ahead) ahead.browser = undefined;
}

/** Locks this folder for one instance, unless that has been done ahead. */
export async function lockOnce(userData: string, greet: () => Promise<void>): Promise<Server | undefined> {
  const ahead = globalThis.quorvelAhead;
  ahead?.greetWith(greet);
  return ahead?.lock ?? lockInstance(userData, greet);
}

/** Starts the main window's browser, unless that has been done ahead. */
export function startBrowserOnce(userData: string, options: BrowserOptions): Browser {
  const command = JSON.stringify(options);
  writeNote(userData, command);
  const ahead = globalThis.quorvelAhead;
  if (ahead?.browser && ahead.command === command) {
    const { browser } = ahead;
    ahead.browser = undefined;
    return browser;
  }
  endBrowserAhead();
  return startBrowser(options);
}

/** How the last start had the browser, if it can be started so again. */
function readNote(userData: string): { command: string; options: BrowserOptions } | undefined {
  try {
    const command = readFileSync(noteIn(userData), 'utf8');
    const options: BrowserOptions = JSON.parse(command);
    return existsSync(options.program) ? { command, options } : undefined;
  } catch {
    // There was none.
    return undefined;
  }
}

function writeNote(userData: string, command: string): void {
  try {
    writeFileSync(noteIn(userData), command);
  } catch {
    // The next start then takes a little longer.
  }
}
