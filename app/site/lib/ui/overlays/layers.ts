import { askBeforeLeaving } from '../../page/leaving';
import { render } from '../../page/page';
import { type Label, phrase } from '../../page/translate';
import { isForWriting, takesLetters } from '../field-keys';
import { keepTabInside } from './keep-tab-inside';
import { showOnTop, topModal } from './on-top';

/**
 * What lies over the page, in the order in which it was opened. The rules that dialogs, drawers, popovers and menus
 * share stand here and nowhere else: Escape goes to the topmost alone, a press outside closes what is fleeting, and the
 * focus returns to where it came from.
 */
export interface Layer {
  element: HTMLElement;
  /**
   * A modal layer makes the page below it inert, and its element is the scrim. A fleeting one (a menu, a popover) ends
   * with a press outside. One that stands beside the page leaves it usable.
   */
  kind: 'modal' | 'fleeting' | 'beside';
  /** Takes the focus back. A press on a layer's own button is no press outside, or the click would open it again. */
  opener: Element | null;
  close(): void;
  onEscape(): void;
  onScrim?(): void;
  /** Whether it holds text that would go with the page. */
  isWritten?(): boolean;
}

/** A dialog, drawer or popover as its module holds it. What it shows is drawn into `element`. */
export interface Overlay<Shown extends HTMLElement = HTMLElement> {
  element: Shown;
  isOpen(): boolean;
  /** Does nothing when it is open. The focus goes to what has `autofocus`, so draw first. */
  open(opener?: Element | null): void;
  close(): void;
  toggle(opener?: Element | null): void;
}

export interface OverlayOptions {
  id?: string;
  className?: string;
  /** Its name for those who can't see it. */
  label?: Label;
  /** What Escape does in place of closing it; false for nothing. */
  escape?: false | (() => void);
  /** Called before it opens, by whatever means. */
  onOpen?(): void;
  /** Called once it has closed, by whatever means. */
  onClose?(): void;
}

interface Stack {
  layers: Layer[];
  /** The last press, until a key is pressed: where it fell, what lay on top then, and what had the focus. */
  press?: { target: EventTarget | null; top: Layer | undefined; focused: Element | null };
  /** A layer has come or gone since the first click of the present series. */
  hasChanged: boolean;
}

declare global {
  interface Window {
    /** Every script carries its own copy of this file, so the one stack lives on the page. */
    qvLayers?: Stack;
  }
}

/** Its kind may change while it is open: a tutorial's card leaves the page free when the user shall try something. */
interface Behaviour extends Pick<Layer, 'kind' | 'onScrim' | 'isWritten'> {
  show(opener: Element | null): void;
  hide(): void;
}

/** Makes an overlay of an element, which `show` and `hide` bring onto the screen and take from it. */
export function createOverlay<Shown extends HTMLElement>(
  element: Shown,
  { escape: onEscape, onOpen, onClose }: OverlayOptions,
  behaviour: Behaviour,
): Overlay<Shown> {
  const { onScrim, isWritten, show, hide } = behaviour;
  // From now on, presses are known: the one that opens it, too.
  pageStack();
  let layer: Layer | undefined;
  /** Takes the focus back where the opener can't, as a narrow window hides many a button, and where somebody was writing. */
  let focusedBefore: Element | null = null;

  function open(opener = document.activeElement): void {
    if (layer) return;
    const stack = pageStack();
    closeFleeting((other) => behaviour.kind !== 'modal' && other.element.contains(opener));
    focusedBefore = textLeftByPress(stack) ?? document.activeElement;
    layer = {
      element,
      get kind() {
        return behaviour.kind;
      },
      opener,
      close,
      onScrim,
      isWritten,
      onEscape: onEscape === false ? () => {} : (onEscape ?? close),
    };
    onOpen?.();
    show(opener);
    stack.layers.push(layer);
    stack.hasChanged = true;
    element.classList.add('open');
    raiseNotice();
  }

  function close(): void {
    if (!layer) return;
    const { opener } = layer;
    const stack = pageStack();
    stack.layers = stack.layers.filter((other) => other !== layer);
    stack.hasChanged = true;
    layer = undefined;
    closeFleeting((other) => !element.contains(other.element) && !element.contains(other.opener));
    const hadFocus = element.contains(document.activeElement) || document.activeElement === document.body;
    element.classList.remove('open');
    hide();
    raiseNotice();
    const heirs = [opener, focusedBefore].filter(
      (one) => one instanceof HTMLElement && one.checkVisibility(),
    ) as HTMLElement[];
    const text = heirs.find(takesLetters);
    // After a click, a closing dialog leaves the field the focus without its caret, and no key would get into it.
    if (hadFocus) text?.blur();
    if (hadFocus) (text ?? heirs[0])?.focus({ preventScroll: true });
    onClose?.();
  }

  return {
    element,
    open,
    close,
    isOpen: () => !!layer,
    toggle: (opener) => (layer ? close() : open(opener)),
  };
}

