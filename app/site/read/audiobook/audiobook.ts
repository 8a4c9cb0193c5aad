import { clamp } from '../../lib/basics/values';
import { books } from '../../lib/bible/books';
import { addStyle, html, nothing, render, whenParsed } from '../../lib/page/page';
import { addToDock } from '../../lib/ui/dock';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { onSpareEscape } from '../../lib/ui/overlays/layers';
import css from './audiobook.css';
import { updateMediaSession, wireMediaKeys } from './media-session';
import { renderPanel, type Start } from './panel';
import { renderPill } from './pill';
import { pause, play, playerState, resume, setRate, stop, toggle, watchPlayer } from './player';
import { type AudiobookSettings, changeSettings, clearSavedPosition, getSavedPosition } from './settings';
import type { QVAudiobook } from './types';

const root = document.createElement('div');
/** Whether the listener has hidden the pill. The next change of what is heard brings it back. */
let isPillHidden = false;
/** The place chosen in the panel, while it is open. */
let start: Start | undefined;

function draw(): void {
  const state = playerState();
  const hidePill = () => {
    isPillHidden = true;
    draw();
  };
  const choose = (change: Partial<Start>) => {
    start = start && { ...start, ...change };
    draw();
  };
  const hadFocus = root.contains(document.activeElement);
  render(
    html`
      ${state.phase === 'idle' || isPillHidden ? nothing : renderPill(state, audiobook, hidePill)}
      ${launcher(state.phase === 'playing')}
      ${start ? renderPanel(start, audiobook, choose) : nothing}
    `,
    root,
  );
  // The button that was pressed may be gone, and the focus with it.
  if (hadFocus && !root.contains(document.activeElement)) {
    root.querySelector<HTMLElement>('.ab-toggle, .ab-launcher')?.focus();
  }
}

function launcher(isPlaying: boolean) {
  return html`<button
    type="button"
    class="ab-launcher hub-icon-btn"
    title="Audiobook reader"
    aria-label="Audiobook reader"
    aria-expanded=${start !== undefined}
    @click=${audiobook.togglePanel}
  >${icon(icons.speaker)}${isPlaying ? html`<span class="ab-dot hub-dot hub-accent"></span>` : nothing}</button>`;
}

/** What the panel suggests to read: the chapter last heard, or else the one on the page, from the verse selected there. */
function suggestedStart(): Start {
  const { passage } = playerState();
  const { bid = 'GEN', c = 1, v } = window.state ?? {};
  const onPage = { bid: books.findIndex(({ id }) => id === bid) + 1, c };
  const chapter = passage ? { bid: passage.book.bid, c: passage.c } : onPage;
  const selected = chapter.bid === onPage.bid && chapter.c === onPage.c ? v : undefined;
  return { ...chapter, v: String(audiobook.getCurrentVerse() ?? selected ?? 1) };
}

function change(settings: Partial<AudiobookSettings>): void {
  changeSettings(settings);
  draw();
}

export const audiobook: QVAudiobook = {
  play,
  playFromSaved: () => play(),
  pause,
  resume,
  stop,
  toggle,
  isLoading: () => playerState().phase === 'loading',
  isPlaying: () => playerState().phase === 'playing',
  isPaused: () => playerState().phase === 'paused',
  getCurrentVerse() {
    const { phase, passage } = playerState();
    return phase === 'idle' ? null : (passage?.v ?? null);
  },
  setRate(rate) {
    setRate(clamp(Number(rate) || 1, 0.5, 2));
    draw();
  },
  setVoice: (voiceURI) => change({ voiceURI: voiceURI || null }),
  setContinuous: (continuous) => change({ continuous }),
  setPreferNative: (preferNative) => change({ preferNative }),
  getSavedPosition,
  clearSavedPosition() {
    clearSavedPosition();
    draw();
  },
  togglePanel: () => (start ? audiobook.closePanel() : audiobook.openPanel()),
  openPanel() {
    start = suggestedStart();
    draw();
  },
  closePanel() {
    start = undefined;
    draw();
  },
};

/** Shows the button in the dock, and follows what is heard. */
export function addAudiobook(): void {
  watchPlayer((state, before) => {
    if (state.phase !== before.phase) isPillHidden = false;
    updateMediaSession(state);
    draw();
  });
  whenParsed(() => {
    addStyle('ab-style', css);
    // By this class, no previews come with the references here.
    root.className = 'ab refchip';
    addToDock('audiobook', root);
    draw();
    wireMediaKeys();
    onSpareEscape((event) => {
      if (!start) return;
      audiobook.closePanel();
      // The press is used up: a rail that is open as a drawer waits for the next one.
      event.preventDefault();
    });
    // Some platforms list their voices only after they have been asked.
    window.speechSynthesis?.getVoices();
    // Without this, the voice would go on speaking on the next page.
    window.addEventListener('pagehide', stop);
  });
}
