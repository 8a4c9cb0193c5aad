/*
 * Compares the application's server with a plain Node.js one by the rate at which each delivers
 * the same two files. Setup writes the large file and starts the plain server before any
 * measurement is returned, so both exist when the first run begins. Each run then goes through
 * requestsPerSecond, which keeps a set of loops asking until a common deadline.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { Agent, get } from 'node:http';
import { dirname, join, resolve } from 'node:path';
import { CACHE_DIR_NAME } from '../../../app/settings';
import type { Measurements } from '../measurement';
import { startPlainServer } from '../servers';

export const measurements: Measurements = async ({ origin, userData }) => {
  const launcher = resolve('build/app/site/index.html');
  const large = join(userData, CACHE_DIR_NAME, 'large.bin');
  mkdirSync(dirname(large), { recursive: true });
  writeFileSync(large, Buffer.alloc(2 ** 20, 'Quorvel'));
  const plain = await startPlainServer(launcher, large);
  return [
    { name: 'serve a page', unit: '/s', run: () => requestsPerSecond(`${origin}/`) },
    { name: '  plain node:http', unit: '/s', run: () => requestsPerSecond(plain + launcher) },
    { name: 'serve a file of 1 MB', unit: '/s', run: () => requestsPerSecond(`${origin}/large.bin`) },
    { name: '  plain node:http', unit: '/s', run: () => requestsPerSecond(plain + large) },
  ];
};

const connections = 16;
const seconds = 1;

/** How many requests a second a server answers, each with the whole file, over connections that stay open. */
async function requestsPerSecond(address: string): Promise<number> {
  const agent = new Agent({ keepAlive: true, maxSockets: connections });
  const start = performance.now();
  const end = start + seconds * 1000;
  let answered = 0;
  const user = async () => {
    // The deadline is checked only between requests, so one begun just before it still finishes
    // and counts.
    while (performance.now() < end) {
      await request(address, agent);
      answered++;
    }
  };
  await Promise.all(Array.from({ length: connections }, user));
  const elapsed = (performance.now() - start) / 1000;
  agent.destroy();
  return answered / elapsed;
}

function request(address: string, agent: Agent): Promise<void> {
  return new Promise((resolve, reject) => {
    get(address, { agent }, (response) => {
      if (response.statusCode !== 200) reject(new Error(`${address} answered ${response.statusCode}.`));
      // Unless the body is consumed, 'end' never comes and the connection isn't free for the next
      // request.
      response.resume().on('end', resolve).on('error', reject);
    }).on('error', reject);
  });
}
