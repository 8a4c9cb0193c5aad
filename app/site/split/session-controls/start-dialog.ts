import { messageOf } from '../../lib/basics/errors';
import { elementById, html, render } from '../../lib/page/page';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { createShellDialog } from '../controls/dialogs';

interface Status {
  text: string;
  isError?: boolean;
  isBusy?: boolean;
}

const MIN_TYPED_LENGTH = 2;

const dialog = createShellDialog({ id: 'costudy-modal', label: 'Start or join a Co-Study session' });
const codeField = () => elementById('csm-join-input') as HTMLInputElement;

export const isCostudyModalOpen = dialog.isOpen;
export const closeCostudyModal = dialog.close;

export function openCostudyModal(): void {
  draw({ text: '' });
  codeField().value = '';
  dialog.open();
}

function start(): void {
  void attempt('Starting session…', window.CostudySession?.start(), 'Failed to start session.');
}

function join(event: Event): void {
  event.preventDefault();
  const code = codeField().value.trim().toUpperCase();
  if (code.length < MIN_TYPED_LENGTH) draw({ text: 'Enter a valid code.', isError: true });
  else
    void attempt(
      'Connecting…',
      window.CostudySession?.join(code),
      'Could not join. Check the code and try again.',
    );
}

/** Shows how connecting goes. When the session says that it is connected, the panel takes the dialog's place. */
async function attempt(
  text: string,
  connecting: Promise<unknown> | undefined,
  failure: string,
): Promise<void> {
  if (!connecting) return;
  const focused = document.activeElement as HTMLElement | null;
  draw({ text, isBusy: true });
  try {
    await connecting;
    draw({ text: '' });
  } catch (error) {
    draw({ text: messageOf(error, failure), isError: true });
    // The button lost the focus when it was disabled.
    if (dialog.isOpen()) focused?.focus();
  }
}

function draw({ text, isError, isBusy }: Status): void {
  const view = html`<div class="hub-modal narrow">
    <div class="hub-modal-head"><h2>Live Co-Study</h2>${closeButtonView(dialog.close, { id: 'csm-close' })}</div>
    <div class="csm-body hub-modal-body hub-stack">
      <button type="button" id="csm-start-btn" class="hub-btn-primary" autofocus ?disabled=${isBusy}
        @click=${start}>Start a New Session</button>
      <p class="csm-or hub-hint">or join with a code</p>
      <form class="hub-field-row" @submit=${join}>
        <input id="csm-join-input" maxlength="6" placeholder="Enter 6-char code" aria-label="Session invite code"
          autocomplete="off" spellcheck="false">
        <button id="csm-join-btn" ?disabled=${isBusy}>Join</button>
      </form>
      <p id="csm-status" class=${isError ? 'error' : ''} role="status">${text}</p>
    </div>
  </div>`;
  render(view, dialog.element);
}
