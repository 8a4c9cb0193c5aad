/*
 * Draws the path line and the links to entries, and routes their clicks through page.
 */
import { html, nothing } from '../../lib/page/page';
import type { WordStudyEntry } from '../dictionary';
import { page } from '../page-names';

export function breadcrumb(place?: string) {
  return html`<nav class="ws-crumb" aria-label="Breadcrumb">
    <button type="button" class="hub-btn-text" @click=${() => page.goHome()}>Dictionary</button>${place ? ` › ${place}` : nothing}
  </nav>`;
}

/** A link to an entry, which the page opens itself. */
export function entryLink({ id }: WordStudyEntry, content: unknown, className?: string) {
  function open(event: MouseEvent): void {
    // Otherwise the browser would follow the fragment as well, adding a history step without this
    // page's state.
    event.preventDefault();
    page.loadEntry(id);
  }
  return html`<a class=${className ?? nothing} href="#e=${id}" @click=${open}>${content}</a>`;
}
