import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import type { TutorialTrack } from '../core/tracks';
import { bodyOf, fieldOf } from './target';

export interface StepControls {
  /** Shows the next step, or the one before. */
  move(by: 1 | -1): void;
  skip(): void;
  /** The user follows a link of the card's text. */
  leaveBy(link: HTMLAnchorElement): void;
}

interface CardState {
  track: TutorialTrack;
  index: number;
  /** The user may act on the page. */
  isPageFree: boolean;
  /** The card has only now come onto the page. Later steps are read out as its news, and must not be heard twice. */
  isNew: boolean;
  /** The user has been asked for a while to act. */
  isLate: boolean;
}

export function cardView({ track, index, isNew, isPageFree, isLate }: CardState, controls: StepControls) {
  const step = track.steps[index];
  if (!step) return nothing;
  const { length } = track.steps;
  const next = () => controls.move(1);
  const follow = ({ target }: Event) => {
    const link = target instanceof Element && target.closest('a');
    if (link) controls.leaveBy(link);
  };
  return html`<div id="zanTourRing" class="zan-tour-ring" aria-hidden="true"></div>
    <div id="zanTourCard" class="zan-tour-card" role="dialog" aria-modal=${!isPageFree} aria-labelledby="zanTourTitle"
      aria-describedby=${isNew ? 'zanTourBody' : nothing} tabindex="-1">
      <div class="zan-tour-place">
        <span id="zanTourProgress">Step ${index + 1} of ${length}</span><span id="zanTourTrack">${phrase(track.title)}</span>
      </div>
      <div class="zan-tour-bar" aria-hidden="true">
        <div id="zanTourBarFill" style="width: ${((index + 1) / length) * 100}%"></div>
      </div>
      <h3 id="zanTourTitle">${fieldOf(step, 'title')}</h3>
      <div id="zanTourBody" class="zan-tour-body" aria-live="polite" @click=${follow}>${unsafeHTML(bodyOf(step))}</div>
      <div id="zanTourAction" class="zan-tour-action ${isLate ? 'is-timeout' : ''}" ?hidden=${!step.waitFor || !step.actionHint}>
        <span class="zan-tour-pulse" aria-hidden="true"></span>
        <span id="zanTourActionText">${step.actionHint}</span>
        <button type="button" id="zanTourSkipAction" class="hub-btn-small" @click=${next}>Skip</button>
      </div>
      <div class="zan-tour-controls" @click=${ignoreSecondClick}>
        <button type="button" id="zanTourSkip" class="hub-btn-quiet" @click=${() => controls.skip()}>Skip tour</button>
        <button type="button" id="zanTourBack" class="hub-btn-secondary" style=${index === 0 ? 'visibility: hidden' : nothing}
          @click=${() => controls.move(-1)}>Back</button>
        <button type="button" id="zanTourNext" class="hub-btn-primary" @click=${next}>${index + 1 === length ? 'Finish' : 'Next'}</button>
      </div>
    </div>`;
}
