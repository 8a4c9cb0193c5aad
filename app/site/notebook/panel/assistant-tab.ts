import { messageOf } from '../../lib/basics/errors';
import { html, nothing } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { loadingState } from '../../lib/ui/states';
import type { NotebookNote } from '../core/types';
import type { AssistantRequest, NotebookPage } from '../shell/state';
import { type AIAction, cachedResults, callNotebookAI, KEPT_ACTIONS, withAnswer } from './assistant';

const FAILED = 'AI request failed';
const ANSWER = 'Answer';

/** Whether a request can go once another note is shown. The answer to a question can't: it is kept nowhere else. */
export function isSpent(request: AssistantRequest | undefined): boolean {
  return request?.kind === 'answer' ? request.label !== ANSWER : request?.kind === 'failure';
}

export function renderAIPanel(page: NotebookPage, note: NotebookNote) {
  const cached = cachedResults(note);
  const request = page.state.request?.noteId === note.id ? page.state.request : undefined;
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
            @click=${() => runAIAction(page, note.id, action)}>${button}</button>`,
        )}
      </div>
      <div class="nb-add-row hub-field-row wrap">
        <input id="nb-ai-question" placeholder="Ask a question…" aria-label="Question" autocomplete="off">
        <button type="button" data-ai="ask" @click=${askQuestion}>Ask</button>
      </div>
    </div>
    ${cached.map(({ label, text }) => resultView(html`${label} <span class="hub-badge">cached</span>`, text))}
    <div id="nb-ai-result" aria-live="polite">${request ? requestView(request) : nothing}</div>`;
}

function requestView(request: AssistantRequest) {
  switch (request.kind) {
    case 'thinking':
      return loadingState('Thinking…', { compact: true });
    case 'answer':
      return resultView(request.label, request.text);
    case 'failure':
      return html`<p class="hub-message hub-danger">Error: ${request.message}</p>`;
  }
}

function resultView(label: unknown, text: string) {
  return html`<section class="nb-ai-answer"><h3>${label}</h3><p class="hub-typed">${text}</p></section>`;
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
  function show(request: AssistantRequest): void {
    // A late answer doesn't take the place of what was asked about another note since.
    if (request.kind === 'thinking' || state.request?.noteId === noteId) state.request = request;
    page.repaint();
  }

  show({ noteId, kind: 'thinking' });
  try {
    const text = await callNotebookAI(action, asked, question);
    const note = notebook.find(noteId);
    const changes = note && withAnswer(note, action, text, asked.body);
    if (changes) notebook.touch(noteId, changes);
    const label = KEPT_ACTIONS.find((kept) => kept.action === action)?.label ?? ANSWER;
    show({ noteId, kind: 'answer', label, text });
  } catch (error) {
    show({ noteId, kind: 'failure', message: messageOf(error, FAILED) });
    page.toast(FAILED);
  }
}
