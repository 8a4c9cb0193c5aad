import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { escapeHtml } from '../lib/basics/markup';
import { whenParsed } from '../lib/page/page';
import { type DialogButton, type OpenDialog, openDialog } from '../lib/ui/overlays/dialog';
import { showNotice } from '../lib/ui/overlays/notice';
import { railOf, toggleRail, watchRails } from '../lib/ui/rails';

/** What every tool page can do: short notices, dialogs, side rails. */
export interface Hub {
  /** Shows a short notice, always as plain text. */
  toast(message: string): void;
  /** Opens a dialog and returns the function that closes it. */
  modal(options: ModalOptions): () => void;
  /** Wires the page's rails and chrome buttons; done once by itself when the page has been parsed. */
  wireRails(): void;
  pathTo(path: string): string;
  /** Text made safe for markup; nothing for a missing or empty value. */
  esc(value: unknown): string;
}

export interface ModalOptions {
  title?: string;
  /** An element, or markup for which the caller answers. */
  body?: Element | string;
  foot?: DialogButton[];
}

declare global {
  interface Window {
    Hub?: Hub;
  }
}

/** A rail has left the view by then. */
const RAIL_MOVES_MS = 260;

const toast = (message: string) => showNotice(message);

/** One press of Escape closes all of these. */
const modals = new Set<OpenDialog>();

function modal({ title = '', body = '', foot }: ModalOptions): () => void {
  const dialog = openDialog({
    title,
    body: typeof body === 'string' ? unsafeHTML(body) : body,
    foot,
    escape() {
      for (const { close } of [...modals].reverse()) close();
    },
    onClose: () => modals.delete(dialog),
  });
  modals.add(dialog);
  return dialog.close;
}

function wireRails(): void {
  watchRails();
  for (const side of ['left', 'right'] as const) {
    if (!railOf(side)) continue;
    onClick(`button[data-rail-toggle="${side}"]`, () => {
      document.dispatchEvent(new CustomEvent('rail:toggled', { detail: { side, open: toggleRail(side) } }));
    });
  }
  // Maps and canvases measure themselves again when a rail has moved.
  document.addEventListener('rail:toggled', () => {
    setTimeout(() => window.dispatchEvent(new Event('resize')), RAIL_MOVES_MS);
  });
  wireChromeButtons();
}

function wireChromeButtons(): void {
  for (const link of document.querySelectorAll<HTMLAnchorElement>('a[data-home]:not([href])'))
    link.href = pathTo('/');
  onClick('button[data-home]', () => location.assign(pathTo('/')));
  onClick('[data-quickjump]', () => {
    if (window.QuickJump?.open) window.QuickJump.open();
    else toast('Quick Jump not available');
  });
  onClick('[data-explorer-open]', (event) => {
    const overlay = window.ZanExplorerOverlay;
    if (overlay) {
      event.preventDefault();
      overlay.open();
    } else if (event.currentTarget instanceof HTMLButtonElement) {
      location.assign(pathTo('/explorer/'));
    }
  });
}

function onClick(selector: string, listener: (event: Event) => void): void {
  for (const element of document.querySelectorAll(selector)) element.addEventListener('click', listener);
}

function pathTo(path: string): string {
  return path;
}

window.Hub = Object.assign(window.Hub ?? {}, {
  toast,
  modal,
  wireRails,
  pathTo,
  esc: (value: unknown) => escapeHtml(String(value || '')),
});
whenParsed(wireRails);
