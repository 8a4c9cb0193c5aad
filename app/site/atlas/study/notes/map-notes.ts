/*
 * Keeps the user's map notes: a synced store has the saved ones, a shared draft has the one being
 * written, and render draws both into the panel and sets the pins. Typing goes into the draft;
 * adding writes it to the store and empties it. Other code gets in through window.AtlasNotes, the
 * toolbar button, or a click on a place button anywhere in the document. addMapNotes sets all this
 * up and is meant to run once, as each run adds another click listener.
 */
import { asText } from '../../../lib/basics/values';
import { addStyle, elementById, railsAreDrawers } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { onSignOut } from '../../../lib/store/account';
import { createSharedDraft } from '../../../lib/store/shared-draft';
import { readJson, recordIn } from '../../../lib/store/storage';
import { createStore } from '../../../lib/store/synced-store';
import { createInSight } from '../../../lib/ui/keep-in-sight';
import { isStillWanted, watchUser } from '../../../lib/ui/late';
import { redraw } from '../../../lib/ui/overlays/layers';
import { toastAction } from '../../../lib/ui/overlays/notice';
import { alert, confirm } from '../../../lib/ui/overlays/questions';
import { withoutBegunItem } from '../../../notebook/core/text/signs';
import { createMapPanel } from '../../core/map-panel';
import { BEGUN_NOTE, type MapNote, NOTE_DRAFT_KEY, noteId, notesStore } from '../../core/study/stores';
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

/**
 * Goes to storage and not to the draft in memory, because show asks before open has refreshed the
 * draft.
 */
const storedText = () => asText(recordIn(readJson(NOTE_DRAFT_KEY)).text);

export function addMapNotes(): void {
  addStyle('atlas-notes-style', css);
  // render is hoisted and can be named here, but it reads panel, draft and actions, which are set
  // further down. A call before they are set would throw.
  const store = createStore({ ...notesStore, onNews: render });
  const panel = createMapPanel(
    { id: 'atlasNotesPanel', className: 'atlas-notes-panel', label: 'My Map Notes' },
    'top left',
  );
  /** The note that is being written. It outlasts the page. */
  const draft = createSharedDraft(NOTE_DRAFT_KEY, asDraft, render);
  let arePinsOn = false;
  /** The id of the note that a link has led to. */
  let linked = '';
  const keepInSight = createInSight();
  // The argument is the end of a selector: ':last-child' finds the note just added,
  // '[aria-current]' the linked one. The list must have been drawn first.
  const showItem = (which: string) => keepInSight(elementById('notesBody'), `.atlas-note-item${which}`);

  const actions: NoteActions = {
    close: panel.close,
    // The change has only the field that was typed in; the other is kept from the draft.
    type: (change) => draft.keep({ ...draft.read(), ...change }),
    add() {
      const typed = draft.read();
      // The begun item is taken off before the test, so a text that has nothing else in it is
      // refused like an empty one.
      const [loc, text] = [typed.loc.trim(), withoutBegunItem(typed.text.trim())];
      if (!loc || !text) {
        void alert('Enter a location and note text.');
        return;
      }
      // The new note goes to the end, where ':last-child' looks for it once render has run.
      store.write([...store.read(), { loc, text, ts: Date.now() }]);
      draft.keep(asDraft({}));
      render();
      showItem(':last-child');
      // Whoever writes on begins the next one.
      elementById('notesLoc').focus();
    },
    remove(note) {
      store.remove(noteId(note));
      render();
      toastAction('Note removed', 'Undo', () => {
        // Sorting by time puts the note back where it stood: 1 and 3 with 2 put back give 1, 2, 3.
        // The store is read again here, so notes added since the removal are kept.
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
    // Another window may have changed the draft, and the test below must go by its newest state.
    draft.refresh();
    const { loc, text } = draft.read();
    // A question is needed only if both fields are filled and the place is another one. With a
    // text begun on Ur, open('Haran') asks, while open('Ur') and open() go straight to the form.
    const isBusy = place && loc.trim() && loc !== place && text.trim();
    if (isBusy) void finishFirst(loc, place);
    else openForm(place);
  }

  function openForm(place?: string): void {
    // Only the place is replaced, so a text typed before any place was chosen is kept.
    if (place) draft.keep({ ...draft.read(), loc: place });
    render();
    panel.open();
    if (place) elementById('notesText').focus();
  }

  /** What has been begun about one place takes in nothing that is meant for another. */
  async function finishFirst(begun: string, place: string): Promise<void> {
    const isAdded = await confirm({
      title: phrase`You have begun a note on ${begun}`,
      message: phrase`Add it before you write about ${place}?`,
      ok: 'Add note',
      cancel: 'Show it',
      // Whoever types on without looking saves nothing.
      focus: 'cancel',
    });
    // Adding comes first because it empties the draft; the new place then goes into an empty form.
    // After 'Show it' no place is passed, and the begun note stays as it is.
    if (isAdded) actions.add();
    openForm(isAdded ? place : undefined);
  }

  async function show(id: string): Promise<void> {
    // This id means the draft. If no text is stored, the search below treats it like any other id.
    if (id === BEGUN_NOTE && storedText().trim()) {
      open();
      return;
    }
    // The watch starts before the search, so that it covers what the user does while the store is
    // being awaited.
    const hasGoneOn = watchUser();
    const note = await store.find((notes) => notes.find((each) => noteId(each) === id));
    if (!note) {
      window.Hub?.toast('This note isn’t on your map');
      return;
    }
    if (hasGoneOn() && !(await isStillWanted())) return;
    // Set before open, since open draws the list in which showItem then looks for the mark. It
    // stays until another link is followed.
    linked = id;
    open();
    showItem('[aria-current]');
  }

  // The draft must not be left behind for the next user.
  onSignOut(() => {
    draft.forget();
    render();
  });
  // Assigning onto an object that is already there keeps its other properties, and references to
  // it stay good.
  window.AtlasNotes = Object.assign(window.AtlasNotes ?? {}, {
    open,
    show,
    // A copy, so that a caller can change the list without touching the store.
    list: () => structuredClone(store.read()),
    render,
  });
  window.AtlasTools?.mount('btnNotes', { key: 'notes' }, () => (panel.isInSight() ? panel.close() : open()));
  window.AtlasCore?.onReady(() => showPins(store.read(), arePinsOn));
  // One listener on the document also serves place buttons that are drawn later.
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
  // The place field is a single line: 'Ur', a line break and 'Haran' become 'Ur; Haran'. Several
  // breaks in a row give one separator.
  return { loc: asText(loc).replace(/\n+/g, '; '), text: asText(text) };
}
