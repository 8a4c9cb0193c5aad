export function isFramed(): boolean {
  return window.top !== window;
}

/** The page is a pane of the split view. A link followed inside a pane drops the parameter that says so. */
export function isEmbeddedInSplit(): boolean {
  if (/[?&]embed=split\b/.test(location.search)) return true;
  if (!isFramed()) return false;
  return /^\/split(\/|$)/.test(topPath()) || /^https?:\/\/[^/]+\/split/.test(document.referrer);
}

function topPath(): string {
  try {
    return window.top?.location.pathname ?? '';
  } catch {
    // It is of another origin.
    return '';
  }
}
