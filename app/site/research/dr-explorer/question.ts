import { REDRAW_MS } from '../../lib/ask/answer';
import { throttled } from '../../lib/basics/timing';
import { isRecord } from '../../lib/store/storage';
import type { DR } from '../../shared/dr-client';
import { showCards, showStatus, showStreamed } from './answer-area';
import { liveCard, loadingCard } from './cards';

const DR_TIMEOUT_MS = 90_000;
const EXCERPTS = 12;

/**
 * Asks one question and shows that it is under way. Fails when the time is up or `signal` is aborted, whatever the
 * service does, and paints nothing afterwards.
 */
export async function askService(
  client: DR,
  question: string,
  signal: AbortSignal,
): Promise<Record<string, unknown>> {
  const own = new AbortController();
  const ended = AbortSignal.any([signal, own.signal]);
  const timer = setTimeout(
    () => own.abort(new Error('Deep Research timed out — please try again.')),
    DR_TIMEOUT_MS,
  );
  const interruption = new Promise<never>((_, fail) =>
    ended.addEventListener('abort', () => fail(ended.reason)),
  );
  try {
    const isEvidence = client.getAnswerMode() === 'evidence';
    showCards(isEvidence ? loadingCard(true) : liveCard(question));
    showStatus(isEvidence ? 'Assembling evidence…' : 'Retrieving Apostolic corpus…');
    const request = isEvidence
      ? client.fetchAskEvidence({ question, k: EXCERPTS })
      : runNarrativeAsk(client, question, ended);
    const reply = await Promise.race([request, interruption]);
    if (!isRecord(reply)) throw new Error('Empty response');
    return reply;
  } finally {
    clearTimeout(timer);
    own.abort();
  }
}

/** Asks for a streamed answer. One that fails by itself is asked for once more, in one piece. */
async function runNarrativeAsk(client: DR, question: string, signal: AbortSignal): Promise<unknown> {
  let received = '';
  const showSoon = throttled(REDRAW_MS, () => signal.aborted || showStreamed(received));
  const onDelta = (delta: string) => {
    received += delta;
    showSoon();
  };
  try {
    return await client.fetchAskStream({ question, k: EXCERPTS, onDelta, signal });
  } catch (error) {
    if (signal.aborted) throw error;
    showCards(loadingCard(false));
    return client.fetchAsk({ question, k: EXCERPTS });
  } finally {
    showSoon.cancel();
  }
}
