import { escapeHtml } from '../lib/basics/markup';
import { whenParsed } from '../lib/page/page';
import { tellOfFullDisk } from '../lib/ui/overlays/disk-full';
import { ACTION_MS, type NoticeAction, showNotice } from '../lib/ui/overlays/notice';
import { tellOfFullStorage, warnBeforeFull } from '../lib/ui/overlays/storage-full';
import { watchEveryField } from '../lib/writing/every-field';
import { pathTo, wireRails } from './hub-chrome/chrome-buttons';
import { type ModalOptions, modal } from './hub-chrome/modal';
import { preparePaper } from './hub-chrome/paper';

/** What every tool page can do: short notices, dialogs, side rails. */
export interface Hub {
  /** Shows a short notice, always as plain text. */
  toast(message: string): void;
  /** The same with a button that calls back, such as "Undo" or "Follow", and others behind it. */
  toastAction(message: string, label: string, run: () => void, ...others: NoticeAction[]): void;
  /** Opens a dialog and returns the function that closes it. */
  modal(options: ModalOptions): () => void;
  /** Wires the page's rails and chrome buttons; done once by itself when the page has been parsed. */
  wireRails(): void;
  pathTo(path: string): string;
  /** Text made safe for markup; nothing for a missing or empty value. */
  esc(value: unknown): string;
}

declare global {
  interface Window {
    Hub?: Hub;
  }
}

window.Hub = Object.assign(window.Hub ?? {}, {
  toast: (message: string) => showNotice(message),
  toastAction: (message: string, label: string, run: () => void, ...others: NoticeAction[]) =>
    showNotice(message, ACTION_MS, { label, run }, ...others),
  modal,
  wireRails,
  pathTo,
  esc: (value: unknown) => escapeHtml(String(value || '')),
});
tellOfFullStorage();
// The window looks after its disk itself.
if (!window.qvDesktop) tellOfFullDisk();
// Long after the page has opened, for it reads all that is there.
setTimeout(() => requestIdleCallback(warnBeforeFull), 10_000);
whenParsed(wireRails);
watchEveryField();
preparePaper();
