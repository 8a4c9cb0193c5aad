import { html, nothing } from '../../../lib/page/page';
import { toastAction } from '../../../lib/ui/overlays/notice';

/**
 * Who has sent a thing, with their words to its owner. They stand beside its text, and go nowhere with it. `stored` is how
 * they are kept, where they can't be read there.
 */
export function giftView(gift: string | undefined, put: (gift: string) => void, stored = gift) {
  if (!gift) return nothing;
  function remove(): void {
    put('');
    toastAction('Message removed', 'Undo', () => put(stored ?? ''));
  }
  return html`<div class="hub-gift"><p>${gift}</p>
    <button type="button" class="hub-icon-btn hub-btn-small" title="Remove this message" aria-label="Remove this message"
      @click=${remove}>✕</button></div>`;
}
