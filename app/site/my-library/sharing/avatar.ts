import { html, nothing } from '../../lib/page';

export function initialsOf(name: string): string {
  const words = name.match(/\S+/g)?.slice(0, 2) ?? ['?'];
  return words.map(([letter = '']) => letter.toUpperCase()).join('');
}

export function avatarView(name: string, isOnline = false) {
  const dot = html`<span class="hub-dot hub-ok" role="img" title="Online" aria-label="Online"></span>`;
  return html`<span class="ml-avatar"><span aria-hidden="true">${initialsOf(name)}</span>${isOnline ? dot : nothing}</span>`;
}
