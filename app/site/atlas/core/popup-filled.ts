import type { Popup } from 'leaflet';
import type { MapLibrary } from '../../lib/map/map';

/**
 * Calls back whenever a popup has been filled: as it opens, and once more where an open one is asked for again. It is
 * measured after that. Popups that were made before are left out.
 */
export function onPopupFilled(L: MapLibrary, complete: (popup: Popup) => void): void {
  L.Popup.addInitHook(function (this: Popup) {
    this.on('contentupdate', () => complete(this));
  });
}
