import { askBeforeLeaving } from '../../../lib/page/leaving';
import { addStyle, elementById, railsAreDrawers } from '../../../lib/page/page';
import { createStore } from '../../../lib/store/synced-store';
import { redraw } from '../../../lib/ui/overlays/layers';
import { toastAction } from '../../../lib/ui/overlays/notice';
import { alert } from '../../../lib/ui/overlays/questions';
import { withoutBegunItem } from '../../../notebook/core/text/signs';
import { createMapPanel } from '../../core/map-panel';
import { type MapNote, noteId, notesStore } from '../../core/study/stores';
import { showPlace } from '../../engine/place-index';
import css from './notes.css';
import { type NoteActions, notesPanelView } from './panel-view';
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

const field = (id: 'notesLoc' | 'notesText') => elementById(id) as HTMLInputElement | HTMLTextAreaElement;

export function addMapNotes(): void {
  addStyle('atlas-notes-style', css);
  const store = createStore({ ...notesStore, onNews: render });
  const panel = createMapPanel(
    { id: 'atlasNotesPanel', className: 'atlas-notes-panel', label: 'My Map Notes' },
    'top left',
  );
  let arePinsOn = false;
  /** The id of the note that a link has led to. */
  let linked = '';

  const actions: NoteActions = {
    close: panel.close,
    add() {
      const [loc, text] = [field('notesLoc').value.trim(), withoutBegunItem(field('notesText').value.trim())];
      if (!loc || !text) {
        void alert('Enter a location and note text.');
        return;
      }
      store.write([...store.read(), { loc, text, ts: Date.now() }]);
      render();
      field('notesLoc').value = field('notesText').value = '';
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
    redraw(notesPanelView(store.read(), { linked, arePinsOn }, actions), panel.element);
    showPins(store.read(), arePinsOn);
  }

  function open(place?: string): void {
    render();
    panel.open();
    if (!place) return;
    field('notesLoc').value = place;
    field('notesText').focus();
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

  // The form is there once the panel has been open.
  askBeforeLeaving(() => !!panel.element.querySelector<HTMLTextAreaElement>('#notesText')?.value.trim());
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
