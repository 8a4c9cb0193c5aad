import { asText, asTime } from '../lib/basics/values';
import { nameWithin } from '../lib/basics/wording';
import { loadScript } from '../lib/page/load-script';
import { isSplitPane } from '../lib/page/page';
import { hasPaneOf, hearPanes } from '../lib/page/relay';
import { phrase } from '../lib/page/translate';
import { sameJson } from '../lib/store/json';
import { isRecord } from '../lib/store/storage';
import { tellNothingAdded } from '../lib/ui/confirm-on-button';
import { isStillWanted, watchUser } from '../lib/ui/late';
import { toastAction, toastFailure } from '../lib/ui/overlays/notice';
import { enterText } from '../lib/ui/stay-in-text';
import { type FrontEnd, report } from '../notebook/core/front-end';
import { freshNote, noteFrom, UNNAMED } from '../notebook/core/notes';
import { noteBeside } from '../notebook/core/on-show';
import { addRefObj, pushRef, pushThing } from '../notebook/core/references/attach';
import { wordCard } from '../notebook/core/references/cards';
import { type RelayedActions, runRelayed } from '../notebook/core/relayed';
import type { NotebookNote, NoteRef } from '../notebook/core/types';
import { openIfAsked } from '../notebook/drawer/auto-open';
import { createNotebookDrawer } from '../notebook/drawer/drawer';
import { inPane } from '../notebook/drawer/in-pane';
import { createTray } from '../tray/tray';

/** The notebook beside any tool. In a pane of the split view, what would open it is handed to that view. */
export interface BibleNotebook extends RelayedActions {
  /** Attaches what is typed in the editor's row for references. */
  addScriptureByRef(): void;
  /** Adds a note. Neither this nor `importNote` opens the drawer. */
  newNote(options?: Partial<NotebookNote>): NotebookNote;
  /** Adds a note from outside; null for what is no record. An id that is taken gives way to a new one. */
  importNote(entry: NoteEntry): NotebookNote | null;
  /** A copy of all notes. */
  list(): NotebookNote[];
  /** False where there is no such note yet. An older one opens a moment later. */
  openNoteById(id: string): boolean;
}

export interface NoteEntry {
  id?: string;
  title?: string;
  body?: string;
  refs?: Partial<NoteRef>[];
  createdAt?: number;
}

declare global {
  interface Window {
    BibleNotebook?: BibleNotebook;
  }
}

function createBibleNotebook(): BibleNotebook {
  const drawer = createNotebookDrawer();
  const { notebook } = drawer;

  /**
   * Where what is sent arrives: in the drawer, which opens, or else in the pane that has the note on show already, or will show
   * the notebook's first.
   */
  function placeForSent(): FrontEnd {
    const db = notebook.load();
    const isUnseen = !drawer.shownId();
    const beside = isUnseen ? noteBeside(db) : undefined;
    const isFirst = isUnseen && db.notes.length === 0 && hasPaneOf('/notebook/');
    if (beside || isFirst) return { ...drawer, shownId: () => beside, selectNote: notebook.select };
    drawer.openEditor();
    return { ...drawer, isUnseen, showSent };
  }

  function showSent(): void {
    if (!drawer.shownId()) return;
    drawer.body.querySelector('.nb-ref:last-child')?.scrollIntoView({ block: 'nearest' });
    // Who sends something wants to write about it, also in a note that was only made for it.
    if (!drawer.body.contains(document.activeElement))
      enterText(drawer.body.querySelector('textarea'), { preventScroll: true });
  }

  const here: RelayedActions = {
    toggle: drawer.toggle,
    open: () => drawer.open(),
    close: drawer.close,
    pushRef(ref, source) {
      void pushRef(placeForSent(), asText(ref), asText(source));
    },
    pushWord(word) {
      void addRefObj(placeForSent(), wordCard(word));
    },
    pushThing(thing) {
      void pushThing(placeForSent(), thing);
    },
  };
  const actions = isSplitPane() ? inPane : here;

  hearPanes('zanNotebook', (message) => runRelayed(message, here));
  openIfAsked(actions.open);
  if (!window.JourneyGoals) void loadScript('/shared/journey-goals.js').then(drawer.render);

  return {
    ...actions,
    addScriptureByRef: () => drawer.body.querySelector<HTMLFormElement>('.nb-add-scripture')?.requestSubmit(),
    newNote(options) {
      const { note, saved } = notebook.add(freshNote(options ?? {}), { isSent: true });
      report(drawer, saved);
      return structuredClone(note);
    },
    importNote(entry) {
      if (!isRecord(entry)) return null;
      const note = noteFrom(entry, { title: UNNAMED, sourceTool: 'Gatherwell' });
      // What is sent twice is there once.
      const known = notebook
        .load()
        .notes.find(
          ({ title, body, status }) =>
            title === note.title && body !== '' && body === note.body && status !== 'archived',
        );
      if (known) {
        toastFailure('Already in the notebook');
        tellNothingAdded();
        return structuredClone(known);
      }
      const { note: added, saved } = notebook.add(
        {
          ...note,
          id: asText(entry.id) || note.id,
          createdAt: asTime(entry.createdAt) || note.createdAt,
        },
        { isSent: true },
      );
      const sent = structuredClone(added);
      function takeBack(): void {
        if (sameJson(notebook.find(sent.id), sent)) report(drawer, notebook.remove(sent.id));
        else toastFailure('The note has been changed since, and stays.');
      }
      report(drawer, saved, () =>
        toastAction(phrase`Added ${nameWithin(sent.title)} to ${phrase('a new note')}`, 'Undo', takeBack),
      );
      return structuredClone(sent);
    },
    list: () => structuredClone(notebook.load().notes),
    openNoteById(id) {
      function show(): void {
        drawer.selectNote(id);
        actions.open();
      }
      async function showLater(): Promise<void> {
        const hasGoneOn = watchUser();
        if ((await notebook.seek(id)) && (!hasGoneOn() || (await isStillWanted()))) show();
      }
      const isThere = notebook.find(id) !== undefined;
      if (isThere) show();
      else if (id) void showLater();
      return isThere;
    },
  };
}

window.BibleNotebook ??= createBibleNotebook();
window.BuilderTray ??= createTray();
