import { addStyle } from '../../page/page';
import { named, type OverlayOptions } from './layers';
import { showOnTop } from './on-top';
import { type Placement, placeBeside } from './place-beside';
import css from './popover.css';

export interface HoverCard {
  element: HTMLElement;
  /** Draw first: it is placed by its size. */
  show(anchor: DOMRect): void;
  hide(): void;
}

/** A card that follows the mouse's rest. It looks like a popover, but takes no focus and no key, and closes nothing. */
export function createHoverCard(
  options: Pick<OverlayOptions, 'id' | 'className'> & Placement = {},
): HoverCard {
  addStyle('hub-popover-style', css);
  const element = named(document.createElement('div'), 'hub-popover', options);
  const isShown = () => element.matches(':popover-open');
  return {
    element,
    show(anchor) {
      if (!isShown()) showOnTop(element);
      placeBeside(element, anchor, options);
    },
    hide() {
      if (isShown()) element.hidePopover();
    },
  };
}
