import type { DialogButton, DialogOptions, DialogParts } from '../../lib/ui/overlays/dialog';

/** How the dialogs of studying together are named, for `openDialog`. */
export const FRAME = {
  className: 'qv-collab-modal-back',
  boxClass: 'qv-collab-modal narrow',
  partClass: 'qv-collab-modal',
} satisfies DialogOptions & Partial<DialogParts>;

export const frameButton = (button: DialogButton): DialogButton => ({
  ...button,
  className: `qv-collab-modal-btn ${button.primary ? 'primary' : ''}`,
});
