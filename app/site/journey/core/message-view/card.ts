/*
 * Draws one message of the list as a card with its category, flags, title, preview, references and
 * a star button. Opening is left to the caller's callback, while the star goes straight to
 * window.MessageBank and does nothing if that is absent.
 */
import { cut } from '../../../lib/basics/values';
import { withEllipsis } from '../../../lib/basics/wording';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { typedView } from '../../../lib/writing/turning';
import { fmtDate } from '../dates';
import { type Message, refsOf } from '../messages';
import { categoryLabel } from './filters';

const PREVIEW = 160;
const SHOWN_REFS = 3;

export function mbCard(message: Message, open: (id: string) => void, hint?: string) {
  const { id, title, body, category, pinned, starred, archived, updatedAt } = message;
  // An untitled message is headed by the start of its body. If that is the whole body, the preview
  // below is left out; a body longer than 80 characters still gets one. With neither title nor
  // body, the card shows "(untitled)".
  const heading = title || cut(body, 80);
  const refs = refsOf(message);
  const chips = refs.slice(0, SHOWN_REFS);
  // Five references give three chips and "+2 more". The slice is a copy, so this push leaves refs
  // and its length alone.
  if (refs.length > SHOWN_REFS) chips.push(phrase(`+${refs.length - SHOWN_REFS} more`));
  const flags = `${pinned ? '⊛ ' : ''}${starred ? '◈' : ''}`;
  return html`<li class="mb-card hub-card ${pinned ? 'pinned hub-edge hub-accent' : ''} ${archived ? 'archived' : ''}">
    <header>
      <span class="mb-badge hub-badge" data-category=${category}>${categoryLabel(category)}</span>
      <span class="mb-flags">${flags}</span>
    </header>
    <h2 class="hub-title">
      <button type="button" class="hub-card-link" aria-label=${hint ? (title || cut(body, 60)) + phrase(hint) : nothing}
        @click=${() => open(id)}>${typedView(heading) || phrase('(untitled)')}</button>
    </h2>
    ${body.trim() !== heading.trim() ? html`<p class="mb-preview">${typedView(withEllipsis(body, PREVIEW))}</p>` : nothing}
    ${chips.length > 0 ? html`<div class="hub-chips">${chips.map((text) => html`<span class="hub-chip">${phrase(text)}</span>`)}</div>` : nothing}
    <footer>
      <small>${fmtDate(updatedAt)}</small>
      <button type="button" class="mb-star hub-icon-btn hub-btn-small ${starred ? 'on' : ''}"
        aria-label=${starred ? 'Unstar' : 'Star'} @click=${() => window.MessageBank?.star(id)}>${starred ? '◈' : '◇'}</button>
    </footer>
  </li>`;
}
