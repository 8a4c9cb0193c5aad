import { addressOr, showBlock, showUnavailable } from '../content';
import { markAllNotes } from '../notes/marked-words';
import { watchSelection } from '../notes/selection';
import { contentOf, type Opening, type Place } from '../opening';
import { offerResume, type ProgressKeeper } from '../progress';

/** What lies at most so far below the upper edge counts as in view. */
const EDGE_PX = 60;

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
  const mounting = DocRender.mount(content, { url, fileName, format, textLayer: true });
  const handle = await mounting;
  if (signal.aborted) return handle.destroy();

  const pages = [...content.querySelectorAll<HTMLElement>('.dv-page')];
  const area = content.querySelector<HTMLElement>('.dv-docx-area');
  opening.viewer = { destroy: handle.destroy };
  // Without either, the renderer tells by itself what is wrong.
  if (pages.length === 0 && !area) return;
  markAllNotes(opening);
  if (!opening.isReadOnly) watchSelection(opening);

  const placeInView = (): [locator: string, percent: number] => {
    if (area) {
      const room = content.scrollHeight - content.clientHeight;
      const paragraph = Math.max(1, countPassed([...area.querySelectorAll('p')], content));
      return [String(paragraph), room > 0 ? (content.scrollTop / room) * 100 : 0];
    }
    const page = Math.max(1, countPassed(pages, content));
    return [String(page), (page / pages.length) * 100];
  };
  content.addEventListener('scroll', () => progress.report(...placeInView()), { passive: true, signal });
  progress.show(...placeInView());

  const showPage = (number: number) => {
    const top = pages[number - 1]?.getBoundingClientRect().top;
    if (top !== undefined) content.scrollTop += (top - content.getBoundingClientRect().top) / zoomOf(content);
  };
  opening.viewer = {
    destroy: handle.destroy,
    goTo({ locator, percent }: Place) {
      if (area) content.scrollTop = ((content.scrollHeight - content.clientHeight) * percent) / 100;
      else showPage(Number(locator));
    },
    turn(by) {
      const page = Number(opening.place.locator) || 1;
      if (!area) showPage(Math.min(Math.max(page + by, 1), pages.length));
    },
  };
  offerResume(opening);
}

/** How many of the elements begin above the view's upper edge, or just below it. */
function countPassed(elements: Element[], content: Element): number {
  const edge = content.getBoundingClientRect().top + EDGE_PX;
  // Halving the rest each time: a book has hundreds of pages, and this runs at every scroll.
  let [from, to] = [0, elements.length];
  while (from < to) {
    const middle = (from + to) >> 1;
    if ((elements[middle]?.getBoundingClientRect().top ?? 0) <= edge) from = middle + 1;
    else to = middle;
  }
  return from;
}

/** Boxes are measured as they show, but scrolling counts in the element's own measure. */
function zoomOf(element: Element): number {
  return (element as { currentCSSZoom?: number }).currentCSSZoom ?? 1;
}
