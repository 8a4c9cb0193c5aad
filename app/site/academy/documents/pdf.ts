import type { PDFDocumentProxy, PDFPageProxy } from 'pdfjs-dist';
import { messageOf } from '../../lib/basics/errors';
import { loadScript } from '../../lib/page/load-script';
import { say } from '../core/message';
import { addBareGround } from './bare-ground';
import type { Showing } from './showing';
import { followSight } from './sight';

const SCALE = 1.5;

type Viewport = ReturnType<PDFPageProxy['getViewport']>;
type TextItem = { str: string; transform: number[]; width: number; fontName: string };

/** All pages are there at once, so that they can be scrolled and searched; painted are those in sight. */
export async function renderPdf({ container, url, textLayer, signal }: Showing): Promise<void> {
  say(container, 'Rendering PDF...');
  if (!window.pdfjsLib) await loadScript('/shared/pdf-reader.js');
  if (signal.aborted) return;
  if (!window.pdfjsLib) return say(container, 'Failed to load PDF renderer. Please try again.');
  const opening = window.pdfjsLib.getDocument({ url, isEvalSupported: false });
  signal.addEventListener('abort', () => void opening.destroy());
  try {
    await showPages(await opening.promise, { container, url, textLayer, signal });
  } catch (error) {
    if (!signal.aborted) say(container, `Error rendering PDF: ${messageOf(error)}`);
  }
}

async function showPages(pdf: PDFDocumentProxy, { container, textLayer, signal }: Showing): Promise<void> {
  const painters = new Map<Element, Painter>();
  const sight = followSight((element, isSeen) => {
    const painter = painters.get(element);
    if (isSeen) painter?.paint();
    else painter?.release();
  });
  signal.addEventListener('abort', () => sight.disconnect());
  const room = followRoom(container, signal);
  container.replaceChildren();
  for (let number = 1; number <= pdf.numPages; number++) {
    const page = await pdf.getPage(number);
    if (signal.aborted) return;
    const viewport = page.getViewport({ scale: SCALE });
    const element = sized('dv-page', viewport);
    element.dataset.pageNum = String(number);
    const painter = createPainter(page, viewport);
    element.append(painter.canvas());
    room.fit(viewport.width);
    container.append(element);
    painters.set(element, painter);
    sight.observe(element);
    if (!textLayer) continue;
    const layer = await textOf(page, viewport);
    if (signal.aborted) return;
    layer.dataset.page = String(number);
    element.append(layer);
  }
}

/** Keeps the widest page within the container, whatever the reader's zoom. */
function followRoom(container: HTMLElement, signal: AbortSignal) {
  let widest = 0;
  const show = () => {
    const { currentCSSZoom = 1 } = container as { currentCSSZoom?: number };
    const room = container.clientWidth * currentCSSZoom;
    container.style.setProperty('--dv-fit', String(Math.min(1, room / widest)));
  };
  const observer = new ResizeObserver(() => widest > 0 && show());
  observer.observe(container);
  signal.addEventListener('abort', () => observer.disconnect());
  return {
    fit(width: number) {
      if (width <= widest) return;
      widest = width;
      show();
    },
  };
}

function sized(className: string, { width, height }: Viewport): HTMLElement {
  const element = document.createElement('div');
  element.className = className;
  Object.assign(element.style, { width: `${width}px`, height: `${height}px` });
  return element;
}

interface Painter {
  canvas(): HTMLCanvasElement;
  paint(): void;
  /** Gives back the memory of the picture, which is some megabytes. */
  release(): void;
}

function createPainter(page: PDFPageProxy, viewport: Viewport): Painter {
  let canvas = newCanvas(viewport);
  let task: ReturnType<PDFPageProxy['render']> | undefined;
  return {
    canvas: () => canvas,
    paint() {
      if (task) return;
      const current = page.render({ canvas, viewport });
      task = current;
      // The pictures and fonts that it took are of no use any more. A page that leaves half painted is cancelled.
      current.promise.then(
        () => page.cleanup(),
        () => {},
      );
    },
    release() {
      if (!task) return;
      task.cancel();
      task = undefined;
      const fresh = newCanvas(viewport);
      canvas.replaceWith(fresh);
      canvas.width = 0;
      canvas = fresh;
    },
  };
}

/** Takes no memory until something is painted on it. */
function newCanvas({ width, height }: Viewport): HTMLCanvasElement {
  return Object.assign(document.createElement('canvas'), {
    width: Math.floor(width),
    height: Math.floor(height),
  });
}

/** The page's words where they stand, without a colour: one element for each piece that the file has. */
async function textOf(page: PDFPageProxy, viewport: Viewport): Promise<HTMLElement> {
  const { items, styles } = await page.getTextContent();
  const layer = sized('dv-text-layer', viewport);
  const pieces: TextItem[] = [];
  for (const item of items) {
    if (!('str' in item)) continue;
    if (item.str) pieces.push({ ...item });
    // Words that are copied over the end of a line, or found there, would be one.
    const last = pieces.at(-1);
    if (last && item.hasEOL && !/[\s-]$/.test(last.str)) last.str += ' ';
  }
  const pen = document.createElement('canvas').getContext('2d');
  layer.append(
    ...pieces.map((item) => {
      const family = styles[item.fontName]?.fontFamily || item.fontName || 'sans-serif';
      return pieceOf(item, family, viewport, pen);
    }),
  );
  addBareGround(layer);
  return layer;
}

function pieceOf(
  { str, transform, width }: TextItem,
  family: string,
  viewport: Viewport,
  pen: CanvasRenderingContext2D | null,
): HTMLElement {
  const [a = 0, b = 0, c = 0, d = 0, e = 0, f = 0] = combined(viewport.transform, transform);
  const size = Math.hypot(c, d);
  const angle = Math.atan2(b, a);
  // The file's own font may not be at hand here: the words are stretched to the width that they have in the picture.
  if (pen) pen.font = `${size}px ${family}`;
  const stretch = (width * SCALE) / (pen?.measureText(str).width || width * SCALE) || 1;
  const turn = angle === 0 ? '' : `rotate(${(-angle * 180) / Math.PI}deg) `;
  const piece = document.createElement('span');
  piece.textContent = str;
  Object.assign(piece.style, {
    left: `${e}px`,
    top: `${f - size}px`,
    fontSize: `${size}px`,
    fontFamily: family,
    transform: `${turn}scaleX(${stretch})`,
  });
  return piece;
}

/** Two movements as one, each as PDF writes them. */
function combined([a1 = 0, b1 = 0, c1 = 0, d1 = 0, e1 = 0, f1 = 0]: number[], item: number[]): number[] {
  const [a2 = 0, b2 = 0, c2 = 0, d2 = 0, e2 = 0, f2 = 0] = item;
  return [
    a1 * a2 + c1 * b2,
    b1 * a2 + d1 * b2,
    a1 * c2 + c1 * d2,
    b1 * c2 + d1 * d2,
    a1 * e2 + c1 * f2 + e1,
    b1 * e2 + d1 * f2 + f1,
  ];
}
