import type { MapLibrary } from '../../lib/map/map';
import { clearOfPanels } from '../core/map-panel';

const [BESIDE, ABOVE] = [20, 60];
/** The greatest width of a popup, at the usual size of text. The style sheet has the last word. */
const WIDEST = 320;

/** The map pans until a popup that opens is clear of the toolbar, and where there is room, of an open panel too. */
export function keepPopupsInSight(L: MapLibrary): void {
  L.Popup.mergeOptions({ autoPanPadding: [BESIDE, ABOVE], maxWidth: WIDEST });
  for (const corner of ['TopLeft', 'BottomRight'] as const) {
    const option = `autoPanPadding${corner}`;
    Object.defineProperty(L.Popup.prototype.options, option, {
      get: () => clearOfPanels(BESIDE, ABOVE)[`padding${corner}`],
      // A popup may still be given a padding of its own.
      set(value) {
        Object.defineProperty(this, option, { value, writable: true });
      },
    });
  }
}
