import { html } from '../page';
import { closeButtonView } from '../ui/dialog';
import { createOverlay, focusInside, named, type Overlay, type OverlayOptions } from '../ui/layers';

/** A popup fits beside a panel that leaves so much of the map's width. */
const POPUP_ROOM = 300;
const GAP = 8;

type Corner = `${'top' | 'bottom'} ${'left' | 'right'}`;

/**
 * A panel that floats in a corner of the map and leaves it usable. It has the class `open` while it shows; draw
 * into its `element`: a `mapPanelHead`, and under it what scrolls, in an `.atlas-panel-body`.
 */
export function createMapPanel(options: OverlayOptions, corner: Corner = 'top right'): Overlay {
  const element = named(document.createElement('div'), 'atlas-panel', options);
  element.role = 'dialog';
  element.tabIndex = -1;
  element.dataset.corner = corner;
  document.body.append(element);
  return createOverlay(element, options, {
    kind: 'beside',
    show() {
      // Of two open panels the later lies on top.
      document.body.append(element);
      element.classList.add('open');
      focusInside(element);
    },
    hide() {},
  });
}

export function mapPanelHead(
  title: unknown,
  close: () => void,
  button?: Parameters<typeof closeButtonView>[1],
) {
  return html`<div class="atlas-panel-head"><h2>${title}</h2>${closeButtonView(close, button)}</div>`;
}

/** The margins of the map that keep something in sight: the given ones, and what open panels cover. */
export function clearOfPanels(across: number, down = across) {
  const frame = document.getElementById('map')?.getBoundingClientRect() ?? new DOMRect();
  const margin = { left: across, right: across, top: down, bottom: down };
  for (const panel of document.querySelectorAll('.atlas-panel.open, .verse-popout.open')) {
    const box = panel.getBoundingClientRect();
    const reach = {
      left: box.right - frame.left,
      right: frame.right - box.left,
      top: box.bottom - frame.top,
      bottom: frame.bottom - box.top,
    };
    const besideIt = reach.left < reach.right ? 'left' : 'right';
    const side =
      frame.width - box.width >= POPUP_ROOM ? besideIt : reach.top < reach.bottom ? 'top' : 'bottom';
    margin[side] = Math.max(margin[side], reach[side] + GAP);
  }
  // Between two panels there may be no room left.
  if (frame.width - margin.left - margin.right < POPUP_ROOM / 2) margin.left = margin.right = across;
  if (frame.height - margin.top - margin.bottom < POPUP_ROOM / 2) margin.top = margin.bottom = down;
  const pair = (x: number, y: number): [number, number] => [x, y];
  return {
    paddingTopLeft: pair(margin.left, margin.top),
    paddingBottomRight: pair(margin.right, margin.bottom),
  };
}
