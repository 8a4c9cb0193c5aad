/*
 * Keeps one table of what can be done with a note, and makes menu rows from it. A menu names the
 * commands it wants; those not on offer at that moment are dropped, and the rest become buttons. A
 * click selects the note, looks it up again and runs the command with the page, the note and, if
 * there is one, its unlocked body.
 */
import { html } from '../../lib/page/page';
import { forFriends } from '../../my-library/core/for-friends';
import { copyNoteToClipboard } from '../builder/copy';
import { sendNoteToBuilder } from '../builder/send';
import { LOCKED_STAYS, shareNote } from '../core/account/publish';
import { exportNoteDOCX, exportNoteMarkdown } from '../core/exports/files';
import { choosePdfToImport, exportNotePDF } from '../core/exports/pdf';
import type { NotebookNote } from '../core/types';
import { unlockedCopy } from '../locking/unlocked-copy';
import type { NotebookPage } from '../shell/state';
import { openMoveDialog } from './folder-dialogs';
import { deleteNote, duplicateNote, togglePin } from './note-actions';

interface Command {
  label: string;
  danger?: boolean;
  /**
   * Left out where a command is always on offer. It is a function so that it is asked whenever
   * rows are made, since sign-in and tools on the page can change.
   */
  isOffered?(): boolean;
  /**
   * The unlocked body is undefined for a note without an unlocked copy. Commands that don't need
   * it leave the parameter out.
   */
  run(page: NotebookPage, note: NotebookNote, unlockedBody?: string): unknown;
}

/** What the two menus of a note can do with it, by the names of their actions. */
const COMMANDS = {
  duplicate: { label: 'Duplicate', run: duplicateNote },
  move: { label: 'Move to Folder…', run: (page, { id }) => openMoveDialog(page, [id]) },
  pin: { label: 'Pin to top', run: (page, { id }) => togglePin(page, id) },
  unpin: { label: 'Unpin', run: (page, { id }) => togglePin(page, id) },
  pdf: { label: 'Export PDF', run: exportNotePDF },
  md: { label: 'Export Markdown', run: exportNoteMarkdown },
  docx: { label: 'Export Word', run: exportNoteDOCX },
  import: { label: 'Import from PDF', run: choosePdfToImport },
  share: {
    label: 'Share note link…',
    // Without the account tool on the page this compares undefined with true, and the row is left
    // out.
    isOffered: () => window.CloudAccount?.isSignedIn() === true,
    run: (page, { id }) => shareNote(page, id),
  },
  'share-friend': {
    label: 'Share with friend…',
    isOffered: () => window.QvShareWithFriend !== undefined,
    run: shareNoteWithFriend,
  },
  builder: { label: 'Send to Builder', run: sendNoteToBuilder },
  copy: { label: 'Copy note', run: copyNoteToClipboard },
  delete: { label: 'Delete note', danger: true, run: deleteNote },
} satisfies Record<string, Command>;

/**
 * Taken from the table's keys, so a menu that names an unknown command doesn't compile.
 */
export type CommandName = keyof typeof COMMANDS;

function shareNoteWithFriend({ toast }: NotebookPage, note: NotebookNote): void {
  const [picker, payload] = [window.QvShareWithFriend, forFriends('note', note)];
  // The payload is checked first: a note that gives none gets this message whether or not the
  // picker is there.
  if (!payload) toast(LOCKED_STAYS);
  else if (picker) picker.open({ title: 'Share note', ...payload });
  else toast('Friends feature not available.');
}

/** A menu's rows. A choice shows the note in the editor, and acts on it as it is by then. */
export function commandRows(page: NotebookPage, noteId: string, names: (CommandName | 'separator')[]) {
  return names.flatMap((name) => {
    if (name === 'separator') return html`<hr>`;
    // The annotation is needed: the table's entries keep their exact types, and not each of them
    // has danger or isOffered.
    const { label, danger, isOffered, run }: Command = COMMANDS[name];
    function choose(): void {
      page.selectNote(noteId);
      // Looked up at the click, not when the menu was drawn, so edits made since then count. If
      // the note is gone by then, nothing runs.
      const note = page.notebook.find(noteId);
      if (note) run(page, note, unlockedCopy(page.state, note)?.body);
    }
    // An empty array vanishes in flatMap, so the command leaves no gap in the menu.
    if (isOffered?.() === false) return [];
    return html`<button type="button" class="hub-menu-item ${danger ? 'danger' : ''}" role="menuitem" tabindex="-1"
      data-nb=${name} @click=${choose}>${label}</button>`;
  });
}
