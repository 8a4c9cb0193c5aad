/*
 * Shows a dialog in which a signed-in user picks a reason, adds a comment and reports the item. It
 * opens at once with a status line, and the form follows when the sign-in check has passed and the
 * opening isn't read-only. The status, the error and the sending flag are its whole state, which
 * draw shows anew after a change; a status that isn't empty takes the place of the form.
 */
import { messageOf } from '../../lib/basics/errors';
import { html, nothing } from '../../lib/page/page';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { toast } from './actions';
import type { Opening } from './opening';
import { isSignedIn } from './sign-in-check';

const REASONS = ['Broken file', 'Wrong metadata', 'Copyright concern', 'Other'];

/** Asks what is wrong with the item, and tells the academy. */
export async function openReport(opening: Opening): Promise<void> {
  let status = 'Checking sign-in...';
  let error = '';
  let isSending = false;
  const field = <Field extends HTMLElement>(id: string) => dialog.element.querySelector<Field>(`#${id}`);
  // Reader or dialog may close during a wait. An answer that comes later then draws and announces
  // nothing.
  const isOver = () => opening.signal.aborted || !dialog.element.open;

  async function submit(): Promise<void> {
    const reason = field<HTMLSelectElement>('jxlrReportReason')?.value ?? '';
    const comment = field<HTMLTextAreaElement>('jxlrReportComment')?.value.trim() ?? '';
    // Stops a second press while the first is being sent. A missing field gives an empty reason,
    // which isn't in the list either.
    if (isSending || opening.isReadOnly || !REASONS.includes(reason)) return;
    isSending = true;
    error = '';
    draw();
    // The session may have ended while the form stood open.
    const mayReport = await isSignedIn();
    if (isOver()) return;
    if (!mayReport) {
      // The sending flag can stay set, since a status removes both the form and the Submit button.
      status = 'Sign in to report an issue';
      return draw();
    }
    const answer = await window.JXLibrary?.reports.create(opening.item.id, reason, comment);
    if (isOver()) return;
    isSending = false;
    if (answer?.error) {
      error = `Could not submit report: ${messageOf(answer.error, answer.error.message || 'unknown error')}`;
      return draw();
    }
    dialog.close();
    toast('Report submitted');
  }

  function draw(): void {
    const cancel = { label: 'Cancel', id: 'jxlrReportCancel', autofocus: true };
    const send = {
      label: isSending ? 'Submitting...' : 'Submit',
      id: 'jxlrReportSubmit',
      primary: true,
      disabled: isSending,
      action: submit,
    };
    dialog.update({ body: reportForm(status, error), foot: status ? [cancel] : [cancel, send] });
  }

  const dialog = openDialog({
    id: 'jxlrReportModal',
    title: 'Report an issue',
    titleId: 'jxlrReportTitle',
    boxClass: 'narrow',
    closeButton: false,
    parent: opening.element,
    body: reportForm(status, error),
    foot: [{ label: 'Cancel', id: 'jxlrReportCancel', autofocus: true }],
  });
  const mayReport = await isSignedIn();
  if (isOver()) return;
  // Being signed out outweighs this: openReader makes such an opening read-only too, and the hint
  // to sign in is the more useful one.
  status = opening.isReadOnly ? 'Reporting is disabled in read-only mode' : '';
  if (!mayReport) status = 'Sign in to report an issue';
  draw();
  // The field exists only after the drawing, and not at all beside a status.
  field('jxlrReportReason')?.focus();
}

function reportForm(status: string, error: string) {
  return html`
    <p id="jxlrReportStatus" role="status" ?hidden=${!status}>${status}</p>
    ${
      status
        ? nothing
        : html`<div class="hub-stack" id="jxlrReportForm">
            <label class="hub-field">Reason
              <select id="jxlrReportReason" aria-label="Report reason">
                ${REASONS.map((reason) => html`<option>${reason}</option>`)}
              </select>
            </label>
            <label class="hub-field">Comment
              <textarea id="jxlrReportComment" rows="5" aria-label="Report comment"></textarea>
            </label>
          </div>`
    }
    <p class="hub-field-error" id="jxlrReportError" role="alert">${error}</p>`;
}
