/*
 * Draws the bar that controls the reading while a chapter loads, plays or is paused. What it shows
 * comes from the given state, except the speed, which is read from the shared settings. The
 * chapter buttons call the player directly; the speed goes through the audiobook object, because
 * the player announces no change of rate and that object draws again itself.
 */
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { playerSign, speedChoice } from './controls';
import { goNextChapter, goPreviousChapter } from './player';
import { settings } from './settings';
import type { PlayerState } from './state';
import type { QVAudiobook } from './types';

/** What the listener has at hand while a chapter is read. */
export function renderPill(state: PlayerState, audiobook: QVAudiobook, hide: () => void) {
  const isLoading = state.phase === 'loading';
  const [action, sign] = toggleOf(state);
  // The buttons aren't `disabled` while a chapter loads, or whoever pressed one would lose the focus.
  const turn = (label: string, sign: 'previous' | 'next', go: () => void) => html`<button
    type="button" class="hub-icon-btn ab-btn" aria-label=${label} aria-disabled=${isLoading} @click=${() => isLoading || go()}
  >${playerSign(sign)}</button>`;
  return html`<div class="ab-pill hub-dock-bar" role="group" aria-label="Audiobook">
    ${turn('Previous chapter', 'previous', goPreviousChapter)}
    <button type="button" class="hub-icon-btn ab-btn ab-toggle" aria-label=${action} @click=${audiobook.toggle}>${sign}</button>
    <button type="button" class="hub-icon-btn ab-btn" aria-label="Stop" @click=${audiobook.stop}>${playerSign('stop')}</button>
    ${turn('Next chapter', 'next', goNextChapter)}
    <div class="ab-status">
      <span class="hub-one-line">${placeOf(state)}${phrase(isLoading ? ' • loading…' : '')}</span>
      <span class="hub-one-line ab-time">${timeOf(state)}</span>
    </div>
    ${speedChoice(settings.rate, audiobook.setRate)}
    <button type="button" class="hub-icon-btn ab-btn" aria-label="Hide" @click=${hide}>${playerSign('hide')}</button>
  </div>`;
}

/**
 * The label names what a press will do, not the present state, so playing gives "Pause". While a
 * chapter loads the button still works: a press then pauses the preparation.
 */
function toggleOf({ phase }: PlayerState) {
  if (phase === 'loading') return ['Loading', html`<span class="ab-spinner"></span>`];
  return phase === 'playing' ? ['Pause', playerSign('pause')] : ['Play', playerSign('play')];
}

function placeOf({ passage }: PlayerState): string {
  return passage ? `${passage.book.name} ${passage.c}:${passage.v}` : '';
}

/**
 * Empty as long as the state holds no time.
 */
function timeOf({ time }: PlayerState): string {
  return time ? `${clock(time.elapsed)} / ${clock(time.duration)}` : '';
}

/**
 * Drops fractions and pads the seconds: 125.7 gives 2:05. Minutes don't roll over into hours, so
 * 3725 gives 62:05.
 */
function clock(seconds: number): string {
  return `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;
}
