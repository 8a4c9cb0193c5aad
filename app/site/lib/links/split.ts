/** Shows this page beside another. From a pane, the split view that is open takes them: not a second one inside it. */
export function openInSplit(beside: string): void {
  const here = location.pathname + location.search + location.hash;
  window.top?.location.assign(`/split/#L=${encodeURIComponent(here)}&R=${encodeURIComponent(beside)}`);
}
