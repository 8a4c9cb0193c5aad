/*
 * Builds the two controls for the client's choices: a button that turns Deep Research on or off,
 * and a group of buttons for the answer style. A click changes the client and leaves the control
 * alone; the client then tells its listeners, and the control repaints from that. A choice made
 * elsewhere therefore shows here too.
 */
import { html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import type { AnswerMode, DR } from '../../shared/dr-client';

const ANSWER_MODES: [mode: AnswerMode, label: string, hint: string][] = [
  ['narrative', 'Narrative', 'Traditional prose answer with inline citations'],
  ['evidence', 'Evidence', 'Evidence-first: claims with verses and corpus witnesses'],
];

export function mountPill(client: DR, host: Element): HTMLButtonElement {
  const pill = Object.assign(document.createElement('button'), {
    type: 'button' as const,
    className: 'dr-pill',
  });
  function paint(isOn: boolean): void {
    pill.textContent = phrase(isOn ? 'Deep Research: On' : 'Deep Research');
    // Becomes the text 'true' or 'false', so that the off state is announced as well.
    pill.ariaPressed = String(isOn);
    pill.classList.toggle('hub-btn-primary', isOn);
  }
  pill.addEventListener('click', () => client.toggle());
  client.onChange(paint);
  // The client tells of changes and not of the present state, so the first painting is done by
  // hand.
  paint(client.isOn());
  return host.appendChild(pill);
}

export function mountAnswerModes(client: DR, host: Element): HTMLElement {
  host.classList.add('dr-answer-mode-host');
  const known = host.querySelector<HTMLElement>('.dr-answer-mode');
  // A host that already has the group gets the same one back, which avoids a second set of buttons
  // and a second subscription.
  if (known) return known;
  const group = Object.assign(document.createElement('div'), {
    className: 'dr-answer-mode segments',
    role: 'group',
    ariaLabel: phrase('Answer style'),
  });
  // Renders the whole group again for each choice, so exactly one button is marked active.
  const paint = (chosen: AnswerMode) =>
    render(
      ANSWER_MODES.map(
        ([
          mode,
          label,
          hint,
        ]) => html`<button type="button" class=${mode === chosen ? 'active' : ''} title=${hint}
          aria-pressed=${mode === chosen} @click=${() => client.setAnswerMode(mode)}>${phrase(label)}</button>`,
      ),
      group,
    );
  client.onAnswerModeChange(paint);
  paint(client.getAnswerMode());
  return host.appendChild(group);
}
