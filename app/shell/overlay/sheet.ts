import { render, type TemplateResult } from 'lit-html';
import css from './overlay.css';

/**
 * What the menu bar and message boxes are drawn on. A modal dialog, so nothing of the page can be reached
 * while it shows; in a closed shadow root, so the page can't reach into it.
 */
const host = document.createElement('div');
const root = host.attachShadow({ mode: 'closed' });
const dialog = document.createElement('dialog');
dialog.setAttribute('aria-describedby', 'text');
const styles = new CSSStyleSheet();
styles.replaceSync(css);
root.adoptedStyleSheets = [styles];
root.append(dialog);

// A page that closes something on a click elsewhere doesn't mean these.
for (const type of ['pointerdown', 'mousedown', 'click']) {
  root.addEventListener(type, (event) => event.stopPropagation());
}

/** Where the focus was in the page. */
let before: HTMLElement | undefined;
let movingFocus = false;

/**
 * Shows the sheet under a name for screen readers. The element marked `data-here` gets the focus; one with the
 * id `text` is read out with the name.
 */
export function showSheet(name: string, content: TemplateResult): void {
  dialog.ariaLabel = name;
  render(content, dialog);
  if (dialog.open) {
    quietly(focusHere);
  } else {
    before = focusedElement(document);
    raise();
  }
}

export function hideSheet(): void {
  placeKeeper.disconnect();
  quietly(() => {
    dialog.close();
    host.remove();
    before?.focus({ preventScroll: true });
  });
  before = undefined;
}

/** The page may have only begun, or may throw out what it doesn't know. */
const placeKeeper = new MutationObserver(() => host.isConnected || raise());

function raise(): void {
  const page = document.documentElement;
  placeKeeper.observe(document, { childList: true });
  if (!page) return;
  placeKeeper.observe(page, { childList: true });
  quietly(() => {
    page.append(host);
    dialog.close();
    dialog.showModal();
    focusHere();
  });
}

function focusHere(): void {
  root.querySelector<HTMLElement>('[data-here]')?.focus();
}

/**
 * Lets the page know nothing of the focus moving to the sheet and back. As under a native menu, a field that
 * closes itself when it loses the focus is still there to paste into.
 */
function quietly(moveFocus: () => void): void {
  movingFocus = true;
  moveFocus();
  movingFocus = false;
}

/** The sheet's part in a frame of the page, the top one included. */
export function watchFocus(frame: Window): void {
  for (const type of ['focus', 'focusin', 'blur', 'focusout']) {
    frame.addEventListener(type, (event) => movingFocus && event.stopImmediatePropagation(), true);
  }
  // A dialog that the page opens later would lie on top and lock the sheet.
  frame.addEventListener('toggle', () => dialog.open && raise(), true);
}

/** Looks into components and frames. Nothing when only the page as a whole has the focus. */
function focusedElement(page: Document | ShadowRoot): HTMLElement | undefined {
  const focused = page.activeElement as HTMLIFrameElement | null;
  if (!focused || focused === focused.ownerDocument.body) return;
  const inner = focused.shadowRoot ?? focused.contentDocument;
  return (inner && focusedElement(inner)) ?? focused;
}
