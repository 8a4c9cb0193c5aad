import { existsSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import type { TestProject } from 'vitest/node';
import { startServer } from '../../app/host/server';
import { BACKEND_PORT, PORT } from '../../app/settings';
import { findBrowser } from '../../app/shell/find-browser';
import { build } from '../build';

declare module 'vitest' {
  export interface ProvidedContext {
    /** Origin of the host's server on the built site. */
    origin: string;
    /** Where the run's one browser listens. */
    browser: string;
  }
}

/** A browser without any window, which opens a page in half the time of one that could also show it. */
const WINDOWLESS = '/usr/bin/chromium-headless-shell';

/** Lets pages reach only the servers that tests start: nothing beyond this machine, and no Quorvel that runs on it. */
const NO_NETWORK = [
  '--no-proxy-server',
  `--host-resolver-rules=${[
    `MAP *:${PORT} ~NOTFOUND`,
    `MAP *:${BACKEND_PORT} ~NOTFOUND`,
    'MAP 127.0.0.1 127.0.0.1',
    'MAP * ~NOTFOUND',
  ]}`,
];

/** Builds the application and starts what all tests share: the host's own server and one browser. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const executablePath = existsSync(WINDOWLESS) ? WINDOWLESS : findBrowser();
  if (!executablePath) throw new Error('The tests need Chromium, Chrome or Edge; ./test installs it.');
  await build();
  const cache = mkdtempSync(join(tmpdir(), 'quorvel-test-'));
  // No test reaches the website: what the site lacks is answered as if there were no network.
  const site = await startServer('build/app/site', cache, { port: 0, websiteUrl: 'http://127.0.0.1:9' });
  const browser = await chromium.launchServer({ executablePath, args: NO_NETWORK });
  project.provide('origin', site.origin);
  project.provide('browser', browser.wsEndpoint());
  return async () => {
    await browser.close();
    site.server.close();
    site.server.closeAllConnections();
    rmSync(cache, { recursive: true });
  };
}