/** Gives an overlay's element the names that its module asks for. */
export function named<Named extends HTMLElement>(
  element: Named,
  blockClass: string,
  { id, className = '', label }: Pick<OverlayOptions, 'id' | 'className' | 'label'>,
): Named {
  element.classList.add(blockClass, ...className.split(' ').filter(Boolean));
  if (id) element.id = id;
  if (label) element.ariaLabel = String(phrase(label));
  return element;
}

/** Puts the focus on what asks for it with `autofocus`, else on the element as a whole. In a text, one goes on at its end. */
export function focusInside(element: HTMLElement): void {
  const wanted = [...element.querySelectorAll<HTMLElement>('[autofocus]')].find((one) =>
    one.checkVisibility(),
  );
  if (!wanted && !element.hasAttribute('tabindex')) element.tabIndex = -1;
  (wanted ?? element).focus({ preventScroll: true });
  // The browser would begin before the first letter. Some inputs hold no text.
  if (wanted instanceof HTMLInputElement && wanted.selectionEnd === 0)
    wanted.setSelectionRange(wanted.value.length, wanted.value.length);
}

/** Draws into an overlay. Where the focused row is gone afterwards, the focus stays in the overlay. */
export function redraw(view: unknown, element: HTMLElement): void {
  const hadFocus = element.contains(document.activeElement);
  render(view, element);
  if (hadFocus && !element.contains(document.activeElement)) focusInside(element);
}

/** For a layer that stays while others open: the keys are its own again, as if it had opened last. */
export function takeKeysBack(element: Element): void {
  const stack = pageStack();
  stack.layers = stack.layers.toSorted(
    (one, other) => Number(one.element === element) - Number(other.element === element),
  );
}

/** For page-wide keys: a dialog lies over the page. */
export function isPageCovered(): boolean {
  return topModal() !== undefined;
}

/** For page-wide keys: the event belongs to something that lies over the page. */
export function isInLayer(event: Event): boolean {
  const path = event.composedPath();
  return layerElements().some((element) => path.includes(element));
}

/** Whether an element lies over the page, as what is open there does with all that it holds. */
export function isOverPage(element: Element): boolean {
  return layerElements().some((layer) => layer.contains(element));
}

function layerElements(): Element[] {
  const layers = (window.qvLayers?.layers ?? []).map(({ element }) => element);
  return [...layers, ...document.querySelectorAll('.hub-dock-panel')];
}

/**
 * Escape where nothing else had a use for it. On the window, the key is heard last: a layer has taken it by then, and
 * a page keeps it for something of its own by `preventDefault`.
 */
export function onSpareEscape(listener: (event: KeyboardEvent) => void): void {
  window.addEventListener('keydown', (event) => {
    if (event.key === 'Escape' && !event.defaultPrevented && !event.isComposing) listener(event);
  });
}

/** A notice is never dimmed under a dialog, and doesn't leave with one. */
function raiseNotice(): void {
  const notice = document.querySelector<HTMLElement>('.hub-toast');
  if (notice) showOnTop(notice);
}

