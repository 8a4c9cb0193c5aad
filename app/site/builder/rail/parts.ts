import { html, nothing } from '../../lib/page/page';
import type { Reply } from './ai-replies';

export function railSection(heading: string, content: unknown) {
  return html`<section class="bx-rail-stack"><h2 class="hub-eyebrow">${heading}</h2>${content}</section>`;
}

/** An AI's reply as it comes, or what is made of it. */
export function streamView({ phase, text }: Reply, content: unknown = text) {
  return phase === 'idle'
    ? nothing
    : html`<div class="bx-ai-stream hub-typed ${phase}" role="status" aria-busy=${phase === 'streaming'}>${content}</div>`;
}
