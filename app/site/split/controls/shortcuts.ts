import { html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { keyName } from '../../lib/ui/command-key';
import { isForField } from '../../lib/ui/field-keys';
import { dialogBox } from '../../lib/ui/overlays/dialog';
import { onSpareEscape } from '../../lib/ui/overlays/layers';
import { onPrintKey } from '../../lib/ui/print-key';
import { closeDrawers } from '../panes/drawers';
import { frameOf } from '../panes/frames';
import { getActiveSide } from '../panes/panes';
import { openWorkspaces } from '../workspaces/workspaces';
import { cycleOrientation, swapPanes } from './arrange';
import { createShellDialog } from './dialogs';
import { resetRatio } from './divider';
import { openPicker } from './picker';

const KEYS = new Map([
  ['L', () => openPicker('L')],
  ['R', () => openPicker('R')],
  ['S', swapPanes],
  ['O', cycleOrientation],
  ['W', openWorkspaces],
  ['0', resetRatio],
]);

const ROWS = [
  ['Open left panel picker', 'L'],
  ['Open right panel picker', 'R'],
  ['Swap panels', 'S'],
  ['Toggle layout orientation', 'O'],
  ['Saved workspaces', 'W'],
  ['Reset split to 50 / 50', '0'],
  ['Move divider left / up', '← ↑'],
  ['Move divider right / down', '→ ↓'],
  ['Large divider step', 'Shift + arrow'],
  ['Show this panel', '?'],
] as const;

const overlay = createShellDialog({ id: 'shortcut-overlay', label: 'Keyboard Shortcuts' });

export const openShortcuts = () => overlay.open();

/** Keys that are pressed inside a pane belong to its page, and never come here. */
export function wireShortcuts(): void {
  render(
    dialogBox({ title: 'Keyboard Shortcuts', body: listView(), boxClass: 'narrow' }, overlay.close),
    overlay.element,
  );
  document.addEventListener('keydown', press);
  onPrintKey(() => frameOf(getActiveSide()).contentWindow?.print());
  onSpareEscape(closeDrawers);
  // No dialog lets keys through to the page, but the shortcuts that this one lists can be tried while it is open.
  overlay.element.addEventListener('keydown', (event) => event.ctrlKey || event.metaKey || press(event));
}

function press(event: KeyboardEvent): void {
  const { key, ctrlKey, metaKey, repeat, target } = event;
  const plain = ctrlKey || metaKey ? undefined : KEYS.get(keyName(event));
  const run = key === '?' ? () => overlay.toggle() : plain;
  if (!run || isForField(event) || isInDocuments(target)) return;
  event.preventDefault();
  event.stopPropagation();
  if (!repeat) run();
}

/** Whoever writes there may not have noticed that the focus is on a button, or that the field has gone. */
function isInDocuments(target: EventTarget | null): boolean {
  return target instanceof Element && target.closest('#cs-pane-docs') !== null;
}

function listView() {
  const keysView = (keys: string) =>
    keys.split(' ').map((key) => (key === '+' ? ' + ' : html` <kbd>${key}</kbd> `));
  return html`<dl class="split-keys hub-list">
    ${ROWS.map(([text, keys]) => html`<div class="hub-row"><dt class="hub-row-main">${phrase(text)}</dt><dd>${keysView(keys)}</dd></div>`)}
  </dl>`;
}
