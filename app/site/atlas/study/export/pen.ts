/** How many pixels the picture has for each of the screen's. Everything is drawn in the screen's. */
export const SCALE = 2;
export const SERIF = 'Georgia, "Times New Roman", serif';

export type Pen = CanvasRenderingContext2D;

/** A canvas as large as the map, or nothing where the browser gives none. */
export function newPen({ x, y }: { x: number; y: number }): Pen | null {
  const size = { width: Math.round(x) * SCALE, height: Math.round(y) * SCALE };
  const pen = Object.assign(document.createElement('canvas'), size).getContext('2d');
  pen?.scale(SCALE, SCALE);
  return pen;
}
