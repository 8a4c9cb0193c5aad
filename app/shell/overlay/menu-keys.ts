/*
 * Turns a key press into the next state of the menu bar without changing anything itself: the
 * caller applies the place, chooses the item or closes the menu on undefined. Named keys move by
 * steps that wrap round; other keys are taken as the first letter of a label.
 */
import { keyName } from '../../site/lib/ui/command-key';
import type { Place } from './menu-bar';
import type { MenuItemView, MenuView } from './protocol';

/** Where a key leads while the menu bar shows: to a place, to a chosen item, or out of the menu. */
export function pressInMenu(
  event: KeyboardEvent,
  menus: MenuView[],
  place: Place,
): Place | MenuItemView | undefined {
  const key = keyName(event);
  const { menu, item } = place;
  const items = menus[menu]?.items ?? [];
  const isOpen = item !== undefined;
  const toMenu = (to: number): Place => (isOpen ? { menu: to, item: 0 } : { menu: to });
  const toItem = (to: number): Place => ({ menu, item: to });
  // Enter on a separator leaves everything as it is.
  const chosen = (index: number) => (items[index] === 'separator' ? place : items[index]);

  switch (key) {
    case 'Escape':
    case 'F10':
      return undefined;
    case 'ArrowLeft':
      return toMenu(step(menus, menu, -1));
    case 'ArrowRight':
      return toMenu(step(menus, menu, 1));
    case 'ArrowUp':
      return toItem(step(items, item ?? 0, -1));
    case 'ArrowDown':
      // From a bare title, -1 makes the first step land on item 0, while ArrowUp counts from 0 and
      // lands on the last.
      return toItem(step(items, item ?? -1, 1));
    case 'Home':
      return isOpen ? toItem(0) : toMenu(0);
    case 'End':
      return isOpen ? toItem(items.length - 1) : toMenu(menus.length - 1);
    case 'Enter':
    case ' ':
      return isOpen ? chosen(item) : toItem(0);
  }

  const meant = startingWith(key, isOpen ? items : menus);
  const [first, second] = meant;
  if (first === undefined) return place;
  if (!isOpen) return { menu: first, item: 0 };
  if (second === undefined) return chosen(first);
  // Several matches are walked in turn: with matches at 2 and 3, the letter goes from 0 to 2, then
  // 3, then back to 2.
  return toItem(meant.find((index) => index > item) ?? first);
}

/**
 * Case counts here, so the letter must come in the case the labels start with.
 */
function startingWith(letter: string, list: ('separator' | { label: string })[]): number[] {
  return list.flatMap((entry, index) =>
    entry !== 'separator' && entry.label.startsWith(letter) ? [index] : [],
  );
}

/** The neighbour in a list that goes round, separators left out. */
function step(list: unknown[], from: number, by: 1 | -1): number {
  const to = (from + by + list.length) % list.length;
  return list[to] === 'separator' ? step(list, to, by) : to;
}
