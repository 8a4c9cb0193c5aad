/*
 * Turns one state into the content of the popover and passes presses on to the two actions it is
 * given. It keeps nothing itself: the handlers use the state from the time of drawing, so the
 * caller must draw again after each change or the next press would start from an old level. The
 * status line at the end is left empty for the caller to fill with the messages.
 */
import { html } from '../../lib/page/page';
import { type SageState, sageDefault } from '../../lib/page/sage-state';
import { phrase } from '../../lib/page/translate';
import { LAST_LEVEL, scaleOf, steppedLevel, summaryOf } from './rules';

export interface PopoverActions {
  close(): void;
  /** Makes a change and tells the user, in words for those who don't see it. */
  change(edit: Partial<SageState>, message: string): void;
}

export function popoverView(state: SageState, { close, change }: PopoverActions) {
  const { enabled, level } = state;
  const turnOnAt = (next: number) =>
    change({ enabled: true, level: next }, phrase`Zove Vove on at ${summaryOf(next)}.`);
  // Switching off leaves the level out of the edit, so it survives: off at level 4, the switch
  // turns the display on at 4 again.
  const toggle = () => (enabled ? change({ enabled: false }, 'Zove Vove off.') : turnOnAt(level));
  // `lastLevel` is the end of the scale in the button's own direction, 1 for smaller and
  // LAST_LEVEL for larger.
  const sizeButton = (step: number, face: string, label: string, lastLevel: number) => {
    const takeStep = () => {
      // While the display is off, the step starts at the default level, 2, so with level 4 stored,
      // "Larger text" leads to 3.
      const next = steppedLevel(state, step);
      change({ enabled: true, level: next }, phrase`Text size ${summaryOf(next)}.`);
    };
    // The end of the scale disables a button only while the display is on; when it is off, a step
    // from the default is still possible at any stored level.
    return html`<button type="button" class="zan-sage-size-btn" data-sage-step=${step} aria-label=${label}
      ?disabled=${enabled && level === lastLevel} @click=${takeStep}>${face}</button>`;
  };

  return html`
    <div class="zan-sage-head">
      <h2>Zove Vove</h2>
      <button type="button" class="zan-sage-close" aria-label="Close display settings" @click=${close}>×</button>
    </div>
    <div class="zan-sage-row">
      <span>Enable Zove Vove</span>
      <button type="button" class="zan-sage-switch hub-switch" role="switch" aria-label="Enable Zove Vove"
        aria-checked=${enabled} @click=${toggle}></button>
    </div>
    <div class="zan-sage-row">
      ${sizeButton(-1, 'A−', 'Smaller text', 1)}
      <span class="zan-sage-pct" aria-live="polite">${scaleOf(level)}</span>
      ${sizeButton(1, 'A+', 'Larger text', LAST_LEVEL)}
    </div>
    <button type="button" class="zan-sage-reset" @click=${() => turnOnAt(sageDefault.level)}>Reset to Larger</button>
    <a class="zan-sage-more" href="/account/#sage">More display settings</a>
    <div class="zan-sage-status visually-hidden" aria-live="polite"></div>`;
}
