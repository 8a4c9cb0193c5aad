/*
 * Draws an elevation profile as a small line chart on a canvas. The canvas is sized first in
 * device pixels, then each height becomes a spot in CSS pixels, and each unknown height a gap. The
 * stretches between gaps are drawn one by one, with the dots and labels on top of them.
 */
import { phrase } from '../../../lib/page/translate';
import { C } from '../../core/palette';
import type { ElevationProfile } from './elevation';

const HEIGHT = 110;
const MARGIN = { left: 30, right: 8, top: 12, bottom: 16 };

type Spot = [x: number, y: number];

/** Draws the heights along a path, in inks that can be read on a light and on a dark ground. */
export function renderChart(canvas: HTMLCanvasElement, profile: ElevationProfile): void {
  const width = canvas.clientWidth >= 80 ? canvas.clientWidth : 280;
  // Setting the size also wipes the canvas and resets its scale, so a redraw starts clean and the
  // scaling below doesn't add up.
  canvas.width = Math.round(width * devicePixelRatio);
  canvas.height = Math.round(HEIGHT * devicePixelRatio);
  const pen = canvas.getContext('2d');
  if (!pen) return;
  pen.scale(devicePixelRatio, devicePixelRatio);

  const { distances, values, min, total } = profile;
  // A level path would divide by zero below. With all heights at 50 m the scale runs from 50 to
  // 51, and the line lies on the bottom edge.
  const max = Math.max(profile.max, min + 1);
  const [left, right, top, bottom] = [MARGIN.left, width - MARGIN.right, MARGIN.top, HEIGHT - MARGIN.bottom];
  pen.fillStyle = 'rgba(127,127,127,0.10)';
  pen.fillRect(left, top, right - left, bottom - top);

  // On a canvas 280 wide, halfway along and halfway up gives x = 30 + 0.5 × 242 = 151 and y = 94 −
  // 0.5 × 82 = 53.
  const spots = values.map((metres, index): Spot | null => {
    const x = left + ((distances[index] ?? 0) / (total || 1)) * (right - left);
    return metres === null ? null : [x, bottom - ((metres - min) / (max - min)) * (bottom - top)];
  });
  for (const run of unbrokenRuns(spots)) drawRun(pen, run, bottom);
  drawDot(pen, spots.find(Boolean), C.j2);
  drawDot(pen, spots.findLast(Boolean), C.j1);

  pen.font = '10px sans-serif';
  pen.fillStyle = '#8a8a8a';
  const label = (text: string, x: number, y: number, align: CanvasTextAlign, room?: number) => {
    pen.textAlign = align;
    pen.fillText(text, x, y, room);
  };
  label(`${Math.round(max)} m`, left - 3, top + 7, 'right', left - 3);
  label(`${Math.round(min)} m`, left - 3, bottom, 'right', left - 3);
  label(phrase('start'), left, HEIGHT - 3, 'left');
  label(phrase('end'), right, HEIGHT - 3, 'right');
  label(`${total.toFixed(total < 10 ? 1 : 0)} km`, (left + right) / 2, HEIGHT - 3, 'center');
}

/**
 * A null ends the current run. Several in a row leave empty runs, which the filter drops: a, null,
 * null, b gives two runs of one spot.
 */
function unbrokenRuns(spots: (Spot | null)[]): Spot[][] {
  const runs: Spot[][] = [[]];
  for (const spot of spots) {
    if (spot) runs.at(-1)?.push(spot);
    else runs.push([]);
  }
  return runs.filter((run) => run.length > 0);
}

function drawRun(pen: CanvasRenderingContext2D, run: Spot[], bottom: number): void {
  // A spot turns into text as "x,y", so two of them give a path such as M30,94L151,53.
  const line = new Path2D(`M${run.join('L')}`);
  pen.fillStyle = 'rgba(176,141,60,0.18)';
  pen.fill(new Path2D(`M${run.join('L')}V${bottom}H${run[0]?.[0]}Z`));
  pen.strokeStyle = C.gold;
  pen.lineWidth = 1.6;
  pen.lineJoin = 'round';
  pen.stroke(line);
}

function drawDot(pen: CanvasRenderingContext2D, spot: Spot | null | undefined, colour: string): void {
  if (!spot) return;
  pen.beginPath();
  pen.arc(...spot, 2.6, 0, 2 * Math.PI);
  pen.fillStyle = colour;
  pen.fill();
}
