import { elementById } from '../../lib/page/page';
import { type DialogOptions, type OpenDialog, openDialog } from '../../lib/ui/overlays/dialog';
import type { BuilderUi } from '../page-names';

type Parts = Parameters<BuilderUi['openModal']>[0] & Pick<DialogOptions, 'isBeside'>;

let shown: OpenDialog | undefined;

/** The builder shows one dialog at a time; only a question may lie over it. */
export function showDialog(parts: Parts): OpenDialog {
  shown?.close();
  const dialog = openDialog({
    ...parts,
    parent: elementById('modalRoot'),
    onClose() {
      dialog.element.remove();
      parts.onClose?.();
    },
  });
  dialog.element.querySelector('[data-close]')?.setAttribute('id', 'bxModalX');
  shown = dialog;
  return dialog;
}

export const openModal = (parts: Parts) => showDialog(parts).close;
