/*
 * Runs the streaming service against a real page, with one chunk sent and then a hang-up by the
 * page.
 */
import { expect, test } from 'vitest';
import { openPage } from './page';
import { streamingService } from './stream';

test('a page gets a streamed reply piece by piece, and the test hears it hang up', async () => {
  const service = await streamingService();
  const page = await openPage('/', { replies: { '**/api/ask/': service.reply } });
  // Not awaited here: the page waits for a chunk that is sent only further down.
  const firstChunk = page.evaluate(async () => {
    const reader = (
      await fetch('/api/ask/', { method: 'POST', body: '{"question":"Why?"}' })
    ).body?.getReader();
    const chunk = await reader?.read();
    await reader?.cancel();
    return new TextDecoder().decode(chunk?.value);
  });
  const call = await service.nextCall();
  call.send({ delta: 'Because' });
  expect(call.body).toEqual({ question: 'Why?' });
  expect(await firstChunk).toBe('data: {"delta":"Because"}\n\n');
  // Only the page's `cancel` closes this, as the test never ends the reply.
  await call.closed;
});
