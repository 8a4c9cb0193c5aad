import { debounced, drawn as onScreen, waitAtMost } from '../lib/basics/timing';
import { noteInAddress } from '../lib/links/parameters';
import { atNextSignIn } from '../lib/page/next-sign-in';
import { elementById, isSplitPane } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { sameJson } from '../lib/store/json';
import { revealCaret } from '../lib/ui/overlays/caret-rect';
import { showNotice } from '../lib/ui/overlays/notice';
import { createMeaning } from '../topics/core/own-work';
import { ALL, ARCHIVED, resolveView } from './core/folders';
import { historiesOf } from './core/front-end';
import { filterNotes, isInView, type NoteFilter, storedSort, storedView, storeView } from './core/listing';
import { activeNote, shownTitle } from './core/notes';
import { createShowing, leaveNotes, rememberChosen, rememberOpened } from './core/on-show';
import { openNotebook } from './core/store';
import type { NotebookDb, NotebookNote } from './core/types';
import { goOnBeside } from './core/views/beside-locked';
import { drawEditor } from './editor/editor';
import { drawFocusMode, followLock } from './editor/focus-mode';
import { keepEdited } from './locking/lock';
import { unlockedCopy } from './locking/unlocked-copy';
import { drawDetailPanel } from './panel/detail-panel';
import { createSaveState } from './shell/save-state';
import { type NotebookPage, type PageState, queryOf } from './shell/state';
import { drawSidebar } from './sidebar/sidebar';

const TOAST_MS = 2200;
/** Whoever types looks at the text, and the list follows when the fingers rest for so long. */
const REST_MS = 250;
/** A window behind others never shows anything, and has its list all the same. */
const LIST_MS = 500;

