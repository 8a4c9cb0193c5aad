import { html } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import type { AtlasStudyQuestion } from './questions';
import type { Session } from './session';

/** The stops of a route by the alphabet, or in another wrong order where that is the answer. */
export function outOfOrder(stops: string[]): string[] {
  const sorted = stops.toSorted((a, b) => a.localeCompare(b));
  return sorted.every((name, index) => name === stops[index])
    ? [...sorted.slice(1), ...sorted.slice(0, 1)]
    : sorted;
}

/** The session's questions for paper. It is hidden on the screen. */
export function worksheetView({ label, questions }: Session) {
  return html`<div id="atlasWorksheet">
    <h2>Atlas Study — ${phrase(label)}</h2>
    <p class="as-name-line">Name: ${'_'.repeat(30)}&nbsp;&nbsp;&nbsp;Date: ${'_'.repeat(16)}</p>
    <ol>${questions.map((question) => html`<li>${taskView(question)}</li>`)}</ol>
    <h3>Answer key</h3>
    <ol class="as-key">${questions.map(() => html`<li><div class="as-line"></div></li>`)}</ol>
  </div>`;
}

function taskView(question: AtlasStudyQuestion) {
  switch (question.kind) {
    case 'mcq':
      return html`Which place is referenced by <b>${question.ref || question.note}</b>?<div class="as-line"></div>`;
    case 'locate':
      return phrase`Mark ${question.answer} on the map.`;
    case 'order':
      return phrase`Number these stops of ${phrase(question.label)} in the correct order: ${outOfOrder(question.stops).join(', ')}`;
  }
}
