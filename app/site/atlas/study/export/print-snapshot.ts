import type { Marker } from 'leaflet';
import { addStyle, html, render } from '../../../lib/page/page';
import { alert } from '../../../lib/ui/overlays/questions';
import { labelOf } from '../../core/draw-set';
import { nameOf } from '../../core/marks';
import { paperKey } from '../../core/study/paper-key';
import { printMap, titleForPaper } from '../../core/study/print-map';
import { isMarker } from '../../core/study/study-tool';
import { arrangeMarks, keyOfMap } from '../../engine/marks-apart';
import css from './print.css';

/** Of the key, on a narrow sheet. */
const LETTERS_IN_LINE = 105;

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
  const key = Object.assign(document.createElement('div'), { className: 'atlas-print-key' });
  document.querySelector('.atlas-map-wrap')?.append(key);
  window.addEventListener('beforeprint', () => {
    titleForPaper();
    const takeAway = nameMarks();
    render(keyView(), key);
    const lines = Math.ceil(key.textContent.replace(/\s+/g, ' ').length / LETTERS_IN_LINE);
    document.getElementById('map')?.style.setProperty('--key-height', `${lines * 13}pt`);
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

/** Gives a lasting label to each event, whose name shows on the screen only when it is pointed at. */
function nameMarks(): () => void {
  const unnamed: Marker[] = [];
  window._atlasMap?.eachLayer((layer) => {
    if (isMarker(layer) && layer.getTooltip()?.options.permanent === false) unnamed.push(layer);
  });
  const restore = unnamed.map((marker) => {
    const [own, name] = [marker.getTooltip(), nameOf(marker)];
    if (window.AtlasCore) marker.unbindTooltip().bindTooltip(labelOf(window.AtlasCore, name));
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

function keyView() {
  return paperKey(keyOfMap()).map(
    ({ heading, marks }) => html`<span><b>${heading}</b>
      ${marks.map(
        ({ name, sign, colour }) =>
          html`<span class="atlas-print-key-mark"><i style="--tone: ${colour}">${sign}</i> ${name}</span> `,
      )}</span> `,
  );
}
