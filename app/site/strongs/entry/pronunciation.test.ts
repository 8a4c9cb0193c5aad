/*
 * Clicks an entry's pronunciation button four times in a browser page and checks its label and
 * what it asked for.
 */
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';

/** Ten minutes of a WAV file, at a rate that keeps it small. */
function longClip(): Buffer {
  const rate = 3000;
  // 600 seconds at 3000 one-byte samples make 1,800,000 bytes; 128 is silence in 8-bit sound. The
  // length keeps the clip from ending before it is stopped.
  const samples = Buffer.alloc(600 * rate, 128);
  const numbers = (...values: number[]) => Buffer.from(Uint32Array.from(values).buffer);
  // Two 16-bit fields share a number here: 0x1_0001 is PCM with one channel, 0x8_0001 one byte per
  // sample frame with 8 bits per sample.
  const format = numbers(16, 0x1_0001, rate, rate, 0x8_0001);
  const parts = [
    'RIFF',
    numbers(36 + samples.length),
    'WAVEfmt ',
    format,
    'data',
    numbers(samples.length),
    samples,
  ];
  return Buffer.concat(parts.map((part) => Buffer.from(part)));
}

test('a word is asked for until it has come, and then heard and stopped without asking again', async () => {
  const asked: unknown[] = [];
  // `push` returns the new length, so only the first request goes on to the server.
  const reply = (route: Route) =>
    asked.push(route.request().postDataJSON()) === 1
      ? route.continue()
      : route.fulfill({ contentType: 'audio/wav', body: longClip() });
  const page = await openPage('/strongs/?s=H8674', { replies: { '**/api/tts': reply } });
  const button = page.locator('.lex-speak');

  for (const label of ['▶ Hear', '◼ Stop', '▶ Hear', '◼ Stop']) {
    await button.click();
    await expect.poll(() => button.innerText()).toBe(label);
  }
  // Four clicks make two requests: the third click stops the clip, and the fourth plays it again.
  expect(asked).toEqual([{ text: "tat-ten-ah'-ee" }, { text: "tat-ten-ah'-ee" }]);
});
