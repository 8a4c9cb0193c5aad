import { html, nothing } from 'lit-html';
import type { MenuItemView, MenuView } from './protocol';

/** Where the user is: on a title of the bar or, with its menu open, on an item of it. */
export interface Place {
  menu: number;
  item?: number;
}

export interface MenuActions {
  /** Without a place, the menu bar is hidden. */
  go(place?: Place): void;
  choose(item: MenuItemView): void;
}

/** The menu that the pointer has opened by passing over its title. The first click there confirms that. */
let passed: number | undefined;

export function menuBar(menus: MenuView[], place: Place, actions: MenuActions) {
  return html`
    <div class="elsewhere" @click=${() => actions.go()}></div>
    <div class="bar" role="menubar">
      ${menus.map(({ label, items }, menu) => {
        const isHere = menu === place.menu;
        const isOpen = isHere && place.item !== undefined;
        const followPointer = () => {
          if (isHere || place.item === undefined) return;
          passed = menu;
          actions.go({ menu, item: 0 });
        };
        const press = ({ detail }: MouseEvent) => {
          const closes = isOpen && passed !== menu && detail < 2;
          passed = undefined;
          actions.go(closes ? { menu } : { menu, item: 0 });
        };
        return html`
          <div class="menu">
            <button role="menuitem" aria-haspopup="menu" aria-expanded=${isOpen} tabindex="-1"
              ?data-here=${isHere && !isOpen}
              @pointermove=${followPointer}
              @click=${press}>${label}</button>
            ${isOpen ? openMenu(label, items, place, actions) : nothing}
          </div>`;
      })}
    </div>`;
}

function openMenu(label: string, items: MenuView['items'], place: Place, actions: MenuActions) {
  return html`
    <div class="items" role="menu" aria-label=${label}>
      ${items.map((item, index) => {
        if (item === 'separator') return html`<hr>`;
        const isHere = index === place.item;
        return html`
          <button role="menuitem" tabindex="-1" ?data-here=${isHere}
            @pointermove=${() => !isHere && actions.go({ menu: place.menu, item: index })}
            @click=${() => actions.choose(item)}>
            <span>${item.label}</span><kbd>${item.shortcut}</kbd>
          </button>`;
      })}
    </div>`;
}
