/*
 * Shows the dialog in which a user starts a Co-Study session, joins one by code, or returns to an
 * earlier one. Starting and joining both pass through `attempt`, which redraws the dialog as busy
 * and then either clears it or shows the error. The form of a typed code picks the way: six digits
 * go to the study tool inside a pane, other codes to `window.CostudySession`. Between draws the
 * module keeps just the callback that opens a kept session; the typed code lives in the input
 * itself.
 */
import { numericDate, relativeTime } from '../../lib/basics/dates';
import { messageOf } from '../../lib/basics/errors';
import { dotted } from '../../lib/basics/wording';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { createShellDialog } from '../controls/dialogs';
import { codeIn } from '../core/invitation';
import { SIDES, type Side } from '../core/layout';
import { frameOf } from '../panes/frames';
import { keptSessions } from './kept-sessions';

/**
 * Each draw takes a whole status, so a flag that is left out counts as off: `{ text: '' }` also
 * ends the busy state and the error look.
 */
interface Status {
  text: string;
  isError?: boolean;
  isBusy?: boolean;
}

/**
 * Only a first sieve: "K7" passes here, but the session's own `join` wants 4 to 40 letters or
 * digits and rejects it, which `attempt` then shows.
 */
const MIN_TYPED_LENGTH = 2;
const JOIN_FAILURE = 'Could not join. Check the code and try again.';

const dialog = createShellDialog({ id: 'costudy-modal', label: 'Start or join a Co-Study session' });
const codeField = () => elementById('csm-join-input') as HTMLInputElement;

/**
 * The rows are drawn by `keptView`, which has no access to the argument of `openCostudyModal`, so
 * the callback is held here and replaced at each opening.
 */
let openKept: (code: string) => void = () => {};

export const isCostudyModalOpen = dialog.isOpen;
export const closeCostudyModal = dialog.close;

/** `showKept` opens what the device has kept of a session. */
export function openCostudyModal(showKept: (code: string) => void): void {
  openKept = (code) => {
    dialog.close();
    showKept(code);
  };
  // Drawing comes first: before the first draw there is no input to empty. It also wipes the
  // status left from the last time.
  draw({ text: '' });
  codeField().value = '';
  dialog.open();
}

function start(): void {
  // The call runs before `attempt` does, which receives a promise already under way, or undefined
  // where there is no `CostudySession`; then nothing is drawn.
  void attempt('Starting session…', window.CostudySession?.start(), 'Failed to start session.');
}

function join(event: Event): void {
  event.preventDefault();
  const code = codeIn(codeField().value);
  // "482913" goes to the panes' study tool, while "K7M2QX" or "12345" goes to `CostudySession`.
  // The two kinds can't be confused, because `genCode` never gives digits alone.
  if (code.length < MIN_TYPED_LENGTH) draw({ text: 'Enter a valid code.', isError: true });
  else if (/^\d{6}$/.test(code)) void attempt('Connecting…', joinStudy(code), JOIN_FAILURE);
  else void attempt('Connecting…', window.CostudySession?.join(code), JOIN_FAILURE);
}

function studyIn(side: Side) {
  try {
    return frameOf(side).contentWindow?.QvCollab;
  } catch {
    // The pane shows an error page of the browser's.
    return undefined;
  }
}

/** Six digits lead to a study session, in which the tools take part, and so both panes. */
async function joinStudy(code: string): Promise<void> {
  // The first pane in the order of `SIDES` that has the tool does the joining; a pane without it,
  // or one that can't be read, counts as undefined and is passed over.
  const collab = SIDES.map(studyIn).find(Boolean);
  if (!collab) throw new Error('This code is for a study session. Open the Reader in a pane to join it.');
  await collab.joinSession(code);
  // Reached only after a successful join, so a failed one leaves the dialog open for its message.
  dialog.close();
}

/** Shows how connecting goes. When the session says that it is connected, the panel takes the dialog's place. */
async function attempt(
  text: string,
  connecting: Promise<unknown> | undefined,
  failure: string,
): Promise<void> {
  if (!connecting) return;
  // Must be read before the busy draw, which disables the button that may hold the focus.
  const focused = document.activeElement as HTMLElement | null;
  draw({ text, isBusy: true });
  try {
    await connecting;
    // Takes away the busy state, or the buttons would still be disabled.
    draw({ text: '' });
  } catch (error) {
    draw({ text: messageOf(error, failure), isError: true });
    // The button lost the focus when it was disabled.
    if (dialog.isOpen()) focused?.focus();
  }
}

/** The way back to what was written in earlier sessions, and into those that still go on. */
function keptView(isBusy: boolean | undefined) {
  const sessions = keptSessions();
  if (sessions.length === 0) return nothing;
  // Goes straight to `CostudySession`, without the six-digit check that typed codes get.
  const rejoin = (code: string) =>
    void attempt('Connecting…', window.CostudySession?.join(code), JOIN_FAILURE);
  return html`<section class="csm-kept">
    <h3 class="hub-eyebrow">Your last sessions</h3>
    <ul class="hub-list">
      ${sessions.map(
        ({ code, titles, lastUsed }) => html`<li class="hub-row">
          <div class="hub-row-main">
            <p class="hub-one-line">${titles.join(', ') || phrase('No documents')}</p>
            <small>${dotted(code, relativeTime(lastUsed, { date: numericDate }))}</small>
          </div>
          <button type="button" class="hub-btn-text" ?hidden=${titles.length === 0} @click=${() => openKept(code)}>Open</button>
          <button type="button" class="hub-btn-small" ?disabled=${isBusy} @click=${() => rejoin(code)}>Join again</button>
        </li>`,
      )}
    </ul>
  </section>`;
}

/**
 * Translates `text` itself, so callers pass plain English.
 */
function draw({ text, isError, isBusy }: Status): void {
  const view = html`<div class="hub-modal narrow">
    <div class="hub-modal-head"><h2>Live Co-Study</h2>${closeButtonView(dialog.close, { id: 'csm-close' })}</div>
    <div class="csm-body hub-modal-body hub-stack">
      <p class="hub-hint">See each other’s verse, chat, and write notes together, each in their own Split View.</p>
      <button type="button" id="csm-start-btn" class="hub-btn-primary" autofocus ?disabled=${isBusy}
        @click=${start}>Start a New Session</button>
      <p class="csm-or hub-hint">or join with a code</p>
      <form class="hub-field-row" @submit=${join}>
        <input id="csm-join-input" placeholder="Enter 6-char code" aria-label="Session invite code"
          autocomplete="off" spellcheck="false">
        <button id="csm-join-btn" ?disabled=${isBusy}>Join</button>
      </form>
      ${keptView(isBusy)}
      <p id="csm-status" class=${isError ? 'error' : ''} role="status">${phrase(text)}</p>
    </div>
  </div>`;
  render(view, dialog.element);
}
