/*
 * Draws the assistant's tab for a note and runs what is asked there. A click puts a request into
 * `page.state.requests` as “thinking”; the answer or the fault is later written into that same
 * object, and a repaint follows each step. Results that are stored on the note are drawn first, as
 * cached, and the note's other requests below them.
 */
import { linesView } from '../../lib/ask/prose';
import { messageOf } from '../../lib/basics/errors';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { loadingState } from '../../lib/ui/states';
import type { NotebookNote } from '../core/types';
import type { AssistantRequest, NotebookPage } from '../shell/state';
import { type AIAction, cachedResults, callNotebookAI, KEPT_ACTIONS, withAnswer } from './assistant';

const FAILED = 'AI request failed';

/** Whether a request stays when another note is shown. The answer to a question is kept nowhere else. */
export function isNeeded({ phase, action }: AssistantRequest): boolean {
  return phase === 'thinking' || (phase === 'answered' && action === 'ask');
}

export function renderAIPanel(page: NotebookPage, note: NotebookNote) {
  const cached = cachedResults(note);
  // An answer that was just stored on the note would otherwise appear twice, as cached and again
  // as a request.
  const isCached = ({ subject, text }: AssistantRequest) =>
    cached.some((result) => result.label === subject && result.text === text);
  const requests = page.state.requests.filter((request) => request.noteId === note.id && !isCached(request));
  function askQuestion(): void {
    const question = document.querySelector<HTMLInputElement>('#nb-ai-question')?.value.trim();
    if (question) void runAIAction(page, note.id, 'ask', question);
    else page.toast('Enter a question first');
  }
  return html`<h2 class="hub-eyebrow">✦ AI Study Assistant</h2>
    <div class="nb-ai-controls" @click=${ignoreSecondClick}>
      <div class="hub-chips">
        ${KEPT_ACTIONS.map(
          ({ action, button }) => html`<button type="button" class="hub-chip" data-ai=${action}
            @click=${() => runAIAction(page, note.id, action)}>${phrase(button)}</button>`,
        )}
      </div>
      <div class="nb-add-row hub-field-row wrap">
        <input id="nb-ai-question" placeholder="Ask a question…" aria-label="Question" autocomplete="off">
        <button type="button" data-ai="ask" @click=${askQuestion}>Ask</button>
      </div>
    </div>
    ${cached.map(({ label, text }) => resultView(html`${phrase(label)} <span class="hub-badge">cached</span>`, text))}
    <div id="nb-ai-result" aria-live="polite">${requests.map(requestView)}</div>`;
}

function requestView({ subject, phase, text }: AssistantRequest) {
  if (phase === 'answered') return resultView(subject, text);
  return html`<section class="nb-ai-answer"><h3>${subject}</h3>${
    phase === 'thinking'
      ? loadingState('Thinking…', { compact: true })
      : html`<p class="hub-message hub-danger">Error: ${text}</p>`
  }</section>`;
}

function resultView(label: unknown, text: string) {
  return html`<section class="nb-ai-answer"><h3>${phrase(label)}</h3><p class="hub-typed">${linesView(text)}</p></section>`;
}

/** Asks the assistant. It goes on whatever the user turns to, and its result is kept on the note that it is about. */
async function runAIAction(
  page: NotebookPage,
  noteId: string,
  action: AIAction,
  question?: string,
): Promise<void> {
  const { notebook, state } = page;
  const asked = notebook.find(noteId);
  if (!asked) return;
  // Its text is to lie nowhere else, and nobody could make anything of the envelope.
  if (asked.encrypted) return page.toast('The assistant can’t read an encrypted note.');
  // A question is its own subject. The other actions use the label that `cachedResults` gives too,
  // which is what `isCached` compares.
  const subject = question ?? KEPT_ACTIONS.find((kept) => kept.action === action)?.label ?? '';
  const own: AssistantRequest = { noteId, action, subject, phase: 'thinking', text: '' };
  const isSame = (other: AssistantRequest) => other.noteId === noteId && other.subject === subject;
  // The same request isn't sent twice at once; after an answer or a failure it may be repeated.
  if (state.requests.some((other) => isSame(other) && other.phase === 'thinking')) return;
  // Earlier failures are cleared away, those of other notes too. `own` is kept by reference, so
  // the changes made to it below show in the list.
  state.requests = [...state.requests.filter(({ phase }) => phase !== 'failed'), own];
  page.repaint();

  try {
    const text = await callNotebookAI(action, asked, question);
    // The note is looked up again because it may have been edited, locked or deleted during the
    // wait. `withAnswer` judges by its present state whether the answer may be kept.
    const note = notebook.find(noteId);
    const changes = note && withAnswer(note, action, text, asked.body);
    if (changes) notebook.touch(noteId, changes);
    Object.assign(own, { phase: 'answered', text });
    // Older answers to the same subject give way only here, on success, so a repeat that fails
    // leaves them standing.
    state.requests = state.requests.filter((other) => other === own || !isSame(other));
  } catch (error) {
    Object.assign(own, { phase: 'failed', text: messageOf(error, FAILED) });
    page.toast(FAILED);
  }
  page.repaint();
}
