/*
 * Draws the list of paths and tutorials in one dialog and reports the choice to the engine, which
 * does the starting and the resetting. Tracks and finished tutorials come in anew with each
 * opening, so the picker keeps no progress itself. It holds only the dialog, which is made at the
 * first opening and filled again at later ones.
 */
import { grouped } from '../../lib/basics/grouped';
import { addStyle, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView, createDialog } from '../../lib/ui/overlays/dialog';
import type { Overlay } from '../../lib/ui/overlays/layers';
import { confirm } from '../../lib/ui/overlays/questions';
import { toolPage } from '../core/pages';
import type { TutorialProgress } from '../core/progress';
import type { TutorialTrack, ZANTourTracks } from '../core/tracks';
import css from './picker.css';

interface PickerControls {
  start(track: string): void;
  reset(): void;
}

export interface Picker {
  open(data: ZANTourTracks, completed: TutorialProgress['completed']): void;
  close(): void;
}

/** The dialog in which a tutorial is chosen. */
export function createPicker({ start, reset }: PickerControls): Picker {
  let dialog: Overlay | undefined;

  // A path hands over its first tutorial. If it has none, track is undefined: the dialog closes
  // and nothing starts.
  function choose(track: string | undefined): void {
    dialog?.close();
    if (track) start(track);
  }

  // Saying no leaves both the progress and the dialog as they are. After a reset the dialog
  // closes, because its ticks were drawn from the record passed to open and would still show the
  // old state.
  async function askToReset(): Promise<void> {
    const question = { message: 'Reset all tutorial progress on this device?', ok: 'Reset', danger: true };
    if (!(await confirm(question))) return;
    reset();
    dialog?.close();
  }

  function view({ tracks, paths }: ZANTourTracks, completed: TutorialProgress['completed']) {
    return html`<div class="hub-modal zan-picker">
      <div class="hub-modal-head">
        <hgroup>
          <p class="hub-eyebrow">Learn Quorvel</p>
          <h2 id="zanPickerTitle">Choose a guide</h2>
        </hgroup>
        ${closeButtonView(() => dialog?.close())}
      </div>
      <div class="hub-modal-body">
        <h3>Paths</h3>
        <div id="zanPickerPaths" class="zan-picker-paths">
          ${Object.entries(paths).map(
            ([
              id,
              path,
            ]) => html`<button type="button" class="zan-picker-path" data-path=${id} @click=${() => choose(path.tracks[0])}>
              <span class="zan-picker-icon" aria-hidden="true">${path.icon ?? '✦'}</span>
              <b>${phrase(path.title)}</b>
              <small>${path.tracks.length} guides</small>
            </button>`,
          )}
        </div>
        <div id="zanPickerList">
          ${[...byCategory(tracks)].map(
            ([category, group]) => html`<h3>${phrase(category)}</h3>
              <div class="zan-picker-tracks">${group.map(([id, track]) => trackButton(id, track, id in completed))}</div>`,
          )}
        </div>
      </div>
      <div class="hub-modal-foot">
        <a href="/how-to-use/">Open the written guide</a>
        <button type="button" class="hub-btn-quiet" @click=${askToReset}>Reset progress</button>
      </div>
    </div>`;
  }

  // Marks the tutorial of the page's own tool as current, by comparing its catalogue id with the
  // track that toolPage gives for the address.
  function trackButton(id: string, { icon, title, subtitle, minutes }: TutorialTrack, isDone: boolean) {
    const isCurrent = toolPage(location.pathname).track === id;
    return html`<button type="button" class="zan-picker-item ${isCurrent ? 'is-current' : ''} ${isDone ? 'is-done' : ''}"
      data-track=${id} @click=${() => choose(id)}>
      <span class="zan-picker-icon" aria-hidden="true">${icon ?? '•'}</span>
      <span class="zan-picker-name"><b>${phrase(title)}</b><small>${phrase(subtitle)}</small></span>
      <small>${minutes} min${isDone ? ' · ✓' : ''}</small>
    </button>`;
  }

  return {
    open(data, completed) {
      addStyle('zan-picker-style', css);
      dialog?.close();
      dialog ??= createDialog({
        className: 'zan-tour-picker',
        label: 'Choose a guide',
        // Takes the element off the page but keeps the dialog, so the next opening renders into
        // the same element. The variable is read only when this runs, since it has no value yet
        // while createDialog is being called.
        onClose: () => dialog?.element.remove(),
      });
      render(view(data, completed), dialog.element);
      dialog.open();
      // Moves the keyboard to the first button in the markup, which exists only once render has
      // run.
      dialog.element.querySelector('button')?.focus();
    },
    close: () => dialog?.close(),
  };
}

/**
 * An empty category counts as missing, too, because of ||. A track with category 'Research' comes
 * under that heading, one without any under 'Other'. The ids stay with their tracks, as the
 * buttons need them to start one.
 */
const byCategory = (tracks: ZANTourTracks['tracks']): Map<string, [string, TutorialTrack][]> =>
  grouped(Object.entries(tracks), ([, track]) => track.category || 'Other');
