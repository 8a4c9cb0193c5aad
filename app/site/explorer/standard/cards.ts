import { ANSWER_FOOT, type Answer, badgeView } from '../../lib/ask/answer';
import { linesView } from '../../lib/ask/prose';
import { isMember } from '../../lib/page/members';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { loadingState } from '../../lib/ui/states';
import { copyAnswer } from '../../research/core/copied-answer';
import { linkifyRefs } from '../study/references';

/** A question with its answer. */
export interface ShownTurn {
  id?: string;
  q: string;
  a: string;
  /** The id of the session that holds it. */
  session?: string;
}

interface CardActions {
  newChat(): void;
  retry(): void;
}

const COPIED_MS = 1400;

/** The answer to the question that was just asked: coming, complete or failed. */
export function liveCard(answer: Answer, { newChat, retry }: CardActions) {
  const { question, isStreaming, text, badges, model, error } = answer;
  const isWhole = !isStreaming && !error;
  // Whoever is signed out has asked for what stands below as well: for them nothing has failed.
  const isFailure = isMember();
  const failure = error
    ? html`<p class=${isFailure ? 'hub-field-error' : 'hub-hint'} role=${isFailure ? 'alert' : 'status'}>${phrase(error)}</p>`
    : nothing;
  const retryRow = html`<div class="hub-actions">
    <button type="button" class=${isFailure ? 'hub-btn-small' : 'hub-btn-text'} data-retry-ask=${question} @click=${retry}>↻ Retry</button>
  </div>`;
  // Without an answer, what else was found shall be in sight.
  const kind = error && !text ? 'unanswered' : '';
  return html`<article id="qCurAnswer" class="hub-card exp-answer ${kind}" data-asked=${question} aria-busy=${isStreaming}>
    <header>
      <h2 class="hub-title">${question}</h2>
      <div id="qAmm" class="hub-hint">${isStreaming ? loadingState('Thinking', { compact: true }) : model}</div>
      ${headButtons(newChat, isWhole ? text : undefined)}
    </header>
    <div id="qTools" class="hub-chips exp-tools" ?hidden=${badges.size === 0}>${[...badges.values()].map((badge) => badgeView(badge, '""'))}</div>
    <div id="qAbody" class="bd hub-typed ${isStreaming ? 'streaming' : ''}" ?data-whole=${isWhole}>${linesView(text, linkifyRefs)}${failure}</div>
    ${error ? retryRow : nothing}
    <footer>${phrase(ANSWER_FOOT)}</footer>
  </article>`;
}

export function storedCard({ id, q, a }: ShownTurn, newChat?: () => void) {
  return html`<article class="hub-card exp-answer" data-asked=${q} data-turn-id=${id ?? nothing}>
    <header>
      <h2 class="hub-title">${q || phrase('Question')}</h2>
      ${headButtons(newChat, a)}
    </header>
    <div class="bd hub-typed" ?data-whole=${a !== ''}>${a ? linesView(a, linkifyRefs) : html`<i class="hub-hint">Answer not saved</i>`}</div>
  </article>`;
}

/** The buttons of an answer's head. An answer that isn't complete has no text yet, and can't be copied. */
function headButtons(newChat: (() => void) | undefined, text: string | undefined) {
  return html`<div class="hub-actions">
    ${newChat ? html`<button type="button" id="expNewChat" class="hub-btn-text" title="Start a new chat" @click=${newChat}>+ New chat</button>` : nothing}
    <button type="button" class="hub-btn-text" data-copy-answer title="Copy answer" ?disabled=${text === undefined}
      @click=${({ currentTarget }: Event) => copyAnswerText(text ?? '', currentTarget as HTMLElement)}>Copy</button>
  </div>`;
}

async function copyAnswerText(text: string, button: HTMLElement): Promise<void> {
  if (!text.trim() || button.ariaDisabled || !(await copyAnswer(text, ''))) return;
  // The button only says that it is disabled: if it were, it would lose the focus.
  Object.assign(button, { textContent: 'Copied', ariaDisabled: 'true' });
  setTimeout(() => Object.assign(button, { textContent: 'Copy', ariaDisabled: null }), COPIED_MS);
}
