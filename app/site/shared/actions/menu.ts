import { addStyle, html, render } from '../../lib/page';
import type { Resource } from '../../lib/resource';
import { drawnSign } from '../../lib/ui/drawn-sign';
import { placeBeside } from '../../lib/ui/place-beside';
import { actionsFor, type ResourceAction } from './catalogue';
import css from './menu.css';
import { toast } from './toast';

export interface MenuOptions {
  /** Lists only these actions. */
  only?: string[];
  /** Leaves these out. */
  exclude?: string[];
}

interface OpenMenu {
  anchor: HTMLElement | undefined;
  resource: Resource;
  options: MenuOptions;
  entries: ResourceAction[];
  /** Takes back the listeners that watch the page while the menu is open. */
  watch: AbortController;
}

let popover: HTMLElement | undefined;
let current: OpenMenu | undefined;

export function addMenuStyle(): void {
  addStyle('qva-style', css);
}

/** Opens the page's one action menu for a resource, at the element it belongs to. */
export function openMenu(
  anchor?: HTMLElement | null,
  resource?: Resource | null,
  options: MenuOptions = {},
): void {
  const { only = [], exclude = [] } = options;
  addMenuStyle();
  takeDown();
  const entries = actionsFor(resource).filter(
    ({ id }) => (only.length === 0 || only.includes(id)) && !exclude.includes(id),
  );
  if (entries.length === 0) {
    toast('No actions available');
    return;
  }

  popover ??= createPopover();
  current = {
    anchor: anchor ?? undefined,
    resource: resource ?? {},
    options,
    entries,
    watch: new AbortController(),
  };
  render(entries.map(menuItem), popover);
  popover.hidden = false;
  popover.ariaHidden = 'false';
  anchor?.setAttribute('aria-expanded', 'true');
  placeBeside(popover, anchor?.getBoundingClientRect() ?? new DOMRect(), { gap: 6, margin: 8 });
  select(0);
  watchPage(current.watch.signal);
}

/** Closes the menu and gives the focus back to where it was opened. */
export function closeMenu(): void {
  const anchor = current?.anchor;
  takeDown();
  anchor?.focus({ preventScroll: true });
}

function takeDown(): void {
  if (!current || !popover) return;
  current.watch.abort();
  current.anchor?.setAttribute('aria-expanded', 'false');
  current = undefined;
  popover.hidden = true;
  popover.ariaHidden = 'true';
  render(null, popover);
}

function createPopover(): HTMLElement {
  const element = document.createElement('div');
  element.className = 'qva-pop';
  element.role = 'menu';
  element.tabIndex = -1;
  element.addEventListener('keydown', handleKey);
  document.body.append(element);
  return element;
}

function menuItem({ icon, label }: ResourceAction, index: number) {
  const choose = (event: Event) => {
    event.preventDefault();
    event.stopPropagation();
    runItem(index);
  };
  return html`<button type="button" class="qva-item" role="menuitem" tabindex="-1" data-i=${index} @click=${choose}>
    <span class="qva-item-ic" aria-hidden="true">${drawnSign(icon)}</span><span class="qva-item-lbl">${label}</span>
  </button>`;
}

function items(): HTMLElement[] {
  return [...(popover?.querySelectorAll<HTMLElement>('.qva-item') ?? [])];
}

function selectedIndex(): number {
  return items().findIndex((item) => item.classList.contains('sel'));
}

function select(index: number): void {
  for (const [at, item] of items().entries()) {
    item.classList.toggle('sel', at === index);
    if (at !== index) continue;
    item.focus({ preventScroll: true });
    item.scrollIntoView({ block: 'nearest' });
  }
}

function handleKey(event: KeyboardEvent): void {
  const last = items().length - 1;
  const index = selectedIndex();
  const next: Record<string, number> = {
    ArrowDown: Math.min(index + 1, last),
    ArrowUp: Math.max(index - 1, 0),
    Home: 0,
    End: last,
    Tab: event.shiftKey ? (index > 0 ? index - 1 : last) : index < last ? index + 1 : 0,
  };
  if (event.key in next) select(next[event.key] ?? 0);
  else if (event.key === 'Enter' || event.key === ' ') runItem(index);
  else return;
  event.preventDefault();
}

async function runItem(index: number): Promise<void> {
  const entry = current?.entries[index];
  if (!current || !entry) return;
  const { resource, options } = current;
  closeMenu();
  try {
    await entry.run(resource, options);
  } catch (error) {
    console.error(`The action ${entry.id} failed:`, error);
    toast('Action failed');
  }
}

/** Whatever moves the page under the menu, or leads away from it, closes it. */
function watchPage(signal: AbortSignal): void {
  const capture = { capture: true, signal };
  const closeFromOutside = ({ target }: Event) => {
    if (!popover?.contains(target as Node)) closeMenu();
  };
  document.addEventListener('mousedown', closeFromOutside, capture);
  document.addEventListener('scroll', closeFromOutside, capture);
  document.addEventListener('keydown', ({ key }) => key === 'Escape' && closeMenu(), capture);
  window.addEventListener('resize', closeMenu, { signal });
}
