/*
 * Has `fetchProven` ask a service for its identity while the first two answers fail, one before it
 * began and one while its text is read. The third is a real answer, and only then may the request
 * itself go out. `heard` records the order of the addresses.
 */
import { expect, test, vi } from 'vitest';
import { identityOf } from '../../../../../backend/identity';
import { fetchProven } from './proof';

const SERVICE = 'http://127.0.0.1:9';
const { publicKey, answer } = identityOf('a secret of this test');

/** What a browser makes of an answer that doesn't come in time: before it began, and in its middle. */
const late = [
  async (ended: Promise<void>) => {
    await ended;
    throw new DOMException('signal timed out', 'TimeoutError');
  },
  async (ended: Promise<void>) => ({
    async text() {
      await ended;
      throw new DOMException('The user aborted a request.', 'AbortError');
    },
  }),
];

test('a service that is slow to say who it is gets its request all the same', async () => {
  // Each time limit is a signal that has already aborted, so no real time passes.
  const limit = vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => AbortSignal.abort());
  const replies = [...late];
  const heard: string[] = [];
  vi.stubGlobal('SUPABASE_URL', SERVICE);
  vi.stubGlobal('SERVICE_IDENTITY', publicKey);
  vi.stubGlobal('fetch', async (address: string) => {
    // Cuts off the last part of the address, since the challenge isn't known beforehand;
    // `user_saves` goes with it, which leaves `/rest/v1/`.
    heard.push(address.replace(/[\w-]+$/, ''));
    const [, challenge] = /identity\/(.+)/.exec(address) ?? [];
    if (!challenge) return 'saved';
    // Once both late replies are used up, `shift` gives undefined and the challenge is answered.
    const reply = replies.shift();
    return reply
      ? reply(Promise.resolve())
      : { text: async () => JSON.stringify(answer(challenge, SERVICE)) };
  });
  expect(await fetchProven(`${SERVICE}/rest/v1/user_saves`)).toBe('saved');
  expect(heard).toEqual([...Array(3).fill(`${SERVICE}/identity/`), `${SERVICE}/rest/v1/`]);
  limit.mockRestore();
  vi.unstubAllGlobals();
});
