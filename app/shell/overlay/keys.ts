import { keyName } from '../../site/lib/ui/command-key';
import { isForField } from '../../site/lib/ui/field-keys';

/** What is pressed, the way shortcuts are written: 'Ctrl+Shift+U'. */
export function chord(event: KeyboardEvent): string {
  const modifiers = [
    event.ctrlKey && 'Ctrl',
    event.metaKey && 'Cmd',
    event.altKey && 'Alt',
    event.shiftKey && 'Shift',
  ];
  return [...modifiers, keyName(event)].filter(Boolean).join('+');
}

/** The browser's shortcuts that lead out of the application: other windows, its own pages, its file dialogs. */
const LEADING_OUT = new Set([
  'Ctrl+N',
  'Ctrl+T',
  'Ctrl+H',
  'Ctrl+J',
  'Ctrl+S',
  'Ctrl+U',
  'Ctrl+Shift+N',
  'Ctrl+Shift+T',
  'Ctrl+Shift+O',
  'Ctrl+Shift+Delete',
  'Alt+Shift+P',
  'Alt+Shift+R',
  'Shift+Escape',
  'F1',
]);

/** Keeps the browser from acting on a shortcut that leads out of the application. The page still gets the key. */
export function keepInside(event: KeyboardEvent): void {
  const pressed = chord(event).replace('Cmd', 'Ctrl');
  // Rich text underlines with it, so there it never comes to the browser.
  const underlines = pressed === 'Ctrl+U' && target(event).isContentEditable;
  if (LEADING_OUT.has(pressed) && !underlines) event.preventDefault();
}

export function isTyping(event: KeyboardEvent): boolean {
  const isShortcut = event.ctrlKey || event.metaKey || event.altKey;
  return !isShortcut && isForField(event);
}

/** Where the key really went, also within a component of the page. */
function target(event: KeyboardEvent): HTMLElement {
  return event.composedPath()[0] as HTMLElement;
}
