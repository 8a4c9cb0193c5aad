import { clamp } from '../../basics/values';
import { html, nothing, render } from '../../page/page';
import { phrase } from '../../page/translate';
import { createPopover, type Popover, type PopoverOptions } from './popover';

export interface MenuOptions extends Omit<PopoverOptions, 'role' | 'takesFocus'> {
  /** Whether the arrow keys go on from the last row to the first. */
  wraps?: boolean;
}

const ROWS = '[role^="menuitem"]:not(:disabled, [aria-disabled="true"])';

/**
 * A popover whose rows (`menuRows`, or the module's own with a `menuitem` role) are gone through by the arrow keys.
 * Choosing a row closes it first, so that what the row opens gives the focus back to the menu's button.
 */
export function createMenu({ wraps = true, ...options }: MenuOptions = {}, element?: HTMLElement): Popover {
  const popover = createPopover({ ...options, role: 'menu' }, element);
  const menu = popover.element;
  const rows = () => [...menu.querySelectorAll<HTMLElement>(ROWS)].filter((row) => row.checkVisibility());
  const rowOf = ({ target }: Event) => (target as Element).closest<HTMLElement>(ROWS);
  menu.classList.add('hub-menu');
  menu.addEventListener('click', (event) => rowOf(event) && popover.close(), { capture: true });
  menu.addEventListener('keydown', (event) => {
    if (event.key === 'Escape' || event.ctrlKey || event.metaKey) return;
    event.stopPropagation();
    const all = rows();
    const next = rowAfter(event, all.indexOf(document.activeElement as HTMLElement), all.length, wraps);
    if (next !== undefined) all[next]?.focus();
    // Links don't answer to the space bar by themselves.
    else if (event.key === ' ' && rowOf(event)) rowOf(event)?.click();
    else return;
    event.preventDefault();
  });

  const open: Popover['open'] = (anchor) => {
    if (popover.isOpen()) return;
    popover.open(anchor);
    rows()[0]?.focus({ preventScroll: true });
  };
  return { ...popover, open, toggle: (anchor) => (popover.isOpen() ? popover.close() : open(anchor)) };
}

function rowAfter({ key, shiftKey }: KeyboardEvent, index: number, count: number, wraps: boolean) {
  const round = (step: number) => (index < 0 && step < 0 ? count - 1 : (index + step + count) % count);
  const step = (by: number) => (wraps ? round(by) : clamp(index + by, 0, count - 1));
  if (key === 'ArrowDown') return step(1);
  if (key === 'ArrowUp') return step(-1);
  if (key === 'Tab') return round(shiftKey ? -1 : 1);
  if (key === 'Home') return 0;
  return key === 'End' ? count - 1 : undefined;
}

export interface MenuItem {
  label: string;
  /** A sign or an icon before the label. */
  sign?: unknown;
  /** Quiet words after it: a shortcut, a count. */
  hint?: string;
  id?: string;
  className?: string;
  danger?: boolean;
  disabled?: boolean;
  /** Makes it one of a choice. */
  checked?: boolean;
  run(): unknown;
}

export type MenuRow = MenuItem | { heading: string } | 'separator';

export function menuRows(rows: MenuRow[]) {
  return rows.map((row) => {
    if (row === 'separator') return html`<hr>`;
    return 'heading' in row
      ? html`<div class="hub-menu-heading">${phrase(row.heading)}</div>`
      : menuItem(row);
  });
}

function menuItem({ label, sign, hint, id, className = '', danger, disabled, checked, run }: MenuItem) {
  return html`<button type="button" id=${id ?? nothing} class="hub-menu-item ${danger ? 'danger' : ''} ${className}"
    role=${checked === undefined ? 'menuitem' : 'menuitemradio'} aria-checked=${checked ?? nothing} tabindex="-1"
    ?disabled=${disabled} @click=${() => run()}>
    ${sign ? html`<span class="hub-menu-sign" aria-hidden="true">${sign}</span>` : nothing}
    <span class="hub-menu-label">${phrase(label)}</span>
    ${hint ? html`<span class="hub-menu-hint">${phrase(hint)}</span>` : nothing}
    ${checked ? html`<span class="hub-menu-sign" aria-hidden="true">✓</span>` : nothing}
  </button>`;
}

/** For a button's click: opens a menu for one use at the button, or closes the one that is open there. */
export function toggleMenu(anchor: Element, rows: MenuRow[], options: MenuOptions = {}): void {
  const open = window.qvLayers?.layers.find(({ kind, opener }) => kind === 'fleeting' && opener === anchor);
  if (open) {
    open.close();
    return;
  }
  const menu = createMenu({
    ...options,
    onClose() {
      menu.element.remove();
      options.onClose?.();
    },
  });
  render(menuRows(rows), menu.element);
  menu.open(anchor);
}
