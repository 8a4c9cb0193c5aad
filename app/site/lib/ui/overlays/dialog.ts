import type { TemplateResult } from 'lit-html';
import { addStyle, html, nothing, render, whenParsed } from '../../page/page';
import { type Label, phrase, t } from '../../page/translate';
import css from './dialog.css';
import { createOverlay, focusInside, named, type Overlay, type OverlayOptions } from './layers';
import { tellOfDiscarded } from './notice';

export interface DialogOptions extends OverlayOptions {
  /** What a click beside the box does in place of closing it; false for nothing. */
  backdrop?: false | (() => void);
  role?: 'dialog' | 'alertdialog';
  /**
   * People write in it, and what isn't saved goes with it. So Escape and ✕ ask first, and so does the page when it is
   * left; a stray click beside it does nothing, and "Cancel" is an answer already, but can be undone. A function tells
   * whether anything would be lost: without one, what has been typed since it opened. Nobody is asked about a line or a
   * code alone, but for a 'name', which people think about.
   */
  holdsText?: true | 'name' | (() => boolean);
  /** Whether what is typed outlasts the page, which then is left without a question. */
  isKept?: () => boolean;
  /** Leaves the page below it in use, as beside a search. */
  isBeside?: true;
  /** Where it stands in the document, if not at the end of the body. */
  parent?: Element;
}

export interface Dialog<Shown extends HTMLElement = HTMLDialogElement> extends Overlay<Shown> {
  /** Closes it for a user who may have written something, and is then asked first. */
  leave(): void;
  /** Closes it as "Cancel" does: "Undo" opens it again with what had been written. */
  cancel(): void;
}

/**
 * A modal dialog that lasts as long as the page. Its element fills the window as the scrim and bears the id and the
 * class; into it goes one box, `dialogBox` or one of the module's own. A `<dialog>` of the page's markup may serve.
 */
export function createDialog(
  options: DialogOptions = {},
  element = document.createElement('dialog'),
): Dialog {
  const { backdrop, role, parent, isBeside, holdsText, isKept, escape: onEscape = leave } = options;
  const typed = () => textIn(element, holdsText === 'name');
  let asOpened = '';
  addStyle('hub-dialog-style', css);
  named(element, 'hub-modal-backdrop', options);
  if (role) element.role = role;
  // Escape is the layers' business: the browser would close the dialog under a menu, too.
  element.setAttribute('closedby', 'none');
  element.addEventListener('cancel', (event) => event.target === element && event.preventDefault());
  element.addEventListener('close', () => element.open || dialog.close());
  whenParsed(() => element.isConnected || (parent ?? document.body).append(element));

  function isWritten(): boolean {
    return typeof holdsText === 'function' ? holdsText() : !!holdsText && typed() !== asOpened;
  }

  function leave(): void {
    if (isWritten()) askToDiscard(dialog.close);
    else dialog.close();
  }

  function cancel(): void {
    const [isLost, before] = [isWritten(), asOpened];
    dialog.close();
    if (!isLost) return;
    tellOfDiscarded(() => {
      dialog.open();
      asOpened = before;
      // Whoever keeps what is typed has let go of it.
      element.querySelector('textarea, input')?.dispatchEvent(new Event('input', { bubbles: true }));
    });
  }

  const dialog: Overlay<HTMLDialogElement> = createOverlay(
    element,
    { ...options, escape: onEscape },
    {
      kind: isBeside ? 'beside' : 'modal',
      isWritten: () => isWritten() && !isKept?.(),
      onScrim: backdrop === false ? undefined : (backdrop ?? (() => isWritten() || dialog.close())),
      show() {
        asOpened = typed();
        if (!element.isConnected) (parent ?? document.body).append(element);
        if (isBeside) element.show();
        else element.showModal();
        focusInside(element.firstElementChild instanceof HTMLElement ? element.firstElementChild : element);
      },
      hide: () => element.close(),
    },
  );
  return { ...dialog, leave, cancel };
}

/** What stands in a dialog in which people write: one with a text area, or with a name that counts. */
function textIn(element: HTMLElement, hasName: boolean): string {
  if (!hasName && !element.querySelector('textarea')) return '';
  const fields = element.querySelectorAll<HTMLInputElement>(
    'textarea, input:not([type=checkbox], [type=radio], [type=hidden])',
  );
  return [...fields]
    .map(({ value }) => value.trim())
    .filter(Boolean)
    .join('\n');
}

function askToDiscard(discard: () => void): void {
  const act = (close: () => void) => {
    close();
    discard();
  };
  openDialog({
    role: 'alertdialog',
    title: t('common.discardText', 'Discard what you have written?'),
    boxClass: 'narrow',
    closeButton: false,
    foot: [
      { label: t('common.keepWriting', 'Keep writing'), autofocus: true },
      { label: t('common.discard', 'Discard'), danger: true, action: act },
    ],
  });
}

