import { escapeHtml } from '../lib/markup';
import { html, nothing, railsAreDrawers, render, whenParsed } from '../lib/page';
import { keepTabInside } from '../lib/ui/keep-tab-inside';
import { showNotice } from '../lib/ui/notice';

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
  foot?: ModalButton[];
}

export interface ModalButton {
  label: string;
  primary?: boolean;
  danger?: boolean;
  /** Closes the dialog itself when it is done; without an action the button only closes. */
  action?: (close: () => void) => void;
}

type Side = 'left' | 'right';

declare global {
  interface Window {
    Hub?: Hub;
  }
}

const TOAST_MS = 2400;
/** A rail or dialog has left the view by then. */
const MODAL_LEAVES_MS = 220;
const RAIL_MOVES_MS = 260;

const toast = (message: string) => showNotice(message, TOAST_MS);

function modal({ title = '', body = '', foot = [] }: ModalOptions): () => void {
  const focused = document.activeElement;
  const backdrop = document.createElement('div');
  backdrop.className = 'hub-modal-backdrop';
  const setOpen = (open: boolean) => {
    for (const element of [backdrop, backdrop.firstElementChild]) element?.classList.toggle('open', open);
  };

  let isClosed = false;
  const close = () => {
    if (isClosed) return;
    isClosed = true;
    setOpen(false);
    document.removeEventListener('keydown', closeOnEscape);
    setTimeout(() => backdrop.remove(), MODAL_LEAVES_MS);
    if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
  };
  const closeOnEscape = ({ key }: KeyboardEvent) => {
    if (key === 'Escape') close();
  };

  render(modalView({ title, foot }, close), backdrop);
  const bodyElement = backdrop.querySelector('.hub-modal-body');
  if (typeof body === 'string') bodyElement?.insertAdjacentHTML('beforeend', body);
  else bodyElement?.append(body);
  closeBeside(backdrop, close);
  backdrop.addEventListener('keydown', keepTabInside);
  document.addEventListener('keydown', closeOnEscape);
  document.body.append(backdrop);
  backdrop.querySelector<HTMLElement>('.hub-modal')?.focus();
  requestAnimationFrame(() => setOpen(!isClosed));
  return close;
}

function modalView({ title, foot = [] }: ModalOptions, close: () => void) {
  const look = ({ primary, danger }: ModalButton) => (primary ? 'primary' : danger ? 'danger' : 'secondary');
  const button = (entry: ModalButton) =>
    html`<button type="button" class="hub-btn-${look(entry)}" @click=${() => (entry.action ?? close)(close)}>
      ${entry.label}
    </button>`;
  return html`<div class="hub-modal" role="dialog" aria-modal="true" aria-label=${title ?? ''} tabindex="-1">
    <div class="hub-modal-head">
      <h2>${title}</h2>
      <button type="button" class="hub-icon-btn" data-close aria-label="Close" @click=${close}>✕</button>
    </div>
    <div class="hub-modal-body"></div>
    ${foot.length > 0 ? html`<div class="hub-modal-foot">${foot.map(button)}</div>` : nothing}
  </div>`;
}

/** Whoever marks a text in the dialog and lets go beside it doesn't want it closed, though that is a click, too. */
function closeBeside(backdrop: HTMLElement, close: () => void): void {
  let beganInside = false;
  backdrop.addEventListener('mousedown', ({ target }) => {
    beganInside = target !== backdrop;
  });
  backdrop.addEventListener('click', ({ target }) => {
    if (target === backdrop && !beganInside) close();
  });
}

/** The side rails: in the page's grid on a wide window, drawers over the page on a narrow one. */
function wireRails(): void {
  const rails = {
    left: document.querySelector('.hub-rail.left'),
    right: document.querySelector('.hub-rail.right'),
  };
  const backdrop = document.querySelector('.hub-rail-backdrop') ?? document.createElement('div');
  if (!backdrop.isConnected) {
    backdrop.className = 'hub-rail-backdrop';
    document.body.append(backdrop);
  }

  const closeAll = () => {
    rails.left?.classList.remove('open');
    rails.right?.classList.remove('open');
    backdrop.classList.remove('show');
  };
  const toggle = (side: Side) => {
    const open = rails[side]?.classList.toggle('open') ?? false;
    rails[side === 'left' ? 'right' : 'left']?.classList.remove('open');
    backdrop.classList.toggle('show', open);
    document.dispatchEvent(new CustomEvent('rail:toggled', { detail: { side, open } }));
  };

  backdrop.addEventListener('click', closeAll);
  for (const side of ['left', 'right'] as const) {
    if (rails[side]) onClick(`button[data-rail-toggle="${side}"]`, () => toggle(side));
  }
  window.addEventListener('resize', () => {
    if (!railsAreDrawers()) closeAll();
  });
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
    if (overlay?.open) {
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
