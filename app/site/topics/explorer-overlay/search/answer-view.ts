/*
 * Draws one answer of the AI as a card, from the first wait to the finished text or the failure.
 */
import { ANSWER_FOOT, type Answer, badgeView } from '../../../lib/ask/answer';
import { linesView } from '../../../lib/ask/prose';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';

/**
 * The text's paragraph is there even while it is empty, unless there is an error. Text that came
 * before a failure stays, with the error below it.
 */
export function answerCard({ question, isStreaming, text, badges, model, error }: Answer) {
  const pills = [...badges.values()].map((badge) => badgeView(badge));
  return html`<section class="hub-card zan-eov-answer" aria-busy=${isStreaming}>
    <header class="hub-head">
      <h3 class="hub-title">${question}</h3>
      <small role="status">${isStreaming ? phrase('Thinking…') : model}</small>
    </header>
    <div class="hub-chips" ?hidden=${pills.length === 0}>${pills}</div>
    ${text || !error ? html`<p class="hub-typed zan-eov-answer-text ${isStreaming ? 'streaming' : ''}">${linesView(text)}</p>` : nothing}
    ${error ? html`<p class="hub-field-error" role="alert">${phrase(error)}</p>` : nothing}
    <footer class="hub-hint">${phrase(ANSWER_FOOT)}</footer>
  </section>`;
}
