import { html, nothing, svg } from '../page/page';

type Shape = readonly [tag: string, attributes: Record<string, string | number | undefined>];

/** Strokes on a 24 × 24 grid: one path, or several shapes. */
export type Drawing = string | readonly Shape[];

/**
 * A drawing in the colour of the text, and as tall as it unless a size in pixels is given: `icon(icons.pin)`, after
 * `import * as icons from './icons'`. Screen readers pass over it, so a button with nothing else needs a label.
 */
export function icon(drawing: Drawing, size: number | '1.15em' = '1.15em') {
  const shapes = typeof drawing === 'string' ? shape(['path', { d: drawing }]) : drawing.map(shape);
  return html`<svg class="hub-icon" width=${size} height=${size} viewBox="0 0 24 24" fill="none" stroke="currentColor"
    stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true">${shapes}</svg>`;
}

function shape([tag, { d, x, y, width, height, cx, cy, r, rx, ry, x1, y1, x2, y2, points, fill }]: Shape) {
  switch (tag) {
    case 'circle':
    case 'ellipse':
      return svg`<ellipse cx=${cx} cy=${cy} rx=${rx ?? r} ry=${ry ?? r} fill=${fill ?? nothing}></ellipse>`;
    case 'rect':
      return svg`<rect x=${x ?? 0} y=${y ?? 0} width=${width} height=${height} rx=${rx ?? ry ?? 0}></rect>`;
    case 'line':
      return svg`<line x1=${x1} y1=${y1} x2=${x2} y2=${y2}></line>`;
    case 'polyline':
      return svg`<polyline points=${points}></polyline>`;
    case 'polygon':
      return svg`<polygon points=${points}></polygon>`;
    default:
      return svg`<path d=${d} fill=${fill ?? nothing}></path>`;
  }
}
