import { noChange } from 'lit-html';
import { Directive, directive, type ElementPart } from 'lit-html/directive.js';
import { html } from '../page/page';
import { phrase } from '../page/translate';

/** Something to choose: its value, what its button shows, and further attributes of the button. */
export type Choice<Value> = readonly [
  value: Value,
  label: unknown,
  attributes?: Record<string, string | undefined>,
];

/** A row of chips that narrow what is listed below. `label` names the row for those who can't see it. */
export function filterChips<Value>(
  label: string,
  choices: readonly Choice<Value>[],
  chosen: Value,
  choose: (value: Value) => void,
) {
  return html`<div class="hub-chips" role="group" aria-label=${phrase(label)}>${choiceButtons(choices, (value) => value === chosen, choose)}</div>`;
}

/**
 * The buttons of a row in which one thing is chosen, or several: chips, for a row of one's own, or what another class
 * makes of them, as `hub-btn-quiet` does for the letters of an index.
 */
export function choiceButtons<Value>(
  choices: readonly Choice<Value>[],
  isChosen: (value: Value) => boolean,
  choose: (value: Value) => void,
  className = 'hub-chip',
) {
  return choices.map(([value, label, attributes = {}]) => {
    const isPressed = isChosen(value);
    return html`<button type="button" class="${className} ${isPressed ? 'active' : ''}" aria-pressed=${isPressed}
      ${withAttributes(attributes)} @click=${() => choose(value)}>${phrase(label)}</button>`;
  });
}

/** Sets attributes whose names a template can't know. */
const withAttributes = directive(
  class extends Directive {
    render(_attributes: Record<string, string | undefined>) {
      return noChange;
    }

    override update({ element }: ElementPart, [attributes]: [Record<string, string | undefined>]) {
      for (const [name, value] of Object.entries(attributes)) {
        if (value === undefined) element.removeAttribute(name);
        else element.setAttribute(name, value);
      }
      return noChange;
    }
  },
);
