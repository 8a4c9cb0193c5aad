import { ANSWER_FOOT, type Answer, badgeView } from '../../../lib/ask/answer';
import { html } from '../../../lib/page/page';

export function answerCard({ question, isStreaming, text, badges, model, error }: Answer) {
  const pills = [...badges.values()].map((badge) => badgeView(badge));
  const body = error
    ? html`<p class="hub-field-error" role="alert">${error}</p>`
    : html`<p class="hub-typed zan-eov-answer-text ${isStreaming ? 'streaming' : ''}">${text}</p>`;
  return html`<section class="hub-card zan-eov-answer" aria-busy=${isStreaming}>
    <header class="hub-head">
      <h3 class="hub-title">${question}</h3>
      <small role="status">${isStreaming ? 'Thinking…' : model}</small>
    </header>
    <div class="hub-chips" ?hidden=${pills.length === 0}>${pills}</div>
    ${body}
    <footer class="hub-hint">${ANSWER_FOOT}</footer>
  </section>`;
}
