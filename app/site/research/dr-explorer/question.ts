import { REDRAW_MS } from '../../lib/ask/answer';
import { throttled } from '../../lib/basics/timing';
import { isRecord } from '../../lib/store/storage';
import type { DR } from '../../shared/dr-client';
import { isInSight, showCards, showStatus, showStreamed } from './answer-area';
import { liveCard, loadingCard } from './cards';

const DR_TIMEOUT_MS = 90_000;
const EXCERPTS = 12;

/** A question, with as much of its answer as has come. */
export interface Asked {
  question: string;
  text: string;
  /** What is shown while the answer is still to come. */
  card?: unknown;
  progress?: string;
}

export function showAsked({ card, progress = '', text }: Asked): void {
  if (!isInSight()) return;
  showCards(card);
  showStatus(progress);
  if (text) showStreamed(text);
}

/**
 * Asks one question and shows that it is under way. Fails when the time is up or `signal` is aborted, whatever the
 * service does, and paints nothing afterwards.
 */
export async function askService(
  client: DR,
  asked: Asked,
  signal: AbortSignal,
): Promise<Record<string, unknown>> {
  const { question } = asked;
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
    asked.card = isEvidence ? loadingCard(true) : liveCard(question);
    asked.progress = isEvidence ? 'Assembling evidence…' : 'Retrieving Apostolic corpus…';
    showAsked(asked);
    const request = isEvidence
      ? client.fetchAskEvidence({ question, k: EXCERPTS })
      : runNarrativeAsk(client, asked, ended);
    const reply = await Promise.race([request, interruption]);
    if (!isRecord(reply)) throw new Error('Empty response');
    return reply;
  } finally {
    clearTimeout(timer);
    own.abort();
  }
}

/** Asks for a streamed answer. One that fails by itself is asked for once more, in one piece. */
async function runNarrativeAsk(client: DR, asked: Asked, signal: AbortSignal): Promise<unknown> {
  const { question } = asked;
  const showSoon = throttled(REDRAW_MS, () => signal.aborted || showStreamed(asked.text));
  const onDelta = (delta: string) => {
    asked.text += delta;
    showSoon();
  };
  try {
    return await client.fetchAskStream({ question, k: EXCERPTS, onDelta, signal });
  } catch (error) {
    if (signal.aborted) throw error;
    // What has been read so far mustn't be taken from under one's eyes.
    if (!asked.text) {
      asked.card = loadingCard(false);
      showAsked(asked);
    }
    return await client.fetchAsk({ question, k: EXCERPTS });
  } finally {
    showSoon.cancel();
  }
}
