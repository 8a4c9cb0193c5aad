/*
 * Draws the user's works grouped by kind, each row with a checkbox and, where others may write in
 * the work, a select for how it is shared. It keeps no state of its own. The handlers of a row
 * write straight into the set and map that the caller hands in, then call changed, and the caller
 * is expected to draw the view anew from them.
 */
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { SHARE_KINDS, type ShareType } from '../core/kinds';
import type { OwnWork, ShareMode } from './own-work';

/** What the user has ticked, and how they share it if not as a thing to read. */
export interface Choosing {
  /**
   * Holds the work objects themselves, not their ids: a tick shows only while the very same object
   * is listed.
   */
  ticked: Set<OwnWork>;
  /**
   * A work without an entry goes out read-only. Unticking leaves the entry, so a later tick finds
   * the earlier choice.
   */
  modes: Map<OwnWork, ShareMode>;
  changed(): void;
}

/**
 * Sections appear in this order, and a work whose type has no entry here is not listed.
 */
const SECTIONS: [type: ShareType, title: string, hint?: string][] = [
  ['builder', 'Builder / Sermon Documents', 'Choose "Collaborate" to let others edit live with you.'],
  ['journey', 'Journey Studies'],
  ['notebook', 'Notebook Notes'],
];
const MODES: [ShareMode, string][] = [
  ['readonly', 'Read-only'],
  ['collaborate', 'Collaborate'],
];

export function choiceView(works: OwnWork[], choosing: Choosing) {
  const sections = SECTIONS.map(([type, title, hint]) => {
    const own = works.filter((work) => work.type === type);
    // A kind with no works gets no heading either.
    if (own.length === 0) return nothing;
    return html`<section>
      <h3><span aria-hidden="true">${SHARE_KINDS[type].sign}</span> ${phrase(title)}</h3>
      ${hint ? html`<p class="hub-hint">${phrase(hint)}</p>` : nothing}
      <ul class="hub-list">${own.map((work) => rowView(work, choosing))}</ul>
    </section>`;
  });
  return html`<div class="hub-stack">${sections}</div>`;
}

function rowView(work: OwnWork, { ticked, modes, changed }: Choosing) {
  function tick({ target }: Event): void {
    if ((target as HTMLInputElement).checked) ticked.add(work);
    else ticked.delete(work);
    changed();
  }
  /** Whoever says how it is to be shared wants it shared. */
  function choose({ target }: Event): void {
    modes.set(work, (target as HTMLSelectElement).value as ShareMode);
    ticked.add(work);
    changed();
  }
  // Shown only where there is no select, so a journey study says "Read-only" and a locked note
  // "Locked", beside a checkbox that is disabled.
  const badge = work.isLocked ? 'Locked' : 'Read-only';
  return html`<li class="hub-row">
    <label class="hub-check hub-row-main">
      <input type="checkbox" .checked=${ticked.has(work)} ?disabled=${work.isLocked} @change=${tick}>
      <span>${work.title}${work.origin ? html`<br><small class="hub-hint">${work.origin}</small>` : nothing}</span>
    </label>
    ${
      work.isWritable
        ? html`<select aria-label="How “${work.title}”${work.origin ? ` (${work.origin})` : ''} is shared" @change=${choose}>
            ${MODES.map(([mode, label]) => html`<option value=${mode}>${phrase(label)}</option>`)}
          </select>`
        : html`<span class="hub-badge">${badge}</span>`
    }
  </li>`;
}
