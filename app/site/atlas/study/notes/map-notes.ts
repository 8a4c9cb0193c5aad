import { asText } from '../../../lib/basics/values';
import { askBeforeLeaving } from '../../../lib/page/leaving';
import { addStyle, elementById, railsAreDrawers } from '../../../lib/page/page';
import { createSharedDraft } from '../../../lib/store/shared-draft';
import { readJson, recordIn } from '../../../lib/store/storage';
import { createStore } from '../../../lib/store/synced-store';
import { redraw } from '../../../lib/ui/overlays/layers';
import { toastAction } from '../../../lib/ui/overlays/notice';
import { alert } from '../../../lib/ui/overlays/questions';
import { withoutBegunItem } from '../../../notebook/core/text/signs';
import { createMapPanel } from '../../core/map-panel';
import { type MapNote, noteId, notesStore } from '../../core/study/stores';
import { showPlace } from '../../engine/place-index';
import css from './notes.css';
import { type MapNoteDraft, type NoteActions, notesPanelView } from './panel-view';
import { showPins } from './pins';

/** The user's own notes, each on a place. */
export interface AtlasNotes {
  /** With a place's name, the form is ready for a note on it. */
  open(place?: string): void;
  /** Opens the list at a saved note. */
  show(id: string): Promise<void>;
  list(): MapNote[];
  render(): void;
}

declare global {
  interface Window {
    AtlasNotes?: AtlasNotes;
  }
}

const DRAFT_KEY = 'qv_map_note_draft_v1';
const storedText = () => asText(recordIn(readJson(DRAFT_KEY)).text);

export function addMapNotes(): void {
  addStyle('atlas-notes-style', css);
  const store = createStore({ ...notesStore, onNews: render });
  const panel = createMapPanel(
    { id: 'atlasNotesPanel', className: 'atlas-notes-panel', label: 'My Map Notes' },
    'top left',
  );
  /** The note that is being written. It outlasts the page. */
  const draft = createSharedDraft(DRAFT_KEY, asDraft, render);
  let arePinsOn = false;
  /** The id of the note that a link has led to. */
  let linked = '';

  const actions: NoteActions = {
    close: panel.close,
    type: (change) => draft.keep({ ...draft.read(), ...change }),
    add() {
      const typed = draft.read();
      const [loc, text] = [typed.loc.trim(), withoutBegunItem(typed.text.trim())];
      if (!loc || !text) {
        void alert('Enter a location and note text.');
        return;
      }
      store.write([...store.read(), { loc, text, ts: Date.now() }]);
      draft.keep(asDraft({}));
      render();
      panel.element.querySelector('.atlas-note-item:last-child')?.scrollIntoView({ block: 'nearest' });
    },
    remove(note) {
      store.remove(noteId(note));
      render();
      toastAction('Note removed', 'Undo', () => {
        store.write([...store.read(), note].sort((a, b) => a.ts - b.ts));
        render();
      });
    },
    show({ loc }) {
      if (railsAreDrawers()) panel.close();
      showPlace(loc);
    },
    setPinsOn(isOn) {
      arePinsOn = isOn;
      render();
    },
  };

  function render(): void {
    redraw(notesPanelView(store.read(), draft.read(), { linked, arePinsOn }, actions), panel.element);
    showPins(store.read(), arePinsOn);
  }

  function open(place?: string): void {
    draft.refresh();
    const { loc, text } = draft.read();
    // What has been begun about another place stays with it.
    const isBusy = place && loc.trim() && loc !== place && text.trim();
    if (place && !isBusy) draft.keep({ loc: place, text });
    render();
    panel.open();
    if (place) elementById('notesText').focus();
    if (isBusy) window.Hub?.toast('You have begun a note on another place. Add it first, or clear it.');
  }

  async function show(id: string): Promise<void> {
    const note = await store.find((notes) => notes.find((each) => noteId(each) === id));
    if (!note) {
      window.Hub?.toast('This note isn’t on your map');
      return;
    }
    linked = id;
    open();
    panel.element.querySelector('.atlas-note-item[aria-current]')?.scrollIntoView({ block: 'nearest' });
  }

  // Where storage has refused it, the page has the only copy.
  askBeforeLeaving(() => draft.read().text.trim() !== '' && draft.read().text !== storedText());
  // The draft must not be left behind for the next user.
  window.CloudAccount?.onAuthChange((user) => {
    if (user) return;
    draft.forget();
    render();
  });
  window.AtlasNotes = Object.assign(window.AtlasNotes ?? {}, {
    open,
    show,
    list: () => structuredClone(store.read()),
    render,
  });
  window.AtlasTools?.mount('btnNotes', { key: 'notes' }, () => (panel.isInSight() ? panel.close() : open()));
  window.AtlasCore?.onReady(() => showPins(store.read(), arePinsOn));
  document.addEventListener('click', (event) => {
    const button =
      event.target instanceof Element && event.target.closest<HTMLElement>('.atlas-note-place-btn');
    if (!button) return;
    event.preventDefault();
    event.stopPropagation();
    window.AtlasNotes?.open(button.dataset.loc);
  });
}

/** Where two windows have named places, the one line has both. */
function asDraft({ loc, text }: Record<string, unknown>): MapNoteDraft {
  return { loc: asText(loc).replace(/\n+/g, '; '), text: asText(text) };
}
