import { EventEmitter, once } from 'node:events';
import { type ClientRequest, request, type ServerResponse } from 'node:http';
import { expect, onTestFinished, test, vi } from 'vitest';
import { Memory } from './memory';
import { service } from './test-service';
import { signUp, type TestUser } from './testing';

test('of the large requests that an account sends at once, one is read, and nobody else waits for them', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const answered: string[] = [];
  const save = async (name: string, { client }: TestUser, letters: number) => {
    const saves = JSON.stringify([{ tool: name, data: 'x'.repeat(letters) }]);
    expect((await client.rpc('qv_batch_save', { saves })).data).toMatchObject([{ ok: true }]);
    answered.push(name);
  };
  const slow = await beginLarge(ann);
  const second = save('second', ann, 1_000_000);
  await Promise.all([save('another', ben, 1_000_000), save('small', ann, 100)]);
  // Sorted, since either may finish first. That 'second' is missing shows it still waits behind
  // the unsent request of the same account.
  expect(answered.sort()).toEqual(['another', 'small']);
  slow.destroy();
  await second;
});

/** Announces the largest request that there may be, and doesn't send it. */
async function beginLarge({ client }: TestUser): Promise<ClientRequest> {
  const { data } = await client.auth.getSession();
  const slow = request(`${service.origin}/rest/v1/rpc/qv_batch_save`, {
    method: 'POST',
    headers: {
      Authorization: `Bearer ${data.session?.access_token}`,
      'Content-Length': 2 ** 24,
      Expect: '100-continue',
    },
  });
  // Destroying an unfinished request emits an error, which would be thrown if nobody listened.
  slow.on('error', () => {});
  onTestFinished(() => void slow.destroy());
  await once(slow, 'continue');
  return slow;
}

test('where too many long answers lie unread, the oldest gives way to the next, and nobody else has fewer', () => {
  const memory = new Memory();
  // Three of these make 120,000,000, which fits under the bound of 134,217,728 for one account; a
  // fourth does not.
  const answer = { body: 'x'.repeat(40_000_000) };
  const ask = (sub: string) => {
    const response = Object.assign(new EventEmitter(), { destroy: vi.fn() });
    memory.keep({ role: 'authenticated', exp: 0, sub }, answer, response as unknown as ServerResponse);
    return response;
  };
  const [read, ...unread] = [ask('ann'), ask('ann'), ask('ann'), ask('ben')];
  // Closing gives back the first answer's room, so ann is at 80,000,000. The next answer fits, and
  // the one after makes 160,000,000: her oldest unread one is destroyed, while ben's is counted
  // apart.
  read?.emit('close');
  unread.push(ask('ann'), ask('ann'));
  expect(unread.map(({ destroy }) => destroy.mock.calls.length)).toEqual([1, 0, 0, 0, 0]);
});
