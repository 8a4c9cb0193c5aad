import { fork } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import type { TestProject } from 'vitest/node';
import { startServer } from '../../app/host/server';
import { BACKEND_PORT, PORT } from '../../app/settings';
import { findBrowser } from '../../app/shell/find-browser';

declare module 'vitest' {
  export interface ProvidedContext {
    /** Who asks here is told of the built application, once it is there: `built.ts` does. */
    builder: string;
  }
}

export interface BuiltApplication {
  /** Origin of the host's server on the built site. */
  origin: string;
  /** Where the run's one browser listens. */
  browser: string;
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

/** Builds the application, and starts what its tests share, when the first of them asks: a table of cases never does. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const ends: (() => unknown)[] = [];
  let application: Promise<BuiltApplication> | undefined;
  const builder = createServer((_request, response) => {
    application ??= start(ends);
    application.then(
      (built) => response.end(JSON.stringify(built)),
      (error) => response.writeHead(500).end(String(error)),
    );
  });
  // The first build of a checkout takes minutes.
  builder.requestTimeout = 0;
  builder.listen(0, '127.0.0.1');
  await once(builder, 'listening');
  project.provide('builder', `http://127.0.0.1:${(builder.address() as AddressInfo).port}`);
  return async () => {
    await application?.catch(() => undefined);
    for (const end of ends.reverse()) await end();
    builder.close();
    builder.closeAllConnections();
  };
}

async function start(ends: (() => unknown)[]): Promise<BuiltApplication> {
  const executablePath = existsSync(WINDOWLESS) ? WINDOWLESS : findBrowser();
  if (!executablePath) throw new Error('The tests need Chromium, Chrome or Edge; ./test installs it.');
  // In processes of their own: the tests that don't wait for them are led from this one.
  await run('rebuild');
  await run('later-study-data');
  const cache = mkdtempSync(join(tmpdir(), 'quorvel-test-'));
  ends.push(() => rmSync(cache, { recursive: true }));
  // No test reaches the website: what the site lacks is answered as if there were no network.
  const site = await startServer('build/app/site', cache, { port: 0, websiteUrl: 'http://127.0.0.1:9' });
  ends.push(() => {
    site.server.close();
    site.server.closeAllConnections();
  });
  // What scrolls is there at once, or a test would see it on its way.
  const args = [...NO_NETWORK, '--disable-smooth-scrolling'];
  const browser = await chromium.launchServer({ executablePath, args });
  ends.push(() => browser.close());
  return { origin: site.origin, browser: browser.wsEndpoint() };
}

async function run(tool: string): Promise<void> {
  const [code] = await once(fork('tools/run.mjs', [tool]), 'exit');
  if (code !== 0) throw new Error(`The application can't be built: ${tool} failed.`);
}
