import { addStyle, html, isSplitPane, render, whenParsed } from '../../lib/page/page';
import { keyName } from '../../lib/ui/command-key';
import { isForField } from '../../lib/ui/field-keys';
import { growingList } from '../../lib/ui/growing-list';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { redraw } from '../../lib/ui/overlays/layers';
import { showNotice } from '../../lib/ui/overlays/notice';
import { createReadPlaces } from '../../lib/ui/read-places';
import { loadingState } from '../../lib/ui/states';
import { comeBackToText } from '../../lib/ui/stay-in-text';
import { createMeaning } from '../../topics/core/own-work';
import { resolveView } from '../core/folders';
import { historiesOf } from '../core/front-end';
import { storedSort, storedView, storeSort, storeView } from '../core/listing';
import { activeNote, receivingNote } from '../core/notes';
import { chosenNote, createShowing, noteBeside, openedHere, rememberChosen } from '../core/on-show';
import { openNotebook } from '../core/store';
import type { NotebookDb } from '../core/types';
import { goOnBeside } from '../core/views/beside-locked';
import { createLinkSuggestions } from '../core/views/note-links';
import { createShownFolder } from '../core/views/shown-folder';
import { addNotebookStyles } from '../core/views/styles';
import { createTemplateChooser } from '../core/views/template-chooser';
import { createButton } from './button';
import css from './drawer.css';
import { editorView } from './editor-view';
import { listView } from './list-view';
import { startFromTemplate } from './note-actions';
import type { Drawer, DrawerState } from './state';

export interface NotebookDrawer extends Drawer {
  open(): void;
  /** Opens the drawer with the editor of the note that takes what is sent; with the list where that will be a new one. */
  openEditor(): void;
  close(): void;
  toggle(): void;
}

const TOAST_MS = 2200;
/** What is in sight. Each letter of a search draws them anew, and the rest follows in the next frames. */
const CARDS_AT_ONCE = 12;

