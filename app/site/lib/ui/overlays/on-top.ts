import type { Layer } from './layers';

// Apart from the layers, so that a script that only gives notice needn't carry the drawing library.

/** On a panel beside the page: whoever prints from it means the page. */
export const PRINTS_PAGE = 'data-prints-page';

/**
 * Shows an element above everything, inside the topmost modal layer: outside it, nobody could reach or hear it. The Tab
 * key leads into it from the `source`.
 */
export function showOnTop(element: HTMLElement, source?: HTMLElement): void {
  const host = topModal()?.element ?? document.body;
  element.popover = 'manual';
  if (element.matches(':popover-open')) element.hidePopover();
  if (element.parentElement !== host) host.append(element);
  element.showPopover({ source });
}

export function topModal(): Layer | undefined {
  return window.qvLayers?.layers.findLast(({ kind }) => kind === 'modal');
}
