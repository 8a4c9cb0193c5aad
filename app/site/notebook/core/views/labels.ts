import { html, nothing } from '../../../lib/page/page';
import { STATUSES } from '../types';

const STATUS_TONES: Record<string, string> = { 'in-progress': 'hub-warn', complete: 'hub-ok' };

export function statusBadge(status = '') {
  const label = STATUSES.get(status);
  if (!label) return nothing;
  return html`<span class="hub-badge nb-status-${status.replace('-', '')} ${STATUS_TONES[status] ?? ''}">${label}</span>`;
}
