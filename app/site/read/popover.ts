export { keepTabInside } from '../lib/ui/keep-tab-inside';

const GAP = 6;
const MARGIN = 8;

/** Places a popover under its button and inside the window. Its styles may put it elsewhere on small screens. */
export function placeUnder(button: HTMLElement, popover: HTMLElement): void {
  const { left, bottom } = button.getBoundingClientRect();
  const furthest = innerWidth - popover.offsetWidth - MARGIN;
  popover.style.setProperty('--top', `${Math.max(MARGIN, bottom + GAP)}px`);
  popover.style.setProperty('--left', `${Math.max(MARGIN, Math.min(left, furthest))}px`);
}
