/*
 * Turns an event type into an SVG shape around a centre, with one class for all shapes so that
 * they can be styled alike.
 */
import { svg } from '../../lib/page/page';

/** The shape that tells an event's type. */
export function markerShape(type: string, cx: number, cy: number, r: number) {
  switch (type) {
    case 'covenant': {
      // The triangle reaches further up than down, 1.8 r against 1.08 r, which keeps its visual
      // weight near the centre.
      const h = 1.8 * r;
      return polygon([cx, cy - h], [cx + h, cy + 0.6 * h], [cx - h, cy + 0.6 * h]);
    }
    case 'fulfillment':
      return polygon([cx, cy - 1.6 * r], [cx + 1.4 * r, cy], [cx, cy + 1.6 * r], [cx - 1.4 * r, cy]);
    case 'prophecy':
    case 'reign':
      return svg`<rect class="tl-shape" x=${cx - r} y=${cy - r} width=${2 * r} height=${2 * r} rx="2"></rect>`;
    default:
      return svg`<circle class="tl-shape" cx=${cx} cy=${cy} r=${r}></circle>`;
  }
}

function polygon(...corners: [number, number][]) {
  // Each corner becomes "x,y" when joined, as in "0,-8 8,5".
  return svg`<polygon class="tl-shape" points=${corners.join(' ')}></polygon>`;
}
