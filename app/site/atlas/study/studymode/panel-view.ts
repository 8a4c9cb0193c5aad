/*
 * Turns a quiz session and its stored score into the templates of the side panel, and hands clicks
 * back through the callbacks it is given. The session's index decides what shows: while it points
 * at a question, the body holds that question, and once it has run past the last one, the summary.
 * The footer follows the same state, with the verdict taking precedence over the kind of question.
 * A separate view shows the stored record when there is no session to draw from.
 */
import { percentOf } from '../../../lib/basics/values';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { icon } from '../../../lib/ui/icon';
import * as icons from '../../../lib/ui/icons';
import { mapPanelHead } from '../../core/map-panel';
import { refLinksView } from '../../core/ref-links';
import type { StoredScore, StudyScore } from '../../core/study/scores';
import { type QuestionActions, questionView } from './question-view';
import type { AtlasStudyQuestion } from './questions';
import { PERFECT } from './result-text';
import { addToJourney, sendResult } from './results';
import { answerOf, promptOf, type Session, scoreText } from './session';
import { worksheetView } from './worksheet';

export interface QuizActions extends QuestionActions {
  next(): void;
  retry(): void;
  print(): void;
  close(): void;
}

export function quizPanelView(session: Session, record: StudyScore, actions: QuizActions) {
  const { label, questions, index, score } = session;
  // Past the last question this is undefined, which is what marks the session as complete in the
  // heading, body and score below.
  const [question, total] = [questions[index], questions.length];
  // The best score may come from a longer quiz on the same map, so the total is raised to it: a
  // best of 8 with 5 questions now reads 8/8, not 8/5. A best of 0 is left out.
  const best = record.best > 0 ? phrase` · best ${record.best}/${Math.max(total, record.best)}` : '';
  // The bar counts the questions already passed, not the current one: it is empty at question 1 of
  // 8 and full only at the summary, where the index equals the total.
  return html`<div class="atlas-panel-head">
      <hgroup>
        <h2>🎓 Atlas Study</h2>
        <p class="as-subtitle">${phrase(label)}${best}</p>
      </hgroup>
      <button type="button" class="hub-icon-btn" title="Print worksheet" aria-label="Print worksheet"
        @click=${actions.print}>${icon(icons.printer)}</button>
      <button type="button" class="hub-icon-btn as-close" title="Close" aria-label="Close study mode"
        @click=${() => actions.close()}>×</button>
    </div>
    <div class="as-progress" style="--done: ${percentOf(index, total)}%">
      <span>${question ? phrase`Question ${index + 1} / ${total}` : phrase('Complete')}</span>
      <span>Score ${score}${question ? '' : ` / ${total}`}</span>
    </div>
    <div class="atlas-panel-body">${question ? questionView(question, session, actions) : summaryView(session, record)}</div>
    <div class="as-footer" @click=${ignoreSecondClick}>${footerView(session, actions)}</div>
    ${worksheetView(session)}`;
}

/** How the quizzes on a map went. The oldest don't tell of how many questions they were. */
export function recordPanelView(label: string, record: StoredScore, { retry, close }: QuizActions) {
  // A record with a total of 0 and a best of 6 is shown as out of 6.
  const total = Math.max(record.total, record.best);
  return html`${mapPanelHead('🎓 Atlas Study', close, { label: 'Close study mode' })}
    <div class="atlas-panel-body">
      <div class="as-summary">
        <h3 class="hub-eyebrow">Last result</h3>
        <p class="as-score">${record.last} / ${total}</p>
        ${bestView(label, record, total)}
      </div>
    </div>
    <div class="as-footer" @click=${ignoreSecondClick}>
      <button type="button" class="hub-btn-primary" @click=${() => retry()}>Retry</button>
    </div>`;
}

function footerView(session: Session, { answer, next, retry, print }: QuizActions) {
  const { questions, index, verdict, arrangement } = session;
  // The callback is run without arguments, so the click event never reaches actions such as next
  // or retry.
  const button = (label: string, run: () => void, look = '', isDisabled = false) =>
    html`<button type="button" class=${look} ?disabled=${isDisabled} @click=${() => run()}>${phrase(label)}</button>`;
  const kind = questions[index]?.kind;
  // This must come before the checks on kind, because an answered question keeps its kind and
  // would otherwise still offer to be checked or skipped.
  if (verdict)
    return button(index + 1 < questions.length ? 'Next question' : 'See results', next, 'hub-btn-primary');
  if (kind === 'order') return button('Check order', () => answer({ order: arrangement }), 'hub-btn-primary');
  // A place is found by clicking the map, so the footer only needs a way to give up.
  if (kind === 'locate') return button('Skip', () => answer('skipped'));
  // The options are themselves the buttons that answer.
  if (kind === 'mcq') return nothing;
  // Only a finished session gets here, as its index has no question and so no kind.
  return [
    button('Retry', retry, 'hub-btn-primary'),
    button('Send to Notebook', () => sendResult(session), '', !window.BibleNotebook),
    button('Add to Journey', () => addToJourney(session)),
    button('Print worksheet', print),
  ];
}

function bestView(label: string, { best, attempts }: StudyScore, total: number) {
  return html`<p class="as-hint">Best for ${phrase(label)}: ${best}/${total} · attempts ${attempts}</p>`;
}

function summaryView(session: Session, record: StudyScore) {
  const { label, questions, missed } = session;
  // A route may have an empty reference, and then the entry has no line of links.
  const entry = (question: AtlasStudyQuestion) => html`<li>
    <p>${promptOf(question)}</p>
    <p>Answer: <b>${answerOf(question)}</b></p>
    ${question.ref ? html`<p>${refLinksView(question.ref)}</p>` : nothing}
  </li>`;
  const review = html`<h3 class="hub-eyebrow">Review missed (${missed.length})</h3>
    <ul class="as-missed hub-list">${missed.map(entry)}</ul>`;
  return html`<div class="as-summary" role="status">
      <h3 class="hub-eyebrow">Session complete</h3>
      <p class="as-score">${scoreText(session)}</p>
      ${bestView(label, record, questions.length)}
    </div>
    ${missed.length > 0 ? review : html`<p class="as-perfect">${phrase(PERFECT)}</p>`}`;
}
