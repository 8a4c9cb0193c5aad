/*
 * Draws a name as its initials, hidden from screen readers because callers print the name beside
 * it, with a labelled dot for someone online.
 */
import { initialsOf } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';

export function avatarView(name: string, isOnline = false) {
  const dot = html`<span class="hub-dot hub-ok" role="img" title="Online" aria-label="Online"></span>`;
  return html`<span class="ml-avatar hub-avatar"><span aria-hidden="true">${initialsOf(name)}</span>${isOnline ? dot : nothing}</span>`;
}
