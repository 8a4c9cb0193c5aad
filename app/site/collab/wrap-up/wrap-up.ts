/*
 * Closes a session with a dialog that shows its figures and saves the ticked parts to the user's
 * account. `showWrapUp` collects the work, waits for a pause in typing, and opens either that
 * dialog or, where collecting failed, one that offers another try. The state of the saving lives
 * in the closure of `openWrapUp`, and `content` redraws the dialog from it after a change. Both
 * ways out, saving and skipping, meet in `finish`, which tells the caller and forgets the drafts.
 */
import { messageOf } from '../../lib/basics/errors';
import { asTime } from '../../lib/basics/values';
import { nounFor } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { failedState } from '../../lib/ui/states';
import type { WrapUpOptions } from '../../shared/collab-wrapup';
import { createDrafts } from '../core/drafts';
import { FRAME, frameButton } from '../core/frame';
import type { CollabSession } from '../core/rows';
import { collect, type SessionWork } from './collect';
import { partsOf, type WorkPart } from './parts';
import { keepUnsent } from './save';
import { fmtDuration } from './texts';

const LEAVES_MS = 280;
const SHOWS_SAVED_MS = 1800;

const SKIP = frameButton({ id: 'qvwu-skip', label: 'Skip — close session' });

/** What isn't kept now is gone, so only its own buttons close it. */
const frameOf = ({ title }: CollabSession) =>
  ({
    ...FRAME,
    title: 'Session Complete',
    subtitle: asWritten(title) || 'Study Session',
    closeButton: false,
    escape: false,
    backdrop: false,
  }) as const;

/** Shows what a session has brought, and lets the user keep it. It calls `onDone` once, however it ends. */
export async function showWrapUp({ session, typingPauses, onDone = () => {} }: WrapUpOptions): Promise<void> {
  if (!window.CloudAccount?.isSignedIn()) {
    onDone();
    return;
  }
  // A failure becomes `undefined` here and leads to the retry dialog. Collecting comes before the
  // wait for a pause, so that the dialog can open as soon as the typing stops.
  const work = await collect(session).catch(() => undefined);
  await typingPauses?.();
  if (work) openWrapUp(session, work, onDone);
  else offerRetry(session, onDone);
}

function offerRetry(session: CollabSession, onDone: () => void): void {
  // It wasn't offered, and the next session would take its place.
  let next = () => {
    onDone();
    void keepUnsent(session).catch(() => {});
  };
  const dialog = openDialog({
    ...frameOf(session),
    body: failedState('What the session has brought could not be read.', {
      retry() {
        // Has to be replaced before the dialog closes, or closing would report the session as done
        // instead of collecting again.
        next = () => void showWrapUp({ session, onDone });
        dialog.close();
      },
    }),
    foot: [SKIP],
    onClose: () => next(),
  });
}

function openWrapUp(session: CollabSession, work: SessionWork, onDone: () => void): void {
  const parts = partsOf(session, work);
  const told: string[] = [];
  let isSaving = false;
  let isSaved = false;
  let isDone = false;
  let fault = '';

  // Reached twice after a save, at once and again when the dialog closes, so `isDone` lets only
  // the first call through. Drafts that were not ticked are dropped here as well.
  function finish(): void {
    if (isDone) return;
    isDone = true;
    onDone();
    createDrafts(session.id).forget();
  }

  async function save(): Promise<void> {
    const kept: WorkPart[] = [];
    fault = '';
    isSaving = true;
    dialog.update(content());
    for (const part of parts) {
      // The parts are saved one after the other, in the order of `partsOf`.
      if (!part.isTicked || !part.keep) continue;
      const row = dialog.element
        .querySelector(`[data-save-id=${part.name}]`)
        ?.closest('.qv-collab-wrapup-item');
      // The field is a child of the row itself, while the checkbox is an `input` inside the label.
      // Without `:scope >` the checkbox would be found first and its value taken for the title. A
      // part without a field gets an empty string.
      const control = row?.querySelector<HTMLInputElement | HTMLSelectElement>(
        ':scope > input, :scope > select',
      );
      try {
        told.push(await part.keep(control?.value ?? ''));
        kept.push(part);
      } catch (error) {
        // The first fault is the one shown. The loop goes on, so one part that fails doesn't hold
        // back the others.
        fault ||= `${phrase(part.complaint ?? '')}: ${phrase(messageOf(error, 'Please try again.'))}`;
      }
    }
    isSaving = false;
    // With nothing ticked there is no fault either, so this counts as saved and the dialog says
    // "Nothing to save."
    isSaved = !fault;
    if (isSaved) {
      // Many close the page as soon as they read that.
      finish();
      setTimeout(dialog.close, SHOWS_SAVED_MS);
    }
    // The next attempt is for the rest.
    else for (const part of kept) part.isTicked = false;
    dialog.update(content());
    // On a small screen it would stand below what is in sight.
    dialog.element.querySelector('#qvwu-err')?.scrollIntoView({ block: 'nearest' });
  }

  // The tick is written back to the part, because `save` reads it there and the next redraw takes
  // it from there.
  const partView = (part: WorkPart) => html`<div class="qv-collab-wrapup-item">
    <label class="hub-check">
      <input type="checkbox" data-save-id=${part.name} .checked=${part.isTicked} ?disabled=${isSaved || isSaving}
        @change=${({ target }: Event) => {
          part.isTicked = (target as HTMLInputElement).checked;
        }}>
      <span><strong>${phrase(part.title)}</strong><small>${phrase(part.hint)}</small></span>
    </label>
    ${part.control ?? nothing}
  </div>`;
  const content = () => {
    // `told` is kept from one attempt to the next. If the annotations were saved first and the
    // tray only on the second try, the final line names both.
    const news = isSaved ? told.join(' · ') || 'Nothing to save.' : fault;
    const saveButton = {
      id: 'qvwu-save',
      label: isSaved ? '✓ Saved!' : isSaving ? 'Saving…' : 'Save selected items',
      primary: true,
      disabled: isSaved || isSaving,
      action: save,
    };
    return {
      body: html`${figuresView(session, work)}
        <h3 class="hub-eyebrow">Save to your account:</h3>
        ${parts.length > 0 ? parts.map(partView) : html`<p>No session content to save.</p>`}
        <p id="qvwu-err" class=${fault ? 'hub-danger' : 'hub-accent'} role="status">${phrase(news)}</p>`,
      foot: [SKIP, ...(parts.length > 0 ? [frameButton(saveButton)] : [])],
    };
  };

  const dialog = openDialog({
    ...frameOf(session),
    ...content(),
    // The caller hears of a skipped session only 280 ms after the dialog has closed.
    onClose: () => setTimeout(finish, LEAVES_MS),
  });
}

/**
 * The duration is left out where the start isn't known. Where the end gives no time, the present
 * moment is used instead.
 */
function figuresView({ started_at }: CollabSession, work: SessionWork) {
  const { endedAt, annotations, tray, discussion } = work;
  // The window may only have come into sight the morning after.
  const end = asTime(endedAt) || Date.now();
  const figure = (value: string | number, label: string) =>
    html`<div><strong>${value}</strong><small>${phrase(label)}</small></div>`;
  return html`<div class="hub-stats">
    ${started_at ? figure(phrase(fmtDuration(end - asTime(started_at))), 'Duration') : nothing}
    ${figure(annotations.length, nounFor(annotations.length, 'Annotation'))}
    ${figure(tray.length, nounFor(tray.length, 'Research Item'))}
    ${figure(discussion.length, nounFor(discussion.length, 'Discussion Post'))}
  </div>`;
}
