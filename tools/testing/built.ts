import { once } from 'node:events';
import { get, type IncomingMessage } from 'node:http';
import { text } from 'node:stream/consumers';
import { inject } from 'vitest';
import type { BuiltApplication } from './setup';

/** The built application. Whoever imports this has it, and waits until it is there. */
export const { origin, browser } = await builtApplication();

/** Its folder, and the one of what the host serves. */
export const APPLICATION = 'build/app';
export const SITE = `${APPLICATION}/site`;

async function builtApplication(): Promise<BuiltApplication> {
  // Unlike `fetch`, this never loses patience.
  const [response] = (await once(get(inject('builder')), 'response')) as [IncomingMessage];
  const answer = await text(response);
  if (response.statusCode !== 200) throw new Error(answer);
  return JSON.parse(answer);
}
