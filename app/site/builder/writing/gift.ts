import { html, nothing } from '../../lib/page/page';
import { toastAction } from '../../lib/ui/overlays/notice';
import type { Doc } from '../core/types';
import { changed } from '../documents/saving';
import { findDoc } from '../documents/state';
import { signButton } from './sign-button';

/** Who has sent the document, with their words to its owner. They go nowhere with it. */
export function giftView({ id, gift }: Doc) {
  if (!gift) return nothing;
  function put(words: string): void {
    Object.assign(findDoc(id) ?? {}, { gift: words });
    changed(id);
  }
  function remove(): void {
    put('');
    toastAction('Message removed', 'Undo', () => put(gift ?? ''));
  }
  return html`<div class="bx-gift"><p>${gift}</p>${signButton('✕', 'Remove this message', remove)}</div>`;
}
