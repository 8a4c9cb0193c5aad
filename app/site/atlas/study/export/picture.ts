import type { LeafletMap, MapLibrary } from '../../../lib/map/map';
import { phrase } from '../../../lib/page/translate';
import { C } from '../../core/palette';
import { paperKey } from '../../core/study/paper-key';
import { drawKey, heightOf, keyLines } from './key';
import { newPen, type Pen, SCALE, SERIF } from './pen';
import { creditOf, drawTiles } from './tiles';
import { drawVectors } from './vectors';

const PLAQUE = 'rgb(255 255 255 / 0.84)';

/** The map as it stands now, in the inks of paper. Nothing when there is no ground to show. */
export async function pictureOf(L: MapLibrary, map: LeafletMap, title: string): Promise<Blob | null> {
  const size = map.getSize();
  const above = newPen(size);
  if (!above) return null;
  // What lies over the tiles is drawn before the wait for them, in which the user may move the map.
  const untold = drawVectors(above, L, map);
  drawChrome(above, title, size);
  drawCredit(above, creditOf(L, map), size);

  const face = getComputedStyle(map.getContainer()).fontFamily;
  const key = keyLines(above, paperKey(untold), face, size.x);
  const pen = newPen({ x: size.x, y: size.y + heightOf(key) });
  if (!pen) return null;
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, size.x, size.y);
  if ((await drawTiles(pen, L, map)) === 0) return null;
  pen.drawImage(above.canvas, 0, 0, above.canvas.width / SCALE, above.canvas.height / SCALE);
  // The last tiles reach below the map.
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, size.y, size.x, heightOf(key));
  drawKey(pen, key, face, size.y);
  return new Promise((resolve) => pen.canvas.toBlob(resolve, 'image/png'));
}

function drawChrome(pen: Pen, title: string, size: { x: number; y: number }): void {
  pen.font = `15px ${SERIF}`;
  pen.textBaseline = 'top';
  pen.textAlign = 'left';
  const plaque = [4, 5, pen.measureText(title).width + 20, 29] as const;
  pen.fillStyle = PLAQUE;
  pen.fillRect(...plaque);
  pen.strokeStyle = `${C.burgundy}8c`;
  pen.lineWidth = 0.75;
  pen.strokeRect(...plaque);
  pen.fillStyle = C.burgundy;
  pen.fillText(title, 14, 12);

  const footer = phrase`Quorvel Atlas — ${WEBSITE_URL.replace(/^https?:\/\/|\/$/g, '')}`;
  pen.font = `11px ${SERIF}`;
  pen.textBaseline = 'bottom';
  pen.textAlign = 'center';
  const width = pen.measureText(footer).width + 20;
  pen.fillStyle = PLAQUE;
  pen.fillRect((size.x - width) / 2, size.y - 26, width, 25);
  pen.fillStyle = '#333333';
  pen.fillText(footer, size.x / 2, size.y - 8);
}

/** The credit stands in the upper corner, where a narrow picture has no footer in its way. */
function drawCredit(pen: Pen, credit: string, size: { x: number }): void {
  if (!credit) return;
  pen.font = `9px ${SERIF}`;
  pen.textBaseline = 'top';
  pen.textAlign = 'right';
  const width = pen.measureText(credit).width + 8;
  pen.fillStyle = PLAQUE;
  pen.fillRect(size.x - width, 0, width, 15);
  pen.fillStyle = '#333333';
  pen.fillText(credit, size.x - 4, 3);
}
