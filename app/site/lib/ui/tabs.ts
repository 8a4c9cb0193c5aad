import { html, nothing } from '../page/page';
import { phrase } from '../page/translate';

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
      tabindex=${name === selected ? 0 : -1} @click=${() => onSelect(name)}>${phrase(label)}</button>`;
  return html`<div role="tablist" class=${className ?? nothing} aria-label=${phrase(label)} @keydown=${tabKeys}>
    ${tabs.map(tab)}
  </div>`;
}

/** The keys of a row of tabs, also of one in a page's markup. They stay there: the page has its own use for arrows. */
export function tabKeys(event: KeyboardEvent): void {
  const tab = moveAlong(event, '[role="tab"]:not(:disabled, [hidden])');
  if (!tab) return;
  event.stopPropagation();
  tab.click();
}

/** The arrows, Home and End move the focus along a row of things inside the listening element, or a column. Gives the one reached. */
export function moveAlong(
  event: KeyboardEvent,
  selector: string,
  [back, on]: [string, string] = ['ArrowLeft', 'ArrowRight'],
): HTMLElement | undefined {
  if (event.defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return undefined;
  const stops = [...(event.currentTarget as HTMLElement).querySelectorAll<HTMLElement>(selector)];
  const index = stops.indexOf(event.target as HTMLElement);
  const next = { [back]: index - 1, [on]: (index + 1) % stops.length, Home: 0, End: -1 }[event.key];
  if (index < 0 || next === undefined) return undefined;
  event.preventDefault();
  const stop = stops.at(next);
  stop?.focus();
  return stop;
}

/** Shows which tab of a row in a page's markup is chosen. */
export function markTab(chosen: Element): void {
  for (const tab of chosen.closest('[role="tablist"]')?.querySelectorAll<HTMLElement>('[role="tab"]') ?? []) {
    tab.classList.toggle('active', tab === chosen);
    tab.ariaSelected = String(tab === chosen);
    tab.tabIndex = tab === chosen ? 0 : -1;
  }
}