export function createNotebookDrawer(): NotebookDrawer {
  const notebook = openNotebook(follow);
  const state: DrawerState = {
    view: storedView(),
    sortMode: storedSort(),
    searchQuery: '',
    viewMode: 'list',
    noteId: undefined,
    xrefOpen: false,
    previewMode: false,
  };
  const body = Object.assign(document.createElement('div'), { className: 'bn-body hub-drawer-body' });
  const button = createButton(toggle);
  const panel = createDrawer({
    className: 'bn-panel',
    label: 'Bible Study Notebook',
    scrim: { className: 'bn-root' },
    onClose() {
      markOpen(false);
      tellShown(undefined);
    },
  });
  const tellShown = createShowing();
  const growing = growingList(CARDS_AT_ONCE, body, draw);
  const suggestions = createLinkSuggestions('bn-link-box', () => notebook.load().notes);
  let templates: { open(): void } | undefined;
  /** What was drawn last: the list, or a note's editor. */
  let drawn: string | undefined;
  const drawInPlace = createReadPlaces('.bn-body, .bn-note-body');
  const showFolder = createShownFolder('.bn-folders ul');
  let opened: Promise<void> = Promise.resolve();
  /** The note that was open last is an older one and still on its way, and no other takes its place. */
  let isOpening = false;

  const drawer: NotebookDrawer = {
    notebook,
    state,
    body,
    toast: (message) => showNotice(message, TOAST_MS),
    render: draw,
    update,
    shownId: () => (panel.isOpen() && state.viewMode === 'editor' ? state.noteId : undefined),
    opened: () => opened,
    histories: historiesOf(notebook),
    selectNote(id, { isSent = false } = {}) {
      if (!notebook.find(id)) return;
      notebook.select(id);
      if (!isSent) rememberChosen(id);
      update({ noteId: id, viewMode: 'editor' });
    },
    openTemplates() {
      templates ??= createTemplateChooser({
        sorted: true,
        choose: (chosen) => startFromTemplate(drawer, chosen),
      });
      templates.open();
    },
    meaningOf: createMeaning('.bn-search input', draw),
    open,
    openEditor() {
      const shownId = drawer.shownId();
      const receiving = (db: NotebookDb) =>
        receivingNote(db, {
          shownId: shownId ?? noteBeside(db),
          atHand: openedHere(db),
          chosenId: chosenNote(),
        });
      if (!panel.isOpen()) open({ viewMode: 'editor' }, receiving);
      else if (!isOpening) update({ viewMode: 'editor', noteId: receiving(notebook.load())?.id });
      // Who sends something to a note wants to write about it.
      comeBackToText(body.querySelector('textarea'), { preventScroll: true });
    },
    close: panel.close,
    toggle,
  };

  function update(changes: Partial<DrawerState>): void {
    if (changes.view) storeView(changes.view);
    if (changes.sortMode) storeSort(changes.sortMode);
    Object.assign(state, changes);
    growing.rewind();
    draw();
  }

  /** Draws what came from elsewhere. A note that was locked there may have been open here, with its text. */
  function follow(): void {
    const note = notebook.find(drawer.shownId());
    if (note?.encrypted && body.querySelector('.bn-note-body'))
      goOnBeside(drawer, note, ['.bn-title', '.bn-note-body'], ({ id }) => update({ noteId: id }));
    draw();
  }

  function draw(): void {
    const db = notebook.load();
    button.showCount(db.notes.length);
    if (!panel.isOpen()) return;
    state.view = resolveView(state.view, db);
    const note = state.viewMode === 'editor' ? notebook.find(state.noteId) : undefined;
    if (!note && !isOpening) {
      // When the shown note was deleted elsewhere, the list comes, and no other note under the user's fingers.
      state.viewMode = 'list';
      state.noteId = notebook.find(state.noteId)?.id ?? activeNote(db)?.id;
    }
    const list = () =>
      state.viewMode === 'list' ? listView(drawer, db, growing.begin) : loadingState('Opening your note…');
    drawInPlace(note?.id, () => redraw(note ? editorView(drawer, note, suggestions) : list(), body));
    showFolder(state.view);
    window.BuilderTray?.attachPanel(body);
    growing.followEnd(body.querySelector('.bn-notes'));
    drawn = note?.id;
    tellShown(drawn);
  }

  /** `lastOf` gives the note to show, also when it had to be waited for: another window may have made one meanwhile. */
  function open(changes: Partial<DrawerState> = {}, lastOf = activeNote): void {
    addNotebookStyles();
    render(frameView(body, panel.close), panel.element);
    panel.open();
    markOpen(true);
    const { activeNoteId } = notebook.load();
    isOpening = activeNoteId !== null && !notebook.find(activeNoteId);
    if (isOpening) opened = notebook.whole().then(() => showLast(lastOf));
    update({ ...changes, noteId: isOpening ? undefined : lastOf(notebook.load())?.id });
  }

  /** Shows the note that was open last, unless the user has chosen another by now. */
  function showLast(lastOf: typeof activeNote): void {
    isOpening = false;
    update({ noteId: state.noteId ?? lastOf(notebook.load())?.id });
  }

  function toggle(): void {
    if (panel.isOpen()) panel.close();
    else open({ viewMode: 'list' });
  }

  function markOpen(isOpen: boolean): void {
    panel.element.parentElement?.classList.toggle('bn-open', isOpen);
    button.element.ariaExpanded = String(isOpen);
  }

  // The key that opened the drawer closes it too. The page's own listener doesn't hear it from inside.
  panel.element.addEventListener('keydown', (event) => {
    if (!isShortcut(event)) return;
    event.stopPropagation();
    panel.close();
  });
  addStyle('bn-drawer-style', css);
  if (!isSplitPane()) whenParsed(button.place);
  window.CloudAccount?.onAuthChange(draw);
  void window.CloudAccount?.ready.then(draw);
  draw();
  return drawer;
}

function isShortcut(event: KeyboardEvent): boolean {
  const { shiftKey, ctrlKey, metaKey, altKey } = event;
  const isPressed = shiftKey && !(ctrlKey || metaKey || altKey) && keyName(event) === 'N';
  return isPressed && !isForField(event) && 'ZanShortcuts' in window;
}

function frameView(body: HTMLElement, close: () => void) {
  return html`<header class="bn-head hub-drawer-head">
      <h2>${icon(icons.notebook)} Study Notebook</h2>
      <a class="hub-icon-btn" href="/notebook/" target="_blank" title="Open full notebook"
        aria-label="Open full notebook">${icon(icons.externalLink)}</a>
      ${closeButtonView(close, { label: 'Close' })}
    </header>
    ${body}`;
}
