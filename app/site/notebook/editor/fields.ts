import { live } from 'lit-html/directives/live.js';
import { fieldValue, html } from '../../lib/page/page';

export const TEXT_PLACEHOLDER = 'Write your study notes here…';

/** A note's title. Enter goes on to the text area of the id `textId`. */
export function titleField(id: string, textId: string, title: string, store: (title: string) => void) {
  function onKey(event: KeyboardEvent): void {
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault();
    document.getElementById(textId)?.focus();
  }
  return html`<input id=${id} class="nb-title" placeholder="Note title…" aria-label="Note title" autocomplete="off"
    .value=${live(title)} @input=${(event: Event) => store(fieldValue(event))} @keydown=${onKey}>`;
}
