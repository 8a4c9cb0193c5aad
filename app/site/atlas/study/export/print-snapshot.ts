import type { Marker } from 'leaflet';
import { addStyle } from '../../../lib/page/page';
import { alert } from '../../../lib/ui/overlays/questions';
import { tooltipOf } from '../../core/draw-set';
import { NAMED } from '../../core/map-set';
import { nameOnPaper } from '../../core/study/paper-name';
import { printMap, titleForPaper } from '../../core/study/print-map';
import { isMarker } from '../../core/study/study-tool';
import { arrangeMarks } from '../../engine/marks-apart';
import css from './print.css';

/** Printing the page, by whatever means, prints the map as it stands on the screen, and names its places. */
export function addPrintSnapshot(): void {
  addStyle('atlas-print-style', css);
  window.AtlasTools?.mount('btnSnapshot', null, () =>
    window._atlasMap ? printMap() : alert('Map not ready.'),
  );
  window.AtlasCore?.onReady(() => {
    window._atlasMap?.on('resize', noteSize);
    noteSize();
  });
  window.addEventListener('beforeprint', () => {
    titleForPaper();
    const takeAway = nameMarks();
    window.addEventListener('afterprint', takeAway, { once: true });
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

/** Gives a lasting label to each mark that on the screen tells its name only when it is pointed at. */
function nameMarks(): () => void {
  const unnamed: Marker[] = [];
  window._atlasMap?.eachLayer((layer) => {
    if (isMarker(layer) && !layer.getTooltip()?.options.permanent && nameOnPaper(layer)) unnamed.push(layer);
  });
  const restore = unnamed.map((marker) => {
    const [own, name] = [marker.getTooltip(), nameOnPaper(marker)];
    if (window.AtlasCore) marker.unbindTooltip().bindTooltip(tooltipOf(window.AtlasCore, name, NAMED));
    return () => {
      marker.unbindTooltip();
      if (own) marker.bindTooltip(own);
    };
  });
  arrangeMarks();
  return () => {
    for (const one of restore) one();
    arrangeMarks();
  };
}
