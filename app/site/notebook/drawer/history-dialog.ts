/*
 * Shows a note's saved versions in a dialog, with the differences between the chosen version and
 * the note, and can restore one. Choosing a version draws the same dialog anew around it.
 */
import { html } from '../../lib/page/page';
import { type DialogParts, openDialog } from '../../lib/ui/overlays/dialog';
import { versionsOf } from '../core/history';
import type { NoteSnapshot } from '../core/types';
import { diffView, restoreVersion, versionsView } from '../core/views/history';
import type { Drawer } from './state';

/** Shows the versions of a note as they are now, whatever is written to it meanwhile. */
export function openHistory(drawer: Drawer, id: string): void {
  const note = drawer.notebook.find(id);
  // Stays undefined both for a missing note and for one without versions; the message below tells
  // the two apart.
  const [newest] = note ? versionsOf(note) : [];
  // The note is opened even if it has no history, so the advice to start writing applies to the
  // note in the editor.
  if (note) {
    drawer.notebook.select(id);
    drawer.update({ noteId: id });
  }
  if (!note || !newest) {
    drawer.toast(note ? 'No version history yet — start writing to create snapshots' : 'No active note');
    return;
  }

  // Builds body and foot together, because the restore button must act on the version being shown.
  // Each choice calls this again through dialog.update, so `chosen` in the button's action changes
  // with the view.
  const showing = (chosen: NoteSnapshot): Partial<DialogParts> => ({
    body: html`${versionsView(note, chosen, (version) => dialog.update(showing(version)))}${diffView(chosen, note)}`,
    foot: [
      { label: 'Close' },
      {
        label: '↩ Restore this version',
        primary: true,
        action(close) {
          close();
          restoreVersion(drawer, id, chosen);
        },
      },
    ],
  });
  const dialog = openDialog({
    title: '🕐 Version History',
    boxClass: 'bn-history wide',
    closeButton: false,
    ...showing(newest),
  });
}
