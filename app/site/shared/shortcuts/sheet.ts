/*
 * Builds the dialog that lists the shortcuts, and lets others open it, close it and ask whether it
 * shows. The dialog is made at the first opening and then kept in one module variable, so later
 * openings show the same element again.
 */
import { addStyle, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { commandKey } from '../../lib/ui/command-key';
import { createDialog, dialogBox } from '../../lib/ui/overlays/dialog';
import type { Overlay } from '../../lib/ui/overlays/layers';
import css from './shortcuts.css';

const COMMAND = commandKey();
/**
 * These rows are only shown, not bound. The Shift letters and the slash act through keys.ts, so a
 * change there needs one here too.
 */
const ROWS: [name: string, keys: string[]][] = [
  ['Quick Jump palette', [COMMAND, 'K']],
  ['Show this cheatsheet', [COMMAND, '/']],
  ['Toggle Library drawer', ['⇧', 'L']],
  ['Reading Plans', ['⇧', 'P']],
  ['Explorer', ['⇧', 'T']],
  ['Toggle dark / light theme', ['⇧', 'D']],
  ['Toggle Notebook', ['⇧', 'N']],
  ['Close any open panel', ['Esc']],
];

let sheet: Overlay | undefined;

/**
 * Before the first opening there is no sheet, and that counts as closed.
 */
export const isOpen = () => sheet?.isOpen() ?? false;

export function open(): void {
  sheet ??= buildSheet();
  sheet.open();
}

export function close(): void {
  sheet?.close();
}

function buildSheet(): Overlay {
  addStyle('zan-sk-css', css);
  const dialog = createDialog({ className: 'zan-sk-overlay', label: 'Keyboard Shortcuts' });
  const rows = ROWS.map(
    ([name, keys]) => html`<div class="hub-row">
      <dt class="hub-row-main">${phrase(name)}</dt>
      <dd>${keys.map((key) => html`<kbd>${key}</kbd>`)}</dd>
    </div>`,
  );
  const body = html`<dl class="hub-list">${rows}</dl>`;
  const title = '⌨\ufe0e Keyboard Shortcuts';
  render(dialogBox({ title, body, boxClass: 'zan-sk-card narrow' }, close), dialog.element);
  return dialog;
}
