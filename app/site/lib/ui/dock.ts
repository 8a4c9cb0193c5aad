import { addStyle } from '../page/page';
import css from './dock.css';

/** The dock's places, from the corner inwards. A button keeps its own on every page, whichever script starts first. */
const PLACES = [
  'notebook',
  'library',
  'explorer',
  'audiobook',
  'tutorial',
  'guide',
  'text-size',
  'account',
] as const;

/**
 * Puts a module's always-present button, or its small bar, into the page's one dock. The page's layout leaves the
 * dock its room (`--dock-h`), so it covers no text. While it holds a `.hub-dock-bar`, it has the window's whole width.
 */
export function addToDock(place: (typeof PLACES)[number], element: HTMLElement): void {
  addStyle('hub-dock-style', css);
  const dock = document.querySelector('.hub-dock') ?? createDock();
  const rank = PLACES.indexOf(place);
  element.dataset.dockPlace = String(rank);
  const nearerTheCorner = [...dock.children].find(
    (other) => Number(other.getAttribute('data-dock-place')) < rank,
  );
  dock.insertBefore(element, nearerTheCorner ?? null);
}

function createDock(): HTMLElement {
  const dock = document.createElement('div');
  dock.className = 'hub-dock';
  document.body.append(dock);
  return dock;
}
