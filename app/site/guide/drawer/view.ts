/*
 * Draws the guide's drawer from the conversation and the draft, and keeps no state of its own.
 * What the user types leaves through `type` and comes back as `draft`, which fills the field and
 * decides whether the send button is enabled, so the caller has to render again after a change.
 */
import { linesView } from '../../lib/ask/prose';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { stayInText } from '../../lib/ui/stay-in-text';
import type { Bubble, Conversation } from './conversation';

interface Actions {
  close(): void;
  type(draft: string): void;
  send(): void;
}

export function guideView({ bubbles, isSending }: Conversation, draft: string, actions: Actions) {
  return html`<header class="qv-guide-header hub-drawer-head">
      <span class="qv-guide-badge">${icon(icons.guide)}</span>
      <h2>Tovalin</h2>
      ${closeButtonView(actions.close, { id: 'qvGuideClose', label: 'Close Tovalin' })}
    </header>
    <div id="qvGuideMessages" class="hub-drawer-body" role="log" tabindex="0" aria-label="Conversation">
      ${bubbles.map(bubbleView)} ${isSending ? waitingView() : nothing}
    </div>
    ${questionView(draft, actions)}
    <footer class="qv-guide-footer">Powered by Quorvel · Tovalin</footer>`;
}

function bubbleView({ from, text, accept }: Bubble) {
  // `accept` is tested first, so a bubble that carries one becomes a button whatever its `from`
  // says.
  if (accept) return html`<button type="button" class="hub-btn-small" @click=${accept}>${text} →</button>`;
  if (from === 'action') return html`<p class="qv-guide-action-chip hub-chip">✓ ${text}</p>`;
  if (from === 'user') return html`<p class="qv-guide-msg user">${text}</p>`;
  // Only here does text go through `linesView`, which makes `**gift**` bold; a user's own
  // asterisks stay as typed.
  return html`<p class="qv-guide-msg ai">${linesView(text)}</p>`;
}

function waitingView() {
  return html`<p id="qvGuideTyping" class="qv-guide-typing qv-guide-msg ai" role="img" aria-label="Tovalin is thinking">
    <span></span><span></span><span></span>
  </p>`;
}

function questionView(draft: string, { type, send }: Actions) {
  function sendByEnter(event: KeyboardEvent): void {
    // Shift+Enter still starts a new line, and an Enter that confirms a composed character, as in
    // Japanese input, doesn't send half a question.
    if (event.key !== 'Enter' || event.shiftKey || event.isComposing) return;
    // Otherwise the browser would also put a line break into the field.
    event.preventDefault();
    send();
  }
  return html`<div class="qv-guide-question" @mousedown=${stayInText}>
    <textarea id="qvGuideInput" rows="1" placeholder="Ask Tovalin anything…" aria-label="Message" autofocus
      .value=${draft} @input=${(event: Event) => type(fieldValue(event))} @keydown=${sendByEnter}></textarea>
    <button type="button" id="qvGuideSend" class="hub-btn-primary" aria-label="Send" ?disabled=${!draft.trim()}
      @click=${send}>${icon(icons.send)}</button>
  </div>`;
}
