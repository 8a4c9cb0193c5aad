/*
 * Draws the button for a note's actions and builds its menu anew at each opening. The button holds
 * just the note's id; each action looks the note up when chosen and passes it on to the dialogs,
 * exports and note actions. Changes are saved and reported there, except for pinning, which is
 * done here.
 */
import { html } from '../../lib/page/page';
import { type MenuItem, toggleMenu } from '../../lib/ui/overlays/menu';
import { shareNote } from '../core/account/publish';
import { exportNoteDOCX, exportNoteMarkdown } from '../core/exports/files';
import { exportNotePDF } from '../core/exports/pdf';
import { report } from '../core/front-end';
import type { NotebookNote } from '../core/types';
import { openMovePicker } from './folder-actions';
import { openFriendShareModal } from './friend-dialog';
import { openHistory } from './history-dialog';
import { askDeleteNote, duplicateNote } from './note-actions';
import type { Drawer } from './state';

export function noteMenuButton(drawer: Drawer, id: string) {
  return html`<button type="button" class="bn-note-menu hub-icon-btn" title="Note actions" aria-label="Note actions"
    aria-haspopup="menu" @click=${(event: Event) => toggleNoteMenu(drawer, event.currentTarget as Element, id)}>⋯</button>`;
}

function toggleNoteMenu(drawer: Drawer, button: Element, id: string): void {
  const { notebook } = drawer;
  // Read once for both the label and the action, so "Pin note" pins and "Unpin note" unpins, even
  // if the note changed elsewhere while the menu was open.
  const isPinned = notebook.find(id)?.pinned === true;
  /** An entry of the menu. Its action gets the note as it is when the entry is chosen. */
  const entry = (label: string, action: (note: NotebookNote) => unknown): MenuItem => ({
    label,
    run() {
      const note = notebook.find(id);
      // If the note was deleted while the menu was open, choosing an entry does nothing.
      if (note) action(note);
    },
  });
  // Offered only to a signed-in user. The check is made as the menu opens, so signing in or out
  // shows at the next opening; where CloudAccount isn't there at all, the entries are left out
  // too.
  const sharing = [
    entry('Share link', () => shareNote(drawer, id)),
    entry('Share with Friend', () => openFriendShareModal(drawer, id)),
  ];
  toggleMenu(
    button,
    [
      entry(isPinned ? 'Unpin note' : 'Pin note', () =>
        report(drawer, notebook.touch(id, { pinned: !isPinned })),
      ),
      entry('Duplicate', (note) => duplicateNote(drawer, note)),
      entry('Move to folder…', () => openMovePicker(drawer, id)),
      'separator',
      entry('Export PDF', (note) => exportNotePDF(drawer, note)),
      entry('Export Markdown', (note) => exportNoteMarkdown(drawer, note)),
      entry('Export Word', (note) => exportNoteDOCX(drawer, note)),
      'separator',
      entry('Version history', () => openHistory(drawer, id)),
      ...(window.CloudAccount?.isSignedIn() ? sharing : []),
      'separator',
      { ...entry('Delete note', (note) => askDeleteNote(drawer, note)), danger: true },
    ],
    { label: 'Note actions' },
  );
}
