import { addStyle, html, render } from '../lib/page';
import { keepTabInside } from '../lib/ui/keep-tab-inside';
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
  P: () => window.ZanPlans?.openPicker?.(),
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

let overlay: HTMLElement | undefined;
/** Where the focus was when the sheet opened. */
let focused: Element | null = null;

const isOpen = () => overlay?.classList.contains('open') ?? false;

function open(): void {
  if (isOpen()) return;
  focused = document.activeElement;
  overlay ??= buildSheet();
  overlay.classList.add('open');
  overlay.querySelector('button')?.focus();
}

function close(): void {
  if (!isOpen()) return;
  overlay?.classList.remove('open');
  if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
}

function buildSheet(): HTMLElement {
  addStyle('zan-sk-css', css);
  const element = document.createElement('div');
  element.className = 'zan-sk-overlay';
  element.addEventListener('click', (event) => {
    if (event.target === element) close();
  });
  element.addEventListener('keydown', keepTabInside);
  render(
    html`<div class="zan-sk-card" role="dialog" aria-label="Keyboard Shortcuts">
      <div class="zan-sk-head">
        <h2>⌨&#xfe0e; Keyboard Shortcuts</h2>
        <button type="button" aria-label="Close" @click=${close}>✕</button>
      </div>
      <dl>
        ${ROWS.map(
          ([name, keys]) => html`<div>
            <dt>${name}</dt>
            <dd>${keys.map((key) => html`<kbd>${key}</kbd>`)}</dd>
          </div>`,
        )}
      </dl>
    </div>`,
    element,
  );
  document.body.append(element);
  return element;
}

function handleKey(event: KeyboardEvent): void {
  const { target, key, metaKey, ctrlKey, altKey, shiftKey } = event;
  if (target instanceof HTMLElement && (target.matches('input, textarea') || target.isContentEditable))
    return;

  if ((metaKey || ctrlKey) && key === '/') {
    event.preventDefault();
    if (isOpen()) close();
    else open();
  } else if (key === 'Escape') {
    close();
    window.ZanLibrary?.close?.();
    window.ZanTopicExplorer?.close();
    window.ZanPlans?.closePicker?.();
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
