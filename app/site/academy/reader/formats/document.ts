import { clamp } from '../../../lib/basics/values';
import { addressOr, showBlock, showUnavailable } from '../content';
import { markAllNotes } from '../notes/marked-words';
import { watchSelection } from '../notes/selection';
import { contentOf, type Opening, type Viewer } from '../opening';
import { offerResume, type ProgressKeeper } from '../progress';

/** What lies at most so far below the upper edge counts as in view. */
const EDGE_PX = 60;

/** How a document that shows is read: where the reader is in it, and how to get elsewhere. */
interface Reading extends Pick<Viewer, 'goTo' | 'turn'> {
  placeInView(): [locator: string, percent: number];
}

/** PDF and Word files. */
export async function showDocument(opening: Opening, progress: ProgressKeeper): Promise<void> {
  const { DocRender } = window;
  const { format, asset, item, signal } = opening;
  if (!DocRender) {
    return showUnavailable(opening, 'The document renderer is unavailable in this browser.');
  }
  showBlock(opening, { message: 'Loading document...' });
  const url = await addressOr(opening, 'this document', () => void showDocument(opening, progress));
  if (!url) return;
  const content = contentOf(opening);
  const fileName = asset.label || `${item.title || 'document'}.${format}`;
  const { destroy } = await DocRender.mount(content, { url, fileName, format, textLayer: true });
  if (signal.aborted) return destroy();
  const reading = readingIn(content);
  opening.viewer = { ...reading, destroy };
  // Without pages or text, the renderer tells by itself what is wrong.
  if (!reading) return;
  markAllNotes(opening);
  if (!opening.isReadOnly) watchSelection(opening);
  const report = () => progress.report(...reading.placeInView());
  content.addEventListener('scroll', report, { passive: true, signal });
  progress.show(...reading.placeInView());
  offerResume(opening);
}

function readingIn(content: HTMLElement): Reading | undefined {
  const text = content.querySelector('.dv-docx-area');
  if (text) return textReading(content, [...text.querySelectorAll('p')]);
  const pages = [...content.querySelectorAll('.dv-page')];
  return pages.length > 0 ? pageReading(content, pages) : undefined;
}

function textReading(content: HTMLElement, paragraphs: Element[]): Reading {
  const room = () => content.scrollHeight - content.clientHeight;
  return {
    placeInView() {
      const percent = room() > 0 ? (content.scrollTop / room()) * 100 : 0;
      return [String(lastPassed(paragraphs, content)), percent];
    },
    goTo({ percent }) {
      content.scrollTop = (room() * percent) / 100;
    },
  };
}

function pageReading(content: HTMLElement, pages: Element[]): Reading {
  const show = (number: number) => {
    const top = pages[number - 1]?.getBoundingClientRect().top;
    if (top !== undefined) content.scrollTop += (top - content.getBoundingClientRect().top) / zoomOf(content);
  };
  return {
    placeInView() {
      const page = lastPassed(pages, content);
      return [String(page), (page / pages.length) * 100];
    },
    goTo: ({ locator }) => show(Number(locator)),
    turn: (by) => show(clamp(lastPassed(pages, content) + by, 1, pages.length)),
  };
}

/** The last element that begins above the view's upper edge, or just below it, counted from 1. */
function lastPassed(elements: Element[], content: Element): number {
  const edge = content.getBoundingClientRect().top + EDGE_PX;
  // Halving the rest each time: a book has hundreds of pages, and this runs at every scroll.
  let [from, to] = [0, elements.length];
  while (from < to) {
    const middle = (from + to) >> 1;
    if ((elements[middle]?.getBoundingClientRect().top ?? 0) <= edge) from = middle + 1;
    else to = middle;
  }
  return Math.max(1, from);
}

/** Boxes are measured as they show, but scrolling counts in the element's own measure. */
function zoomOf(element: Element): number {
  return (element as { currentCSSZoom?: number }).currentCSSZoom ?? 1;
}
