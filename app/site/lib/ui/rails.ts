import { railsAreDrawers } from '../page/page';
import { isForField } from './field-keys';
import { isInLayer, onSpareEscape } from './overlays/layers';
import { leaveFocus } from './stay-in-text';

/** The side rails stand in the page's grid on a wide window, and are drawers over it on a narrow one. */
export type RailSide = 'left' | 'right';

export function railOf(side: RailSide): HTMLElement | null {
  return document.querySelector(`.hub-rail.${side}`);
}

/** Whether a rail lies over the page as a drawer. */
export const isRailOpen = (): boolean => document.querySelector('.hub-rail.open') !== null;

/** Brings one drawer into view, in the place of the other. */
export function openRail(side: RailSide): void {
  show(side);
}

export function closeRails(): void {
  show(undefined);
}

/** Opens or closes a drawer, and tells whether it is open afterwards. */
export function toggleRail(side: RailSide): boolean {
  const opens = !railOf(side)?.classList.contains('open');
  show(opens ? side : undefined);
  return opens;
}

/** In a window without room for rails: opens the one in which something is shut away, and no other. */
export function showRailAround(element: Element | null | undefined): void {
  if (!railsAreDrawers()) return;
  const rail = element?.closest('.hub-rail');
  if (!rail) closeRails();
  else if (!rail.classList.contains('open')) openRail(rail.classList.contains('left') ? 'left' : 'right');
}

function show(open: RailSide | undefined): void {
  for (const side of ['left', 'right'] as const) railOf(side)?.classList.toggle('open', side === open);
  backdrop().classList.toggle('show', open !== undefined);
}

/** The scrim under an open drawer. A page may open one before it has begun to watch them. */
function backdrop(): Element {
  const found = document.querySelector('.hub-rail-backdrop');
  if (found) return found;
  const made = document.createElement('div');
  made.className = 'hub-rail-backdrop';
  document.body.append(made);
  return made;
}

/** Closes the drawers by a click on their scrim, by Escape, by Tab behind their end, and when there is room for them again. */
export function watchRails(): void {
  backdrop().addEventListener('click', closeRails);
  // Whoever was writing beside the drawer goes on there.
  backdrop().addEventListener('mousedown', (event) => event.preventDefault());
  for (const button of document.querySelectorAll<HTMLElement>('[data-rail-toggle]'))
    button.addEventListener('mousedown', leaveFocus);
  window.addEventListener('resize', () => railsAreDrawers() || closeRails());
  onSpareEscape((event) => (isForField(event) && isInRail(event)) || closeRails());
  document.addEventListener('keydown', (event) => {
    const drawer =
      event.key === 'Tab' && event.target instanceof Element && event.target.closest('.hub-rail.open');
    if (drawer) setTimeout(() => drawer.matches(':focus-within') || closeRails());
  });
}

const isInRail = ({ target }: Event) => target instanceof Element && target.closest('.hub-rail') !== null;

/** Any click beside an open drawer closes it, one in the top bar too, and still does its own work. */
export function closeRailsFromOutside(): void {
  const listener = (event: Event) => {
    const isInside = event.target instanceof Element && event.target.closest('.hub-rail, [data-rail-toggle]');
    if (!isInside && !isInLayer(event)) closeRails();
  };
  document.addEventListener('click', listener, { capture: true });
}
