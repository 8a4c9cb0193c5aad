/*
 * Lays out and draws the key under an exported picture. Laying out measures each heading and mark
 * and breaks them into lines, and drawing uses the positions found there, so both need the same
 * typeface. The height is known in between, before the final canvas is made.
 */
import type { KeyPart } from '../../core/study/paper-key';
import type { Pen } from './pen';
import { drawBadge } from './vectors';

const [LINE, EDGE, GAP] = [22, 14, 12];
const [BADGE, DOT] = [18, 11];

/** What stands in the key without being parted: a heading, or a mark with its name. */
interface Piece {
  text: string;
  font: string;
  left: number;
  width: number;
  mark?: { colour: string; sign?: string };
}

/** The lines under a picture that say what the map itself doesn't. */
export function keyLines(pen: Pen, key: KeyPart[], face: string, width: number): Piece[][] {
  const lines: Piece[][] = [];
  // Starting at the right edge makes the first piece overflow, which opens the first line.
  let left = width;
  function add(text: string, weight: number, mark?: Piece['mark']): void {
    const font = `${weight} 13px ${face}`;
    pen.font = font;
    const wide = pen.measureText(text).width + (mark ? BADGE + 4 : 0);
    // With a width of 400 the limit is 386: a piece of 90 at 300 would end at 390, so it moves to
    // a new line at 14.
    if (left + wide > width - EDGE) {
      lines.push([]);
      left = EDGE;
    }
    lines.at(-1)?.push({ text, font, left, width: wide, mark });
    left += wide + GAP;
  }
  for (const { heading, marks } of key) {
    if (heading) add(heading, 700);
    for (const { name, ...mark } of marks) add(name, 400, mark);
    // The legend has its lines to itself.
    if (!heading) left = width;
  }
  return lines;
}

/**
 * Two lines take 2 × 22 + 14 = 58, and an empty key takes nothing.
 */
export const heightOf = (lines: Piece[][]) => (lines.length > 0 ? lines.length * LINE + EDGE : 0);

export function drawKey(pen: Pen, lines: Piece[][], face: string, top: number): void {
  for (const [index, pieces] of lines.entries()) {
    const y = top + EDGE / 2 + (index + 0.5) * LINE;
    for (const { text, font, left, width, mark } of pieces) {
      if (mark) {
        const { colour, sign = '' } = mark;
        drawBadge(pen, { x: left + BADGE / 2, y, size: sign ? BADGE : DOT, colour, text: sign }, face);
      }
      pen.font = font;
      // Aligned to the piece's right end, which leaves the room reserved for the badge on its
      // left.
      pen.textAlign = 'right';
      pen.textBaseline = 'middle';
      pen.fillStyle = '#1f1f1f';
      pen.fillText(text, left + width, y);
    }
  }
}
