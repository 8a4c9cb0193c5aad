import { addStyle } from '../../../lib/page/page';
import { alert } from '../../../lib/ui/overlays/questions';
import { printMap } from '../../core/print-map';
import css from './print.css';

/** Printing the page, by whatever means, prints the map as it stands on the screen. */
export function addPrintSnapshot(): void {
  addStyle('atlas-print-style', css);
  window.AtlasTools?.mount('btnSnapshot', null, () =>
    window._atlasMap ? printMap() : alert('Map not ready.'),
  );
  window.AtlasCore?.onReady(() => {
    window._atlasMap?.on('resize', noteSize);
    noteSize();
  });
}

/** On paper the map keeps this size and is scaled down, so that nothing is cut off and no tile is missing. */
function noteSize(): void {
  const map = window._atlasMap;
  if (!map || matchMedia('print').matches) return;
  const { x, y } = map.getSize();
  map.getContainer().style.setProperty('--shown-width', `${x}px`);
  map.getContainer().style.setProperty('--shown-height', `${y}px`);
}
