/*
 * Keeps one popover for the whole page and fills it anew for each resource. openMenu closes what
 * is open, filters the actions from the catalogue and renders a button for each that is left. A
 * click goes through run, which catches what the action throws. Closing empties the element, so
 * rows live only as long as the menu is open.
 */
import type { Resource } from '../../lib/links/resource';
import { addStyle, html, render } from '../../lib/page/page';
import { createMenu } from '../../lib/ui/overlays/menu';
import { toast } from '../../lib/ui/overlays/notice';
import type { Popover } from '../../lib/ui/overlays/popover';
import { actionsFor, type ResourceAction } from './catalogue';
import css from './menu.css';

export interface MenuOptions {
  /** Lists only these actions. */
  only?: string[];
  /** Leaves these out. */
  exclude?: string[];
}

/**
 * Made at the first opening that has something to list, then used again.
 */
let menu: Popover | undefined;

export function addMenuStyle(): void {
  addStyle('qva-style', css);
}

/** Opens the page's one action menu for a resource, at the element it belongs to. */
export function openMenu(
  anchor?: HTMLElement | null,
  resource?: Resource | null,
  options?: MenuOptions | null,
): void {
  const { only, exclude } = options ?? {};
  // This comes before rendering, as onClose empties the same element and could take new rows with
  // it. It also closes an earlier menu when nothing is listed for this resource.
  closeMenu();
  // An empty `only` counts as none, and `exclude` wins: with only ['a', 'b'] and exclude ['b'],
  // just 'a' stays.
  const entries = actionsFor(resource).filter(
    ({ id }) => (!only?.length || only.includes(id)) && !exclude?.includes(id),
  );
  if (entries.length === 0) {
    toast('No actions available');
    return;
  }

  menu ??= createActionMenu();
  const row = (entry: ResourceAction, index: number) =>
    menuItem(entry, index, () => run(entry, resource ?? {}, options ?? {}));
  render(entries.map(row), menu.element);
  menu.element.ariaHidden = 'false';
  menu.open(anchor ?? null);
}

/** Closes the menu and gives the focus back to where it was opened. */
export function closeMenu(): void {
  menu?.close();
}

function createActionMenu(): Popover {
  const created = createMenu({
    className: 'qva-pop',
    wraps: false,
    closesOnMove: true,
    onClose() {
      created.element.ariaHidden = 'true';
      render(null, created.element);
    },
  });
  addMenuStyle();
  return created;
}

function menuItem({ icon, label }: ResourceAction, index: number, choose: () => void) {
  const onClick = (event: Event) => {
    event.stopPropagation();
    choose();
  };
  // One handler serves both events: focus sets the class, and blur, like any other type, removes
  // it.
  const markSelected = ({ currentTarget, type }: Event) =>
    (currentTarget as Element).classList.toggle('sel', type === 'focus');
  return html`<button type="button" class="qva-item hub-menu-item" role="menuitem" tabindex="-1" data-i=${index}
    @click=${onClick} @focus=${markSelected} @blur=${markSelected}>
    <span class="qva-item-ic hub-menu-sign" aria-hidden="true">${icon}</span><span
      class="qva-item-lbl hub-menu-label">${label}</span>
  </button>`;
}

/**
 * Awaiting inside the try catches a rejected promise as well as a direct throw, so the click
 * handler can drop the result.
 */
async function run(entry: ResourceAction, resource: Resource, options: MenuOptions): Promise<void> {
  try {
    await entry.run(resource, options);
  } catch (error) {
    console.error(`The action ${entry.id} failed:`, error);
    toast('Action failed');
  }
}
