import { addStyle } from '../../page/page';
import { createDialog, type Dialog, type DialogOptions } from './dialog';
import css from './drawer.css';
import { createOverlay, focusInside, named, type Overlay, type OverlayOptions } from './layers';

export interface DrawerOptions extends OverlayOptions {
  side?: 'left' | 'right' | 'bottom';
  /** Dims the page and keeps the focus, as a dialog does. Without it, the page beside the drawer stays usable. */
  scrim?: true | Pick<DialogOptions, 'id' | 'className' | 'backdrop' | 'holdsText'>;
}

/** A panel that slides in from an edge. Its module may give it a width (`--drawer`), and draws into `element`. */
export function createDrawer(options: DrawerOptions & { scrim: object }): Dialog<HTMLElement>;
export function createDrawer(options?: DrawerOptions, element?: HTMLElement): Overlay;
export function createDrawer(
  options: DrawerOptions = {},
  element = document.createElement('div') as HTMLElement,
): Overlay {
  addStyle('hub-drawer-style', css);
  named(element, 'hub-drawer', { ...options, label: options.scrim ? undefined : options.label });
  element.dataset.side = options.side ?? 'right';
  return options.scrim ? overThePage(element, options) : besideThePage(element, options);
}

function besideThePage(element: HTMLElement, options: DrawerOptions): Overlay {
  element.role = 'dialog';
  return createOverlay(element, options, {
    kind: 'beside',
    show() {
      // Of two open drawers the later lies on top.
      document.body.append(element);
      element.classList.add('open');
      focusInside(element);
    },
    hide() {},
  });
}

function overThePage(
  element: HTMLElement,
  { scrim, label, escape: onEscape, onClose }: DrawerOptions,
): Dialog<HTMLElement> {
  const dialog = createDialog({
    ...(scrim === true ? {} : scrim),
    label,
    escape: onEscape,
    onOpen: () => element.classList.add('open'),
    onClose() {
      element.classList.remove('open');
      onClose?.();
    },
  });
  dialog.element.append(element);
  return { ...dialog, element };
}
