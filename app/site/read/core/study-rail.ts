const LOOK_AGAIN_MS = 300;

/**
 * Calls back whenever the reader has filled its study rail, which may take away what add-ons have put there. Their own
 * changes count too, so an add-on that finds everything in place must leave it so.
 */
export function watchStudyRail(onChange: (pane: HTMLElement) => void): void {
  const pane = document.getElementById('studyPane');
  if (pane) new MutationObserver(() => onChange(pane)).observe(pane, { childList: true });
  else setTimeout(watchStudyRail, LOOK_AGAIN_MS, onChange);
}
