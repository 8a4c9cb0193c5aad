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

/** The same for a view that is read from its top, and takes the place of all that was there. */
export function showAnew(view: View): () => boolean {
  closeRails();
  // A cell that goes from under the pointer doesn't hear it leave.
  elementById('hmTooltip').hidden = true;
  elementById('main').scrollTop = 0;
  return show(view);
}

export function showLoader(line: string): () => boolean {
  return showAnew(() => loadingState(line));
}

/** For whatever has changed that the view may show. */
export function repaint(): void {
  redraw(shown?.(), elementById('content'));
}