export interface DialogButton {
  label: string;
  primary?: boolean;
  danger?: boolean;
  id?: string;
  className?: string;
  disabled?: boolean;
  autofocus?: boolean;
  /** Closes the dialog itself when it is done, and isn't run again until then. Without one the button cancels. */
  action?: (close: () => void) => unknown;
}

export interface DialogParts {
  title: Label;
  titleId?: string;
  /** A line under the title. */
  subtitle?: Label | TemplateResult;
  /** Anything that `render` draws; a text stays a text. */
  body?: unknown;
  foot?: DialogButton[];
  /** Further classes of the box: "narrow", "wide", or the module's own. */
  boxClass?: string;
  /** Begins the module's own classes of the box's parts: "-head", "-title", "-sub", "-body" and "-foot" follow. */
  partClass?: string;
  closeButton?: false;
}

/** The usual box: a head with the title, a body that scrolls, and buttons at its foot. Its ✕ leaves the dialog. */
export function dialogBox(
  { title, titleId, subtitle, body, foot = [], boxClass = '', partClass, closeButton }: DialogParts,
  close: () => void,
  leave = close,
  cancel = close,
) {
  const own = (part: string) => (partClass ? `${partClass}-${part}` : '');
  const heading = html`<h2 id=${titleId ?? nothing} class=${own('title') || nothing}>${phrase(title)}</h2>`;
  return html`<div class="hub-modal ${boxClass}">
    <div class="hub-modal-head ${own('head')}">
      ${subtitle ? html`<hgroup>${heading}<p class="hub-hint ${own('sub')}">${phrase(subtitle)}</p></hgroup>` : heading}
      ${closeButton === false ? nothing : closeButtonView(leave)}
    </div>
    <div class="hub-modal-body ${own('body')}">${body}</div>
    ${
      foot.length > 0
        ? html`<div class="hub-modal-foot ${own('foot')}">${foot.map((button) => footButton(button, close, cancel))}</div>`
        : nothing
    }
  </div>`;
}

/** The "✕" of every dialog, drawer and popover. */
export function closeButtonView(
  close: () => void,
  {
    id,
    className = '',
    label = t('common.close', 'Close'),
  }: Pick<OverlayOptions, 'id' | 'className' | 'label'> = {},
) {
  return html`<button type="button" id=${id ?? nothing} class="hub-icon-btn ${className}" data-close
    aria-label=${phrase(label)} @click=${() => close()}>✕</button>`;
}

function footButton(button: DialogButton, close: () => void, cancel: () => void) {
  const { label, primary, danger, id, className = '', disabled, autofocus, action = cancel } = button;
  const look = primary ? 'primary' : danger ? 'danger' : 'secondary';
  async function run({ currentTarget, detail }: MouseEvent): Promise<void> {
    const element = currentTarget as HTMLElement;
    if (detail > 1 || element.ariaBusy) return;
    element.ariaBusy = 'true';
    try {
      await action(close);
    } finally {
      element.ariaBusy = null;
    }
  }
  return html`<button type="button" id=${id ?? nothing} class="hub-btn-${look} ${className}" ?disabled=${disabled}
    ?autofocus=${autofocus} @click=${run}>${phrase(label)}</button>`;
}

export interface OpenDialog {
  element: HTMLDialogElement;
  close(): void;
  /** As `Dialog` has it. */
  leave(): void;
  /** Draws it again with these parts changed. */
  update(parts: Partial<DialogParts>): void;
}

/** How long a closed dialog takes to fade. */
const LEAVES_MS = 220;

/** Opens a dialog in the usual box, for one use: closed, it leaves the page, and asks about a text that goes with it. */
export function openDialog(options: DialogOptions & DialogParts): OpenDialog {
  let parts: DialogParts = options;
  let ids: [Element, id: string][] = [];
  let leaving = 0;
  const { element, open, close, leave, cancel } = createDialog({
    label: options.title,
    holdsText: true,
    ...options,
    onOpen() {
      clearTimeout(leaving);
      element.inert = false;
      for (const [part, id] of ids) part.id = id;
    },
    onClose() {
      // The next dialog may open at once, with the same ids.
      ids = [element, ...element.querySelectorAll('[id]')].flatMap((part) =>
        part.id ? [[part, part.id]] : [],
      );
      for (const [part] of ids) part.removeAttribute('id');
      element.inert = true;
      leaving = window.setTimeout(() => element.remove(), LEAVES_MS);
      options.onClose?.();
    },
  });
  function update(changes: Partial<DialogParts>): void {
    parts = { ...parts, ...changes };
    render(dialogBox(parts, close, leave, cancel), element);
  }
  update({});
  open();
  return { element, close, leave, update };
}
