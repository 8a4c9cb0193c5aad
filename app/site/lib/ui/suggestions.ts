import { clamp } from '../basics/values';
import { addStyle, html, render } from '../page/page';
import { caretRect } from './overlays/caret-rect';
import { createPopover, type PopoverOptions } from './overlays/popover';
import css from './suggestions.css';

type Field = HTMLInputElement | HTMLTextAreaElement;

export interface SuggestionOptions<Item> extends Pick<PopoverOptions, 'label' | 'inPlace'> {
  /** The list's id, from which its rows take theirs. */
  id: string;
  className?: string;
  row(item: Item): unknown;
  /** The list has closed by then. */
  take(item: Item, field: Field): void;
  /** Enter takes the first row unless the arrows have chosen another. Otherwise it is the field's until they have. */
  choosesFirst?: true;
  /** Tab takes the chosen row, as Enter does. */
  takesByTab?: true;
  /** Stands at the caret. Otherwise below the field, and as wide. */
  atCaret?: true;
  /** The Escape that closes it goes on to the page. */
  sharesEscape?: true;
}

/** Rows that complete what is being typed. The focus stays in the field, whose owner decides when they show. */
export interface Suggestions<Item> {
  element: HTMLElement;
  /** Without items, or once the focus has left the field, it closes. */
  show(field: Field, items: Item[]): void;
  hide(): void;
  /** For the field's `keydown`. A key that the list has used has its default prevented. */
  onKey(event: KeyboardEvent): void;
}

const STEPS: Record<string, number> = { ArrowDown: 1, ArrowUp: -1 };

export function createSuggestions<Item>(
  options: SuggestionOptions<Item>,
  element = document.createElement('div') as HTMLElement,
): Suggestions<Item> {
  const { id, label, inPlace, className = '', atCaret } = options;
  let shown: { field: Field; items: Item[]; chosen: number } | undefined;
  const popover = createPopover(
    {
      id,
      label,
      inPlace,
      className: `hub-suggestions ${className}`,
      role: 'listbox',
      takesFocus: false,
      gap: 4,
      place: () => (atCaret && shown ? caretRect(shown.field) : undefined),
      onClose() {
        shown?.field.removeAttribute('aria-activedescendant');
        shown = undefined;
      },
    },
    element,
  );
  addStyle('hub-suggestions-style', css);
  element.addEventListener('mousedown', (event) => event.preventDefault());

  function show(field: Field, items: Item[]): void {
    // They may come when the user has long gone on elsewhere.
    const isWanted = items.length > 0 && field === document.activeElement;
    if (!isWanted || field !== shown?.field) popover.close();
    if (!isWanted) return;
    shown = { field, items, chosen: options.choosesFirst ? 0 : -1 };
    if (!atCaret) element.style.width = `${field.offsetWidth}px`;
    draw();
    if (popover.isOpen()) popover.place();
    else popover.open(field);
    element.scrollTop = 0;
  }

  function draw(): void {
    if (!shown) return;
    const { field, items, chosen } = shown;
    const rows = items.map(
      (item, index) => html`<div id="${id}-${index}" role="option" aria-selected=${index === chosen}
        @mousedown=${({ button }: MouseEvent) => button === 0 && take(index)}>${options.row(item)}</div>`,
    );
    render(rows, element);
    if (chosen < 0) field.removeAttribute('aria-activedescendant');
    else field.setAttribute('aria-activedescendant', `${id}-${chosen}`);
  }

  function take(index: number): void {
    const [field, item] = [shown?.field, shown?.items[index]];
    popover.close();
    if (field && item !== undefined) options.take(item, field);
  }

  function onKey(event: KeyboardEvent): void {
    if (!shown || event.isComposing) return;
    const { key } = event;
    const step = STEPS[key];
    if (key === 'Escape' && options.sharesEscape) {
      popover.close();
    } else if (step) {
      event.preventDefault();
      shown.chosen = clamp(shown.chosen + step, 0, shown.items.length - 1);
      draw();
      element.children[shown.chosen]?.scrollIntoView({ block: 'nearest' });
    } else if (shown.chosen >= 0 && (key === 'Enter' || (key === 'Tab' && options.takesByTab))) {
      event.preventDefault();
      take(shown.chosen);
    }
  }

  return { element, show, hide: popover.close, onKey };
}
