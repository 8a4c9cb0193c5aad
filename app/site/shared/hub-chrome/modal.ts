import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { type DialogButton, type OpenDialog, openDialog } from '../../lib/ui/overlays/dialog';

export interface ModalOptions {
  title?: string;
  /** An element, or markup for which the caller answers. */
  body?: Element | string;
  foot?: DialogButton[];
}

/** The dialogs that are open. One press of Escape closes them all. */
const modals = new Set<OpenDialog>();

export function modal({ title = '', body = '', foot }: ModalOptions): () => void {
  const dialog = openDialog({
    title,
    body: typeof body === 'string' ? unsafeHTML(body) : body,
    foot,
    escape() {
      for (const { leave } of [...modals].reverse()) leave();
    },
    onClose: () => modals.delete(dialog),
  });
  modals.add(dialog);
  return dialog.close;
}
