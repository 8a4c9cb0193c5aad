/*
 * Draws a message box and translates keys into its two actions. It keeps no state: the focused
 * button comes in as an argument, and a change goes out through focus, after which the caller
 * draws again.
 */
import { html, nothing } from 'lit-html';
import { keyName } from '../../site/lib/ui/command-key';
import type { BoxView } from './protocol';

export interface BoxActions {
  focus(button: number): void;
  answer(button: number): void;
}

export function messageBox(box: BoxView, focused: number, { answer }: BoxActions) {
  return html`
    <div class="veil">
      <div class="box ${box.kind}">
        ${box.title === box.message ? nothing : html`<div class="title">${box.title}</div>`}
        <div class="text" id="text">
          <h1>${box.message}</h1>
          ${box.detail ? html`<p>${box.detail}</p>` : nothing}
        </div>
        <div class="buttons">
          ${box.buttons.map(
            (label, button) => html`
              <button class=${button === box.defaultButton ? 'default' : ''} ?data-here=${button === focused}
                @click=${() => answer(button)}>${label}</button>`,
          )}
        </div>
      </div>
    </div>`;
}

/**
 * Keys without a meaning here do nothing, so the box stays.
 */
export function pressInBox(event: KeyboardEvent, box: BoxView, focused: number, actions: BoxActions): void {
  const steps: Record<string, number> = { Tab: event.shiftKey ? -1 : 1, ArrowLeft: -1, ArrowRight: 1 };
  const key = keyName(event);
  const step = steps[key];
  const count = box.buttons.length;
  // Adding the count keeps the sum from going below zero: with two buttons, a step back from 0
  // gives (0 - 1 + 2) % 2 = 1.
  if (step) actions.focus((focused + step + count) % count);
  else if (key === 'Escape') actions.answer(box.cancelButton);
  else if (key === 'Enter' || key === ' ') actions.answer(focused);
}
