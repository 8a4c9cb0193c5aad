import { html, nothing } from '../../../lib/page/page';
import { isTooLarge, TOO_LARGE_MESSAGE } from '../store/size';
import { type NotebookDb, STATUSES } from '../types';

const STATUS_TONES: Record<string, string> = { 'in-progress': 'hub-warn', complete: 'hub-ok' };

export function statusBadge(status = '') {
  const label = STATUSES.get(status);
  if (!label) return nothing;
  return html`<span class="hub-badge nb-status-${status.replace('-', '')} ${STATUS_TONES[status] ?? ''}">${label}</span>`;
}

/** The warning that notes are too large to follow the account. It stands for as long as they are. */
export function sizeWarning(db: NotebookDb) {
  if (!window.CloudAccount?.isSignedIn() || !isTooLarge(db)) return nothing;
  return html`<p class="nb-too-large hub-message hub-warn" role="status">${TOO_LARGE_MESSAGE}</p>`;
}
