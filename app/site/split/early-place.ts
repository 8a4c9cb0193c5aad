import { takeHeldPlace } from '../lib/links/held-place';

/**
 * When the split page is loaded anew, the browser forgets what the history entries of its panes held, such as how far a
 * chapter was scrolled. The split page has kept it, and a pane's page has it back before its other scripts ask. So has a
 * page that goes into the split view, or comes out of it.
 */
if (history.state === null) {
  const held = window.frameElement ? window.parent.QvSplit?.takeHeld(window) : takeHeldPlace();
  if (held) history.replaceState(held, '');
}
