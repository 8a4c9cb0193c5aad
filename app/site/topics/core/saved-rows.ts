/*
 * Draws saved searches as a list whose buttons call the functions that come with each row, or a
 * note where there are none; it keeps no state, so after a removal the caller has to draw the list
 * again.
 */
import { html, nothing } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneYet } from '../../lib/ui/none-yet';

export interface SavedRow {
  text: string;
  title: string | undefined;
  run(): void;
  remove(): void;
}

/** A rail's list of saved searches: the explorer's own, or Biblical History's. */
export function savedRows(rows: SavedRow[], removeSign: string) {
  if (rows.length === 0) return noneYet('No saved searches yet.', { compact: true });
  const row = ({ text, title, run, remove }: SavedRow) => html`<li class="hub-row compact exp-saved">
    <span class="hub-row-main hub-one-line" title=${title ?? nothing}>${text}</span>
    <button type="button" class="hub-btn-text hub-accent" @click=${run}>Run</button>
    <button type="button" class="hub-icon-btn hub-btn-small" title="Remove" aria-label="Remove ${text}"
      @click=${remove}>${removeSign}</button>
  </li>`;
  // Removing a row can bring the next one under the pointer, where the second click of a double
  // click would hit its button.
  return html`<ul class="hub-list" @click=${ignoreSecondClick}>${rows.map(row)}</ul>`;
}
