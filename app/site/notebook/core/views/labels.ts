import { html, nothing } from '../../../lib/page/page';
import { STATUSES } from '../types';

const STATUS_TONES: Record<string, string> = { 'in-progress': 'hub-warn', complete: 'hub-ok' };

export function statusBadge(status = '') {
  const label = STATUSES.get(status);
  if (!label) return nothing;
  return html`<span class="hub-badge nb-status-${status.replace('-', '')} ${STATUS_TONES[status] ?? ''}">${label}</span>`;
}

/** The notebook isn't the only place for notes: what people write about a verse or a word stays with that. */
export const notesElsewhere = html`<a href="/my-library/?kind=verse_note,strongs,wordstudy,map_note,journal">Notes on verses, words and places</a>`;
