/*
 * Renders a × button named by `label`, and calls `close` without the event.
 */
import { html } from '../../lib/page/page';

export function closeButton(close: () => void, label = 'Close') {
  return html`<button type="button" class="zan-plans-close hub-icon-btn" aria-label=${label} @click=${() => close()}>×</button>`;
}
