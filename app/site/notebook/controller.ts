import { debounced } from '../lib/basics/timing';
import { sameJson } from '../lib/store/json';
import { showNotice } from '../lib/ui/overlays/notice';
import { ALL, ARCHIVED, resolveView } from './core/folders';
import { filterNotes, isInView, storedSort, storedView, storeView } from './core/listing';
import { activeNote } from './core/notes';
import { openNotebook } from './core/store';
import { drawEditor } from './editor/editor';
import { drawFocusMode } from './editor/focus-mode';
import { drawDetailPanel } from './panel/detail-panel';
import { createSaveState } from './shell/save-state';
import { type NotebookPage, type PageState, queryOf } from './shell/state';
import { drawSidebar } from './sidebar/sidebar';

const TOAST_MS = 2200;
const SEARCH_PAUSE_MS = 500;

export function createNotebookPage(): NotebookPage {
  const saveState = createSaveState();
  const notebook = saveState.watch(openNotebook(follow));
  const state: PageState = {
    view: resolveView(storedView(), notebook.load()),
    search: '',
    selectMode: false,
    selectedIds: [],
    previewMode: false,
  };
  const rememberSoon = debounced(SEARCH_PAUSE_MS, remember);
  const page: NotebookPage = {
    notebook,
    state,
    saveState: saveState.element,
    isUnsaved: saveState.hasFailed,
    toast: (message) => showNotice(message, TOAST_MS),
    shownId: () => state.noteId,
    render,
    repaint,
    selectNote,
    setView,
    visibleNotes,
  };

  function visibleNotes() {
    return filterNotes(notebook.load(), { view: state.view, query: queryOf(state), sort: storedSort() });
  }

  function setView(view: string): void {
    state.view = view || ALL;
    storeView(state.view);
  }

  /** Shows a note in the editor. One that the view or the search hides is brought to light. */
  function selectNote(id: string): void {
    const note = notebook.find(id);
    if (!note) return;
    if (!isInView(note, state.view)) setView(isInView(note, ARCHIVED) ? ARCHIVED : ALL);
    if (!visibleNotes().includes(note)) state.search = '';
    state.noteId = id;
    render();
  }

  /** Sees to it that the view exists, and that the note in the editor is one of it. */
  function settle(): void {
    const db = notebook.load();
    if (resolveView(state.view, db) !== state.view) setView(resolveView(state.view, db));
    const ids = visibleNotes().map(({ id }) => id);
    state.noteId = [state.noteId, activeNote(db)?.id].find((id) => id && ids.includes(id)) ?? ids[0];
    if (state.taggingId !== state.noteId) state.taggingId = undefined;
  }

  function remember(): void {
    rememberSoon.cancel();
    if (state.noteId) notebook.select(state.noteId);
  }

  function render(): void {
    settle();
    // A search may bring another note at every key, and each would write the whole store.
    if (queryOf(state)) rememberSoon();
    else remember();
    state.viewed = undefined;
    saveState.clear();
    repaint();
  }

  /** Draws what came from elsewhere, and never answers it by a write: two pages would go on without end. */
  function follow(): void {
    const written = notebook.find(state.noteId) && isWriting() ? state.noteId : undefined;
    settle();
    // The editor keeps its note, which may have left the search by the very words that are being typed.
    state.noteId = written ?? state.noteId;
    if (!sameJson(state.viewed?.note, notebook.find(state.noteId))) state.viewed = undefined;
    repaint();
  }

  function repaint(): void {
    if (state.noteId && !notebook.find(state.noteId)) settle();
    const note = notebook.find(state.noteId);
    drawSidebar(page);
    drawEditor(page, note);
    drawDetailPanel(page, note);
    drawFocusMode(page);
  }

  return page;
}

function isWriting(): boolean {
  return document.querySelector('#nb-editor :is(input, textarea):focus') !== null;
}