/** Makes the page, with the note that its address names, or else the one that was open last. */
export function createNotebookPage(linkedId: string | null): NotebookPage {
  const saveState = createSaveState(repaint);
  const notebook = saveState.watch(openNotebook(follow));
  const state: PageState = {
    view: resolveView(storedView(), notebook.load()),
    search: '',
    selectMode: false,
    selectedIds: [],
    requests: [],
    previewMode: false,
  };
  const isInPane = isSplitPane();
  const tellShown = createShowing();
  /** The note in the editor, as it was last drawn. */
  let drawn: NotebookNote | undefined;
  /** The list is drawn as soon as the note is in sight. */
  let isListDue = false;
  let listed: { db: NotebookDb; filter: NoteFilter; notes: NotebookNote[] } | undefined;
  const page: NotebookPage = {
    notebook,
    state,
    saveState: saveState.element,
    isUnsaved: saveState.hasFailed,
    toast: (message) => showNotice(message, TOAST_MS),
    shownId: () => state.noteId,
    opened: () => opened,
    histories: historiesOf(notebook),
    render,
    repaint,
    repaintTyped,
    selectNote,
    setView,
    visibleNotes,
    meaningOf: createMeaning('#nb-search', () => {
      listed = undefined;
      drawSidebar(page);
    }),
  };

  /** The note may be an older one, or still on its way from the account, and so may the newest. */
  async function open(): Promise<void> {
    const wanted = linkedId ?? notebook.load().activeNoteId;
    if (!notebook.find(wanted) && (wanted || notebook.isAwaited())) {
      state.awaited = 'coming';
      render();
      await (linkedId ? notebook.seek(linkedId) : notebook.whole());
      // The user may have turned to another meanwhile.
      if (state.noteId) return;
      drawListLater();
    }
    if (linkedId && notebook.find(linkedId)) return selectNote(linkedId);
    state.awaited = linkedId ? 'missing' : undefined;
    render();
    if (linkedId) atNextSignIn(() => state.noteId ?? void open());
  }

  /** An old note is in sight before the list is, which has to be drawn down to it, past a thousand others. */
  function drawListLater(): void {
    isListDue = true;
    void waitAtMost(LIST_MS, onScreen()).then(() => {
      isListDue = false;
      drawSidebar(page);
    });
  }

  /** The same list for as long as nothing of it changes: whatever draws asks for it again. */
  function visibleNotes() {
    const db = notebook.load();
    const filter = { view: state.view, query: queryOf(state), sort: storedSort() };
    if (listed?.db !== db || !sameJson(listed.filter, filter)) {
      listed = { db, filter, notes: filterNotes(db, filter, page.meaningOf) };
    }
    return listed.notes;
  }

  function setView(view: string): void {
    state.view = view || ALL;
    state.filedId = undefined;
    storeView(state.view);
  }

  /** Shows a note in the editor. One that the view or the search hides is brought to light. */
  function selectNote(id: string, { isSent = false } = {}): void {
    const note = notebook.find(id);
    if (!note) return;
    if (!isSent) rememberChosen(id);
    if (!isInView(note, state.view)) setView(isInView(note, ARCHIVED) ? ARCHIVED : ALL);
    if (!visibleNotes().includes(note)) state.search = '';
    state.noteId = id;
    state.unaskedId = undefined;
    render();
  }

  const isUnasked = () => state.noteId !== undefined && state.noteId === state.unaskedId;

  /** Sees to it that the view exists, and that the note in the editor is one of it. A search leaves that alone. */
  function settle(): void {
    const db = notebook.load();
    if (resolveView(state.view, db) !== state.view) setView(resolveView(state.view, db));
    if (state.awaited && !state.noteId) return;
    state.awaited = undefined;
    // Whoever writes in focus mode keeps the note, also when another device has filed it elsewhere.
    const isKept = (note: NotebookNote) =>
      note.id === state.focus?.id || note.id === state.filedId || isInView(note, state.view);
    const open = [notebook.find(state.noteId), activeNote(db)].find((note) => note && isKept(note));
    const next = (open ?? visibleNotes()[0])?.id;
    if (next !== state.noteId && (state.noteId || !open)) state.unaskedId = next;
    state.noteId = next;
    if (state.taggingId !== state.noteId) state.taggingId = undefined;
  }

  function render(): void {
    settle();
    if (state.noteId) notebook.select(state.noteId);
    if (isUnasked()) leaveNotes();
    state.viewed = undefined;
    saveState.clear();
    repaint();
  }

  /** Draws what came from elsewhere, and doesn't answer it by a write, or two pages would go on without end. */
  function follow(): void {
    const before = drawn;
    keepEdited(page);
    followOwnText();
    followLock(page);
    followDeletion();
    const written = notebook.find(state.noteId) && isWriting() ? state.noteId : undefined;
    settle();
    // So does whoever writes in the editor.
    state.noteId = written ?? state.noteId;
    if (!sameJson(state.viewed?.note, notebook.find(state.noteId))) state.viewed = undefined;
    repaint();
    showArrival(before);
  }

  /** What was sent here from the pane or window that the user is at is seen to arrive, beside the line last written. */
  function showArrival(before: NotebookNote | undefined): void {
    if (document.hasFocus() || !before || drawn?.id !== before.id) return;
    if (drawn.refs.length <= before.refs.length) return;
    const card = document.querySelector('#nb-editor .nb-ref:last-child');
    card?.scrollIntoView({ block: 'nearest' });
    const text = document.querySelector<HTMLTextAreaElement>('#nb-body');
    if (text?.checkVisibility()) revealCaret(text);
    // Of a long passage, its name tells enough.
    card?.querySelector('.nb-ref-head')?.scrollIntoView({ block: 'nearest' });
  }

  /** The note in the editor was locked elsewhere: what was written here goes on beside it. */
  function followOwnText(): void {
    const note = notebook.find(state.noteId);
    if (!note?.encrypted || note.id !== drawn?.id || drawn.encrypted) return;
    goOnBeside(page, note, ['#nb-title', '#nb-body'], (own) => {
      if (state.focus?.before === own.body) state.focus.id = own.id;
      state.noteId = own.id;
      if (!state.focus) drawEditor(page, own);
    });
  }

  /** No other note takes the place of one that was deleted elsewhere: the next words aren't meant for it. */
  function followDeletion(): void {
    const { noteId, focus } = state;
    if (!noteId || focus || notebook.find(noteId) || !notebook.isDeleted(noteId)) return;
    state.noteId = undefined;
    state.awaited = 'deleted';
    page.toast(phrase`“${drawn ? shownTitle(drawn) : phrase('Untitled')}” was deleted elsewhere.`);
  }

  const drawSidebarSoon = debounced(REST_MS, () => drawSidebar(page));

  function repaint(): void {
    drawNote();
    if (!isListDue) drawSidebar(page);
  }

  function repaintTyped(): void {
    state.unaskedId = undefined;
    // The drawer beside this pane may have opened another since.
    if (state.noteId) rememberOpened(state.noteId);
    drawNote();
    drawSidebarSoon();
  }

  function drawNote(): void {
    if (state.noteId && !notebook.find(state.noteId)) settle();
    const note = notebook.find(state.noteId);
    if (note && note.id === state.unlocked?.id) state.unlocked.note = note;
    drawn = note;
    tellShown(isUnasked() ? undefined : note?.id, note && unlockedCopy(state, note) !== undefined);
    // Two panes may have two notes, and the split view loads each again from its address. A link names only the first.
    if ((isInPane || linkedId) && !state.awaited) noteInAddress({ note: note?.id ?? '' });
    // In focus mode another field writes into the note's history, and an old text here would mix into it.
    if (!state.focus) drawEditor(page, note);
    drawDetailPanel(page, note);
    drawFocusMode(page);
  }

  elementById('nb-editor').addEventListener('pointerdown', () => {
    if (!state.noteId) return;
    if (isUnasked()) selectNote(state.noteId);
    else rememberChosen(state.noteId);
  });
  const opened = open();
  return page;
}

function isWriting(): boolean {
  return document.querySelector('#nb-editor :is(input, textarea):focus') !== null;
}
