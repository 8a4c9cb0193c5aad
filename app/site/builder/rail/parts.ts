/*
 * Builds two pieces of markup: a headed stack, and a status region that shows a reply, marked busy
 * while it streams, with its failure below.
 */
import { linesView } from '../../lib/ask/prose';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import type { Reply } from './ai-replies';

export function railSection(heading: string, content: unknown) {
  return html`<section class="bx-rail-stack"><h2 class="hub-eyebrow">${heading}</h2>${content}</section>`;
}

/** An AI's reply as it comes, or what is made of it. */
export function streamView({ phase, text, failure }: Reply, content: unknown = linesView(text)) {
  // Nothing is drawn before a request, so no empty box stands there.
  if (phase === 'idle') return nothing;
  const why = failure ? html`<p class="hub-field-error">${phrase(failure)}</p>` : nothing;
  return html`<div class="bx-ai-stream hub-typed" role="status" aria-busy=${phase === 'streaming'}>${content}${why}</div>`;
}
