/*
 * Gives the buttons that a page marks with data attributes their work, with `wireRails` as the way
 * in. Elements are looked up once, so those added later stay without a listener. A second call
 * would add the listeners again, and one click would then toggle a rail twice.
 */
import { showNotice } from '../../lib/ui/overlays/notice';
import { railOf, toggleRail, watchRails } from '../../lib/ui/rails';

/** How long a rail takes to come or go. */
const RAIL_MOVES_MS = 260;

export function wireRails(): void {
  watchRails();
  for (const side of ['left', 'right'] as const) {
    if (!railOf(side)) continue;
    onClick(`button[data-rail-toggle="${side}"]`, () => {
      document.dispatchEvent(new CustomEvent('rail:toggled', { detail: { side, open: toggleRail(side) } }));
    });
  }
  // Maps and canvases measure themselves again when a rail has moved.
  document.addEventListener('rail:toggled', () => {
    // Measured any earlier, the page would still have a width from the middle of the move.
    setTimeout(() => window.dispatchEvent(new Event('resize')), RAIL_MOVES_MS);
  });
  wireChromeButtons();
}

function wireChromeButtons(): void {
  for (const link of document.querySelectorAll<HTMLAnchorElement>('a[data-home]:not([href])'))
    link.href = pathTo('/');
  onClick('button[data-home]', () => location.assign(pathTo('/')));
  onClick('[data-quickjump]', () => {
    if (window.QuickJump?.open) window.QuickJump.open();
    else showNotice('Quick Jump not available');
  });
  onClick('[data-explorer-open]', (event) => {
    const overlay = window.ZanExplorerOverlay;
    if (overlay) {
      // Keeps a link from leaving the page. Without the overlay, a link simply follows its own
      // address, and only a button needs help.
      event.preventDefault();
      overlay.open();
    } else if (event.currentTarget instanceof HTMLButtonElement) {
      location.assign(pathTo('/explorer/'));
    }
  });
}

function onClick(selector: string, listener: (event: Event) => void): void {
  for (const element of document.querySelectorAll(selector)) element.addEventListener('click', listener);
}

export function pathTo(path: string): string {
  return path;
}
