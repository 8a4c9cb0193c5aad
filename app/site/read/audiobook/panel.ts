/*
 * Builds the dialog in which the listener changes the settings and picks the book, chapter and
 * verse to start from. It keeps no state of its own: the picked place comes in as `start`, edits
 * go out through `choose` as partial changes, and the caller merges them and draws again. Settings
 * are read from the shared `settings` object but changed through the audiobook's methods, which
 * save them and redraw.
 */
import { books } from '../../lib/bible/books';
import { html, nothing } from '../../lib/page/page';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { speedChoice } from './controls';
import { bookByBid } from './places';
import { settings } from './settings';
import type { QVAudiobook } from './types';

/** Where the listener wants to start; the verse as it was typed. */
export interface Start {
  bid: number;
  c: number;
  v: string;
}

/** The settings, and the choice of what is read. */
export function renderPanel(start: Start, audiobook: QVAudiobook, choose: (change: Partial<Start>) => void) {
  return html`<section class="ab-panel hub-dock-panel" role="dialog" aria-labelledby="ab-title">
    <header>
      <h2 id="ab-title">Read Aloud</h2>
      ${closeButtonView(audiobook.closePanel, { label: 'Close' })}
    </header>
    ${settingsView(audiobook)}
    <h3>Start From</h3>
    ${pickerView(start, choose)}
    ${startButtons(start, audiobook)}
  </section>`;
}

/**
 * The methods are taken out of their object here, so they must work without `this`.
 */
function settingsView({ setRate, setPreferNative, setContinuous }: QVAudiobook) {
  return html`
    <label class="ab-row"><span>Speed</span>${speedChoice(settings.rate, setRate)}</label>
    <label class="ab-row">
      <span>Voice</span>
      <select
        .value=${settings.preferNative ? 'recording' : 'speech'}
        @change=${({ target }: Event) => setPreferNative(chosen(target) === 'recording')}
      >
        <option value="recording">Premium narrator</option>
        <option value="speech">System voice (fallback)</option>
      </select>
    </label>
    <label class="hub-check">
      <input
        type="checkbox"
        .checked=${settings.continuous}
        @change=${({ target }: Event) => setContinuous((target as HTMLInputElement).checked)}
      >
      Play continuously across chapters
    </label>`;
}

function pickerView({ bid, c, v }: Start, choose: (change: Partial<Start>) => void) {
  // A `bid` without a book still gives one chapter, so the list is never empty.
  const chapters = Array.from({ length: bookByBid(bid)?.chaps ?? 1 }, (_, index) => index + 1);
  // Another book goes back to 1:1 and another chapter to verse 1, since the old numbers may not
  // exist there: Genesis has a chapter 50, but Exodus ends at 40.
  return html`<div class="ab-picker">
    <select aria-label="Book" @change=${({ target }: Event) => choose({ bid: Number(chosen(target)), c: 1, v: '1' })}>
      ${books.map(({ name }, index) => html`<option value=${index + 1} .selected=${index + 1 === bid}>${name}</option>`)}
    </select>
    <select aria-label="Chapter" @change=${({ target }: Event) => choose({ c: Number(chosen(target)), v: '1' })}>
      ${chapters.map((chapter) => html`<option value=${chapter} .selected=${chapter === c}>Ch ${chapter}</option>`)}
    </select>
    <input
      type="number" min="1" aria-label="Verse" .value=${v}
      @input=${({ target }: Event) => choose({ v: chosen(target) })}
    >
  </div>`;
}

function startButtons(start: Start, audiobook: QVAudiobook) {
  // The verse stays text until here, so the field may be empty while someone types. Then "16"
  // becomes 16, and an empty field or "0" becomes 1.
  const place = { ...start, v: Number(start.v) || 1 };
  // Read again at each drawing, so the resume button goes away once the position has been cleared.
  const saved = audiobook.getSavedPosition();
  // Nothing waits for playing to begin: the panel closes with the same click, while the chapter is
  // still being prepared.
  const begin = (play: () => void) => () => {
    play();
    audiobook.closePanel();
  };
  return html`
    <button type="button" class="hub-btn-primary ab-start" @click=${begin(() => audiobook.play(place))}>
      Play from selection <small>${placeName(place)}</small>
    </button>
    ${
      saved
        ? html`<button type="button" class="ab-start" @click=${begin(audiobook.playFromSaved)}>
              Resume <small>${placeName(saved)}</small>
            </button>
            <button type="button" class="ab-clear hub-btn-text" @click=${audiobook.clearSavedPosition}>Clear saved position</button>`
        : nothing
    }`;
}

function placeName({ bid, c, v }: { bid: number; c: number; v: number }): string {
  return `${bookByBid(bid)?.name ?? ''} ${c}:${v}`;
}

function chosen(target: EventTarget | null): string {
  return (target as HTMLInputElement | HTMLSelectElement).value;
}
