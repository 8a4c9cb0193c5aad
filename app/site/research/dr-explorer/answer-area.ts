/*
 * Puts cards, streamed text and status lines into the explorer's page. The elements are looked up
 * at each call, and a missing one makes the call do nothing. For a live answer, the card that has
 * the stream body must be in place before text is streamed into it.
 */
import { html, render, scrollBehavior } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { asAnswer } from '../core/deep/replies';
import { show } from '../core/deep/views';
import { narrativeView, STREAM_BODY_ID, turnCard } from './cards';

/** The explorer's own answer area, which Deep Research shares with the Standard answer. */
export const answerArea = () => document.getElementById('qanswer');

/**
 * A page without ExplorerModes counts as being in deep mode.
 */
export const isInSight = () => (window.ExplorerModes?.getMode() ?? 'mode:deep') === 'mode:deep';

export function showCards(view: unknown): void {
  const area = answerArea();
  if (area) show(view, area);
  // The answer area and the result list don't show together, so new cards empty the list.
  document.getElementById('qresults')?.replaceChildren();
}

/**
 * The last turn is the current one; with three turns, places 0 and 1 are drawn as earlier answers.
 */
export const turnCards = (turns: unknown[]) =>
  turns.map((turn, place) => turnCard(asAnswer(turn), place, place === turns.length - 1));

export function showTurns(turns: unknown[]): void {
  if (turns.length === 0) answerArea()?.replaceChildren();
  else showCards(turnCards(turns));
  showStatus('');
}

export function revealLastCard(): void {
  answerArea()?.lastElementChild?.scrollIntoView({ block: 'nearest', behavior: scrollBehavior() });
}

/**
 * Takes the whole text so far, not the newest piece, because each call renders the body anew.
 * Place 0 gives its citations the suffix '-t0'.
 */
export function showStreamed(text: string): void {
  const body = document.getElementById(STREAM_BODY_ID);
  if (body) render(narrativeView(text, 0), body);
}

export function showStatus(text: string, kind: 'progress' | 'failure' = 'progress'): void {
  const line = document.getElementById('qstatus');
  if (!line) return;
  // An empty text clears the line, so no empty span stays behind.
  if (text) show(html`<span class="dr-${kind}">${phrase(text)}</span>`, line);
  else line.replaceChildren();
}
