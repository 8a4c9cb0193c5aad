import { html } from '../page';
import { closeButtonView } from '../ui/dialog';
import { createOverlay, focusInside, named, type Overlay, type OverlayOptions } from '../ui/layers';

/**
 * A panel that floats at the top right of the map and leaves it usable. It has the class `open` while it shows; draw
 * into its `element`: a `mapPanelHead`, and under it what scrolls, in an `.atlas-panel-body`.
 */
export function createMapPanel(options: OverlayOptions): Overlay {
  const element = named(document.createElement('div'), 'atlas-panel', options);
  element.role = 'dialog';
  element.tabIndex = -1;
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
  title: string,
  close: () => void,
  button?: Parameters<typeof closeButtonView>[1],
) {
  return html`<div class="atlas-panel-head"><h2>${title}</h2>${closeButtonView(close, button)}</div>`;
}
