import { live } from 'lit-html/directives/live.js';
import { messageOf } from '../../lib/basics/errors';
import { fieldValue, html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { showNotice } from '../../lib/ui/overlays/notice';
import { INVITATION, invitedTo } from '../../split/core/invitation';
import { FRAME, frameButton } from '../core/frame';

const LENGTH = 6;
/** So many digits are no accident: the whole text is taken for a code. */
const LEAST_PASTED = 4;
const JOINS_AFTER_TYPING_MS = 100;
const JOINS_AFTER_PASTING_MS = 120;
const SHAKES_MS = 400;
const SAYS_JOINED_MS = 2600;

export function openJoin(): void {
  const digits: string[] = Array(LENGTH).fill('');
  let isJoining = false;
  let isWrong = false;
  let fault = '';

  const isWhole = () => digits.every(Boolean);
  const focus = (index: number) => dialog.element.querySelectorAll('input')[index]?.focus();

  function changed(): void {
    fault = '';
    isWrong = false;
    draw();
  }

  function type(event: Event, index: number): void {
    const wasWhole = isWhole();
    digits[index] = fieldValue(event).replace(/\D/g, '').at(-1) ?? '';
    changed();
    if (!digits[index]) return;
    if (index < LENGTH - 1) focus(index + 1);
    // Over a refused code another is typed from the first digit to the last.
    if (isWhole() && (!wasWhole || index === LENGTH - 1)) setTimeout(join, JOINS_AFTER_TYPING_MS);
  }

  function paste(event: ClipboardEvent): void {
    const text = event.clipboardData?.getData('text') ?? '';
    const invited = invitedTo(text);
    // Others study live in the split view, and send links.
    if (invited) location.assign(`/split/?${INVITATION}=${encodeURIComponent(invited)}`);
    const pasted = invited ? '' : text.replace(/\D/g, '').slice(0, LENGTH);
    if (pasted.length < LEAST_PASTED) return;
    event.preventDefault();
    digits.splice(0, pasted.length, ...pasted);
    changed();
    if (pasted.length === LENGTH) setTimeout(join, JOINS_AFTER_PASTING_MS);
    else focus(pasted.length);
  }

  function press(event: KeyboardEvent, index: number): void {
    if (event.key === 'Enter') {
      event.preventDefault();
      void join();
    } else if (event.key === 'ArrowLeft' && index > 0) {
      event.preventDefault();
      focus(index - 1);
    } else if (event.key === 'ArrowRight' && index < LENGTH - 1) {
      event.preventDefault();
      focus(index + 1);
    } else if (event.key === 'Backspace' && index > 0 && !digits[index]) {
      event.preventDefault();
      digits[index - 1] = '';
      changed();
      focus(index - 1);
    }
  }

  async function join(): Promise<void> {
    if (isJoining || !isWhole() || !dialog.element.open) return;
    isJoining = true;
    changed();
    try {
      if (!(await window.QvCollab?.joinSession(digits.join('')))) throw new Error();
      const isAwaited = dialog.element.open;
      dialog.close();
      // The last digit has joined; many press Enter all the same, and would open again what led here.
      if (isAwaited) document.querySelector<HTMLElement>('#qvCollabBar [data-collab="panel"]')?.focus();
      const title = window.QvCollab?.session()?.title || 'Study Session';
      showNotice(`✓ Joined “${title}”`, SAYS_JOINED_MS);
    } catch (error) {
      refuse(messageOf(error, 'Could not join. Check the code and try again.'));
    }
  }

  function refuse(reason: string): void {
    isJoining = false;
    fault = reason;
    isWrong = true;
    draw();
    setTimeout(() => {
      isWrong = false;
      draw();
    }, SHAKES_MS);
    focus(Math.max(digits.indexOf(''), 0));
  }

  const box = (
    digit: string,
    index: number,
  ) => html`<input inputmode="numeric" autocomplete="off" autocorrect="off"
    spellcheck="false" class="qv-collab-digit ${digit ? 'filled' : ''} ${isWrong ? 'error' : ''}"
    aria-label="Digit ${index + 1} of ${LENGTH}" ?autofocus=${index === 0} .value=${live(digit)}
    @focus=${({ target }: Event) => (target as HTMLInputElement).select()}
    @input=${(event: Event) => type(event, index)} @keydown=${(event: KeyboardEvent) => press(event, index)}
    @paste=${paste}>`;
  const parts = () => ({
    body: html`<div class="qv-collab-join">
      <div class="qv-collab-digits" role="group" aria-label="Enter 6-digit code">
        ${digits.slice(0, 3).map(box)}<span aria-hidden="true">–</span>
        ${digits.slice(3).map((digit, index) => box(digit, index + 3))}
      </div>
      <p class="hub-field-error" role="alert">${phrase(fault)}</p>
      <p class="hub-hint">Codes are 6 digits and expire after 24 hours</p>
    </div>`,
    foot: [
      frameButton({ label: 'Cancel' }),
      frameButton({
        label: isJoining ? 'Joining…' : 'Join →',
        primary: true,
        disabled: isJoining || !isWhole(),
        action: join,
      }),
    ],
  });
  const draw = () => dialog.update(parts());

  const dialog = openDialog({
    ...FRAME,
    title: 'Join a Study Session',
    subtitle: 'Enter the 6-digit code from your study facilitator',
    ...parts(),
  });
}
