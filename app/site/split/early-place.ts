/**
 * When the split page is loaded anew, the browser forgets what the history entries of its panes held, such as how far a
 * chapter was scrolled. The split page has kept it, and a pane's page has it back before its other scripts ask.
 */
if (window.frameElement && history.state === null) {
  const held = window.parent.QvSplit?.takeHeld(window);
  if (held) history.replaceState(held, '');
}