/** For what needs the user's whole attention: closes the menus and suggestions that are still open. */
export function closeAllFleeting(): void {
  closeFleeting(() => false);
}

/** Closes the fleeting layers from the top down, as far as the first that shall stay. */
function closeFleeting(shallStay: (layer: Layer) => boolean): void {
  for (const layer of pageStack().layers.toReversed()) {
    if (layer.kind !== 'fleeting') continue;
    if (shallStay(layer)) return;
    layer.close();
  }
}

/** Where somebody was writing before the last press, unless that has led them into another text. */
function textLeftByPress({ press }: Stack): Element | undefined {
  const [text, focused] = [press?.focused, document.activeElement];
  const isElsewhere = focused instanceof HTMLElement && takesLetters(focused);
  return !isElsewhere && text instanceof HTMLElement && isForWriting(text) ? text : undefined;
}

function pageStack(): Stack {
  if (window.qvLayers) return window.qvLayers;
  const stack: Stack = { layers: [], hasChanged: false };
  window.qvLayers = stack;
  watchKeys(stack);
  watchPointer(stack);
  askBeforeLeaving(() => stack.layers.some(({ isWritten }) => isWritten?.()));
  return stack;
}

/**
 * On the root element, keys are heard after the field in which they were typed, which keeps one for itself by
 * `preventDefault`, and before the page-wide listeners on the document, which don't get what a layer has taken.
 */
function watchKeys(stack: Stack): void {
  document.documentElement.addEventListener('keydown', (event) => {
    const top = stack.layers.at(-1);
    if (!top || event.isComposing) return;
    const modal = topModal();
    if (event.key === 'Escape') {
      event.stopPropagation();
      if (event.defaultPrevented) return;
      event.preventDefault();
      if (!event.repeat) top.onEscape();
      return;
    }
    const hasFocus = top.kind === 'fleeting' && top.element.contains(document.activeElement);
    const trap = hasFocus ? top : modal;
    if (trap && !event.defaultPrevented) keepTabInside(event, trap.element);
    if (modal && !event.ctrlKey && !event.metaKey) event.stopPropagation();
  });
}

function watchPointer(stack: Stack): void {
  const listen = (type: 'pointerdown' | 'mousedown' | 'click', listener: (event: MouseEvent) => void) =>
    window.addEventListener(type, listener, { capture: true });

  listen('pointerdown', (event) => {
    const path = event.composedPath();
    stack.press = { target: event.target, top: stack.layers.at(-1), focused: document.activeElement };
    closeFleeting(
      ({ element, opener }) => path.includes(element) || (isToggle(opener) && path.includes(opener)),
    );
  });
  listen('mousedown', (event) => {
    // A dialog with a text stays open when somebody clicks beside it, and then so does the caret.
    if (event.target === topModal()?.element) event.preventDefault();
    if (event.detail === 1) stack.hasChanged = false;
    else if (stack.hasChanged && event.detail === 2) event.preventDefault();
  });
  listen('click', (event) => {
    const { press, layers, hasChanged } = stack;
    const top = layers.at(-1);
    const isOnScrim =
      top && top === press?.top && event.target === top.element && press.target === top.element;
    if (event.detail === 2 && (hasChanged || isOnScrim)) {
      // The second half of a double click was not aimed at what has come to lie under the pointer, or at the scrim from
      // above which a button has moved away.
      event.preventDefault();
      event.stopImmediatePropagation();
    } else if (isOnScrim) {
      // Whoever marks a text in a dialog and lets go beside it doesn't want it closed, though that is a click, too.
      top.onScrim?.();
    }
  });
  window.addEventListener('keydown', () => (stack.press = undefined), { capture: true });
  // A press inside a frame is heard only as the focus going there.
  window.addEventListener('blur', () => {
    if (document.activeElement instanceof HTMLIFrameElement) closeAllFleeting();
  });
}

/** The button that shows and hides the layer, rather than whatever had the focus when it opened. */
function isToggle(opener: Element | null): opener is Element {
  return opener?.hasAttribute('aria-expanded') ?? false;
}
