/*
 * Draws one question and, once it is answered, the feedback under it. The kind of question picks
 * one of three views, and the session's verdict switches each from asking to showing the outcome,
 * with its buttons disabled where it has some. No state is kept here: clicks go out through the
 * actions, and the view relies on being drawn again with the changed session.
 */
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { refLinksView } from '../../core/ref-links';
import {
  type AtlasStudyQuestion,
  type ChoiceQuestion,
  type LocateQuestion,
  type OrderQuestion,
  shortened,
  withoutAnswer,
} from './questions';
import type { Answer, Session, Verdict } from './session';

export interface QuestionActions {
  answer(answer: Answer): void;
  /**
   * Both are positions in the current arrangement, counted from 0.
   */
  move(from: number, to: number): void;
}

export function questionView(question: AtlasStudyQuestion, session: Session, actions: QuestionActions) {
  const { verdict } = session;
  const asked =
    question.kind === 'mcq'
      ? choiceView(question, verdict, actions)
      : question.kind === 'order'
        ? orderView(question, session, actions)
        : locateView(question, verdict);
  // The status element stays in the page while empty, since screen readers announce text put into
  // an existing live region more reliably than a region that arrives with its text.
  return html`${asked}
    <div role="status">${verdict ? feedbackView(question, verdict) : nothing}</div>`;
}

function choiceView(
  { ref, note, options, answer }: ChoiceQuestion,
  verdict: Verdict | undefined,
  actions: QuestionActions,
) {
  // After an answer the right option is marked even when another was chosen, and the chosen one is
  // marked wrong only if it isn't the right one. Without a verdict no option has a mark.
  const markOf = (name: string) =>
    verdict && name === answer ? 'right' : name === verdict?.choice ? 'wrong' : '';
  const option = (name: string) =>
    html`<button type="button" class="as-option ${markOf(name)}" ?disabled=${verdict !== undefined}
      @click=${() => actions.answer({ choice: name })}>${name}</button>`;
  // The names are blanked before the text is shortened, as a name cut off midway would no longer
  // match and its beginning would show.
  return html`<h3 class="hub-eyebrow">Which place…?</h3>
    <p class="as-prompt">${refLinksView(ref)}</p>
    ${note ? html`<p class="as-hint">${shortened(withoutAnswer(note, answer), 140)}</p>` : nothing}
    <div class="as-options" @click=${ignoreSecondClick}>${options.map(option)}</div>`;
}

function orderView(
  { label, ref }: OrderQuestion,
  { arrangement, verdict }: Session,
  { move }: QuestionActions,
) {
  // The test for the target position disables the arrows at both ends: with three stops, neither
  // -1 nor 3 is an index of the arrangement.
  const arrow = (sign: string, name: string, from: number, to: number) =>
    html`<button type="button" class="hub-icon-btn hub-btn-small" aria-label=${name} data-move="${from} ${to}"
      ?disabled=${verdict !== undefined || !(to in arrangement)} @click=${() => move(from, to)}>${sign}</button>`;
  const row = (name: string, index: number) => html`<li>
    <span>${index + 1}. ${name}</span>
    ${arrow('▲', 'Move up', index, index - 1)} ${arrow('▼', 'Move down', index, index + 1)}
  </li>`;
  return html`<h3 class="hub-eyebrow">Order the journey</h3>
    <p class="as-prompt">Put the stops of <b>${phrase(label)}</b> in order${ref ? [' ', refLinksView(ref)] : nothing}.</p>
    <ol class="as-order hub-list">${arrangement.map(row)}</ol>`;
}

function locateView({ answer }: LocateQuestion, verdict: Verdict | undefined) {
  const waiting = window._atlasMap ? 'Listening for your click…' : 'Map not available — use Skip.';
  return html`<h3 class="hub-eyebrow">Locate it</h3>
    <p class="as-prompt">On the map, click the marker for <b>${answer}</b>.</p>
    <p class="as-hint" aria-live="polite">${verdict ? verdict.distance : phrase(waiting)}</p>`;
}

function feedbackView(question: AtlasStudyQuestion, { isRight, lead }: Verdict) {
  const { ref } = question;
  // A route question has no note. Here the note appears with its names unblanked, as the answer
  // has been given.
  const hint = 'note' in question && question.note ? ` — ${question.note}` : '';
  // These are the stops in their true order, not as the user arranged them.
  const stops = 'stops' in question ? question.stops : [];
  return html`<div class="as-feedback hub-edge ${isRight ? 'hub-ok' : 'hub-danger'}">
    <p class="as-verdict">${phrase(isRight ? 'Correct' : 'Not quite')}</p>
    <p>${lead}</p>
    ${stops.map((name, index) => html`<p>${index + 1}. ${name}</p>`)}
    ${ref ? html`<p class="as-hint">${refLinksView(ref)}${phrase(hint)}</p>` : nothing}
  </div>`;
}
