/*
 * Asks in a dialog for a title, passage, objective and size, and starts a session from them. What
 * the user types stays in the fields until `start` reads it; only `isStarting` and `fault` are
 * kept here, and `draw` sets both before it renders again. On success the invitation takes the
 * dialog's place, and on failure the dialog stays open with a message.
 */
import { messageOf } from '../../lib/basics/errors';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { FRAME, frameButton } from '../core/frame';
import { openInvite } from './invite';

const SIZES = ['2', '5', '10', '25'];
const USUAL_SIZE = '10';

export function openStart(): void {
  let isStarting = false;
  let fault = '';

  const textOf = (name: string) =>
    dialog.element.querySelector<HTMLInputElement | HTMLSelectElement>(`[name=${name}]`)?.value.trim() ?? '';

  async function start(): Promise<void> {
    const title = textOf('title');
    if (!title) {
      draw({ fault: 'Please enter a session title.' });
      dialog.element.querySelector('input')?.focus();
      return;
    }
    // This also clears an earlier fault, and the button is disabled while the answer is awaited,
    // so that one dialog doesn't start two sessions.
    draw({ isStarting: true });
    try {
      const started = await window.QvCollab?.startSession({
        title,
        passage: textOf('passage'),
        objective: textOf('objective'),
        maxParticipants: Number(textOf('size')),
      });
      // Without `QvCollab` the optional call gives undefined, which would otherwise pass for
      // success.
      if (!started) throw new Error();
      dialog.close();
      openInvite(started.session, { isNew: true });
    } catch (error) {
      draw({ fault: messageOf(error, 'Failed to start session. Please try again.') });
    }
  }

  function pressStart(event: KeyboardEvent): void {
    // While a word is being composed with an input method, Enter belongs to that and mustn't send
    // the form.
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault();
    // Going through the button instead of calling `start` keeps Enter subject to its disabled
    // state.
    dialog.element.querySelector<HTMLElement>('.qv-collab-modal-btn.primary')?.click();
  }

  const optional = html`<small>(optional)</small>`;
  // A function, since each drawing needs the present `isStarting` and `fault`.
  const parts = () => ({
    body: html`<div class="hub-stack" @keydown=${pressStart}>
      <label class="hub-field">Session Title
        <input name="title" maxlength="200" placeholder="e.g. Romans 8 Deep Study" autocomplete="off" autofocus>
      </label>
      <label class="hub-field"><span>Passage Focus ${optional}</span>
        <input name="passage" maxlength="120" placeholder="e.g. Romans 8:1-39" autocomplete="off">
      </label>
      <label class="hub-field"><span>Study Objective ${optional}</span>
        <input name="objective" maxlength="400" autocomplete="off"
          placeholder="e.g. Trace every occurrence of Spirit through the chapter">
      </label>
      <label class="hub-field">Max Participants
        <select name="size">${SIZES.map((size) => html`<option value=${size} ?selected=${size === USUAL_SIZE}>${size} people</option>`)}</select>
      </label>
      <p class="hub-field-error" role="alert">${phrase(fault)}</p>
    </div>`,
    foot: [
      frameButton({ label: 'Cancel' }),
      frameButton({
        label: isStarting ? 'Starting…' : 'Start Session →',
        primary: true,
        disabled: isStarting,
        action: start,
      }),
    ],
  });
  function draw(state: { isStarting?: boolean; fault?: string }): void {
    // What a caller leaves out falls back to its default: `draw({ fault })` also ends the starting
    // state, so the user can try again.
    ({ isStarting = false, fault = '' } = state);
    dialog.update(parts());
  }

  const dialog = openDialog({
    ...FRAME,
    title: 'Start a Study Session',
    subtitle: 'Set a focus and invite collaborators with a code',
    holdsText: 'name',
    ...parts(),
  });
}
