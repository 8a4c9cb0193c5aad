import { addStyle, html, render } from '../lib/page/page';
import { createDialog, dialogBox } from '../lib/ui/overlays/dialog';
import type { Overlay } from '../lib/ui/overlays/layers';
import css from './shortcuts/shortcuts.css';

/** The keys that open the panels all tools share, and the sheet that lists them. */
export interface ZanShortcuts {
  open(): void;
  close(): void;
}

declare global {
  interface Window {
    ZanShortcuts?: ZanShortcuts;
  }
}

/** Shift and a letter. A page without the panel still takes the key, so that it never means two things. */
const panels: Record<string, () => void> = {
  L: () => (window.ZanLibrary?.toggle ?? window.ZanLibrary?.open)?.(),
  P: () => window.ZanPlans?.openPicker(),
  T: () => window.ZanTopicExplorer?.open(),
  D: () => window.ZanTheme?.cycle(),
  N: () => window.BibleNotebook?.toggle?.(),
};

const isMac = /Mac|iPhone|iPad|iPod/.test(navigator.platform);
const COMMAND = isMac ? '⌘' : 'Ctrl';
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

function open(): void {
  sheet ??= buildSheet();
  sheet.open();
}

function close(): void {
  sheet?.close();
}

function buildSheet(): Overlay {
  addStyle('zan-sk-css', css);
  const dialog = createDialog({ className: 'zan-sk-overlay', label: 'Keyboard Shortcuts' });
  const rows = ROWS.map(
    ([name, keys]) => html`<div class="hub-row">
      <dt class="hub-row-main">${name}</dt>
      <dd>${keys.map((key) => html`<kbd>${key}</kbd>`)}</dd>
    </div>`,
  );
  const body = html`<dl class="hub-list">${rows}</dl>`;
  const title = '⌨\ufe0e Keyboard Shortcuts';
  render(dialogBox({ title, body, boxClass: 'zan-sk-card narrow' }, close), dialog.element);
  return dialog;
}

function handleKey(event: KeyboardEvent): void {
  const { target, key, metaKey, ctrlKey, altKey, shiftKey } = event;
  if (target instanceof HTMLElement && (target.matches('input, textarea') || target.isContentEditable))
    return;

  if ((metaKey || ctrlKey) && key === '/') {
    event.preventDefault();
    if (sheet?.isOpen()) close();
    else open();
  } else if (key === 'Escape') {
    // Heard here only when no layer of lib/ui has taken it: these panels may be shown in other ways.
    window.ZanLibrary?.close?.();
    window.ZanTopicExplorer?.close();
    window.ZanPlans?.closePicker();
  } else if (shiftKey && !metaKey && !ctrlKey && !altKey) {
    const letter = key.toUpperCase();
    if (!Object.hasOwn(panels, letter)) return;
    event.preventDefault();
    panels[letter]?.();
  }
}

if (!window.ZanShortcuts) {
  window.ZanShortcuts = { open, close };
  document.addEventListener('keydown', handleKey);
}
