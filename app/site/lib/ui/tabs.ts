import { html, nothing } from '../page';

export interface Tab<Name extends string> {
  name: Name;
  /** Anything that `render` draws. */
  label: unknown;
  id?: string;
  /** The id of the panel that it shows. */
  controls?: string;
}

export interface TabList<Name extends string> {
  tabs: Tab<Name>[];
  selected: Name;
  onSelect(name: Name): void;
  /** What the tabs choose between, for those who can't see it. */
  label: string;
  className?: string;
  tabClass?: string;
}

/** A row of tabs. It is one stop for the Tab key; the arrow keys choose. */
export function tabList<Name extends string>(list: TabList<Name>) {
  const { tabs, selected, onSelect, label, className, tabClass = '' } = list;
  const tab = ({ name, label, id, controls }: Tab<Name>) =>
    html`<button type="button" role="tab" id=${id ?? nothing} class="${tabClass} ${name === selected ? 'active' : ''}"
      data-tab=${name} aria-selected=${name === selected} aria-controls=${controls ?? nothing}
      tabindex=${name === selected ? 0 : -1} @click=${() => onSelect(name)}>${label}</button>`;
  return html`<div role="tablist" class=${className ?? nothing} aria-label=${label} @keydown=${tabKeys}>
    ${tabs.map(tab)}
  </div>`;
}

/** The keys of a row of tabs, also of one in a page's markup. They stay there: the page has its own use for arrows. */
export function tabKeys(event: KeyboardEvent): void {
  if (event.altKey || event.ctrlKey || event.metaKey) return;
  const list = event.currentTarget as HTMLElement;
  const tabs = [...list.querySelectorAll<HTMLElement>('[role="tab"]:not(:disabled, [hidden])')];
  const index = tabs.indexOf(event.target as HTMLElement);
  const next = { ArrowLeft: index - 1, ArrowRight: (index + 1) % tabs.length, Home: 0, End: -1 }[event.key];
  if (index < 0 || next === undefined) return;
  event.preventDefault();
  event.stopPropagation();
  tabs.at(next)?.focus();
  tabs.at(next)?.click();
}

/** Shows which tab of a row in a page's markup is chosen. */
export function markTab(chosen: Element): void {
  for (const tab of chosen.closest('[role="tablist"]')?.querySelectorAll<HTMLElement>('[role="tab"]') ?? []) {
    tab.classList.toggle('active', tab === chosen);
    tab.ariaSelected = String(tab === chosen);
    tab.tabIndex = tab === chosen ? 0 : -1;
  }
}
