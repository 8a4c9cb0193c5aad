import type { MapLibrary } from '../../lib/map/map';

const [BESIDE, ABOVE] = [20, 60];
/** Of a popup, at the usual size of text. The style sheet has the last word. */
const WIDEST = 320;

/** The map pans until a popup that opens is clear of the toolbar, and where there is room, of an open panel too. */
export function keepPopupsInSight(L: MapLibrary, frame: HTMLElement): void {
  function coveredOnTheRight(): number {
    const { left, right } = frame.getBoundingClientRect();
    const panels = [...document.querySelectorAll('.atlas-panel.open, .verse-popout.open')];
    const edge = Math.min(right, ...panels.map((panel) => panel.getBoundingClientRect().left));
    return edge - left < WIDEST - BESIDE ? 0 : right - edge;
  }

  L.Popup.mergeOptions({ autoPanPadding: [BESIDE, ABOVE], maxWidth: WIDEST });
  Object.defineProperty(L.Popup.prototype.options, 'autoPanPaddingBottomRight', {
    get: () => [BESIDE + coveredOnTheRight(), ABOVE],
    // A popup may still be given a padding of its own.
    set(value) {
      Object.defineProperty(this, 'autoPanPaddingBottomRight', { value, writable: true });
    },
  });
}
