import { goWithPlace } from './held-place';

/** Shows this page beside another. From a pane, the split view that is open takes them: not a second one inside it. */
export function openInSplit(beside: string): void {
  const here = location.pathname + location.search + location.hash;
  const address = `/split/#L=${encodeURIComponent(here)}&R=${encodeURIComponent(beside)}`;
  goWithPlace(address, { L: history.state });
}
