import { createDialog, type DialogOptions } from '../../lib/ui/overlays/dialog';
import type { Overlay } from '../../lib/ui/overlays/layers';
import { closeDrawers } from '../panes/drawers';

/** A dialog of the shell. The Escape that closes it clears the desk: the panes' drawers close too. */
export function createShellDialog(options: DialogOptions): Overlay<HTMLDialogElement> {
  const dialog = createDialog({
    ...options,
    escape() {
      dialog.close();
      closeDrawers();
    },
  });
  return dialog;
}
