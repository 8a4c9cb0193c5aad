import { elementById } from '../lib/page/page';
import { redraw } from '../lib/ui/overlays/layers';
import { closeRails } from '../lib/ui/rails';
import { loadingState } from '../lib/ui/states';

/** The content area shows one view, a function of the page's state. */
type View = () => unknown;

let shown: View | undefined;

/**
 * Shows a view, and gives the question to ask after every wait: whether it is still the one on screen. Whatever the user
 * does next shows a view of its own, so only the latest search, page or scope goes on to paint.
 */
export function show(view: View): () => boolean {
  const turn = () => view();
  shown = turn;
  repaint();
  return () => shown === turn;
}

/**
 * Shows a view that is read from its top, and takes the place of all that was there. Gives the same question as `show`.
 */
export function showAnew(view: View): () => boolean {
  closeRails();
  // The heatmap's cells go from under the pointer without hearing it leave, so their tooltip is hidden here.
  elementById('hmTooltip').hidden = true;
  elementById('main').scrollTop = 0;
  return show(view);
}

export function showLoader(line: string): () => boolean {
  return showAnew(() => loadingState(line));
}

/** Draws the view again. For whatever has changed that it may show. */
export function repaint(): void {
  redraw(shown?.(), elementById('content'));
}
