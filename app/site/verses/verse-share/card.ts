/*
 * Paints a verse on a canvas from back to front: ground, accent bar, frame and heading, then the
 * text, its reference and the site's host. The layout decides the size of the letters, the line
 * breaks and how much of the passage fits, using widths measured on this canvas. The result
 * therefore carries the reference that is really shown, which callers need for the file name and
 * for a notice.
 */
import { phrase } from '../../lib/page/translate';
import { colourOf } from '../../lib/ui/colour';
import { layOutPassage } from './layout';

/**
 * The layout has its own figures for the card: a height of 480 and lines of 720, which fit the 800
 * - 2 × 38 = 724 between the margins. Change them together.
 */
const CANVAS_W = 800;
const CANVAS_H = 480;
const MARGIN = 38;
const FACES = '"EB Garamond", Georgia, serif';

const colours = {
  light: { ground: '#fafafa', line: '#e5e5e5', brand: '#888', text: '#111', footer: '#aaa' },
  dark: { ground: '#0d0d0d', line: '#2a2a2a', brand: '#9a9a9a', text: '#f0f0f0', footer: '#6a6a6a' },
};

/** A verse as a picture. It may hold only the beginning of a long passage. */
interface Card {
  canvas: HTMLCanvasElement;
  /** What is on it. */
  ref: string;
  isCut: boolean;
}

/** Draws a verse as a picture, in the colours of the page's theme. */
export async function drawCard(ref: string, text: string): Promise<Card> {
  const canvas = document.createElement('canvas');
  canvas.width = CANVAS_W;
  canvas.height = CANVAS_H;
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  const { ground, line, brand, text: ink, footer } = colours[isDark() ? 'dark' : 'light'];
  // Where the book face can't be loaded, the card is drawn in another one.
  await document.fonts.load(fontOf(400, 30), text + ref).catch(() => {});

  const fill = (colour: string, x: number, y: number, width: number, height: number) => {
    context.fillStyle = colour;
    context.fillRect(x, y, width, height);
  };
  const write = (words: string, baseline: number, colour: string, weight: number, size: number) => {
    context.fillStyle = colour;
    context.font = fontOf(weight, size);
    context.fillText(words, MARGIN, baseline);
  };

  fill(ground, 0, 0, CANVAS_W, CANVAS_H);
  fill(colourOf('--accent'), 0, 0, 8, CANVAS_H);
  context.strokeStyle = line;
  // A stroke lies half on each side of its path. At 0.5 a line one pixel wide fills the outermost
  // row exactly, where at 0 it would be blurred and half cut off.
  context.strokeRect(0.5, 0.5, CANVAS_W - 1, CANVAS_H - 1);
  write('Quorvel · KJV', 44, brand, 500, 18);
  fill(line, MARGIN, 58, CANVAS_W - 2 * MARGIN, 1);

  // The layout expects widths in the largest letters, 30 pixels. The heading has left the context
  // at 18, which would make lines seem to fit that are too long.
  context.font = fontOf(400, 30);
  const verse = layOutPassage(ref, text, (words) => context.measureText(words).width);
  for (const [index, words] of verse.lines.entries()) {
    // Two lines at size 30 stand at 186 and 230, one line height of 44 apart.
    write(words, verse.baseline + index * verse.lineHeight, ink, 400, verse.size);
  }
  write(`— ${phrase(verse.ref)}`, 428, colourOf('--accent-ink'), 700, 22);
  write(new URL(WEBSITE_URL).host, 454, footer, 400, 15);
  return { canvas, ref: verse.ref, isCut: verse.isCut ?? false };
}

function fontOf(weight: number, size: number): string {
  return `${weight} ${size}px ${FACES}`;
}

function isDark(): boolean {
  const { classList, style } = document.documentElement;
  return classList.contains('theme-dark-early') || style.colorScheme === 'dark';
}
