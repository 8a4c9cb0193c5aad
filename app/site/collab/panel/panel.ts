import type { QvCollabPanel } from '../../shared/collab-panel';
import { holdWindow } from '../core/drafts';
import { whileInSession } from '../core/hook';
import { type MountedPanel, mountPanel } from './mounted-panel';

/** The panel through all sessions of the page: each has one of its own, which comes and goes with it. */
export function createPanel(): QvCollabPanel {
  let mounted: MountedPanel | undefined;
  holdWindow();
  whileInSession((collab) => {
    const panel = mountPanel(collab);
    mounted = panel;
    return () => {
      panel.remove();
      mounted = undefined;
    };
  });
  return {
    toggle: () => (mounted?.isOpen() ? mounted.close() : mounted?.open()),
    open: (tab) => mounted?.open(tab),
    close: () => mounted?.close(),
    openFullMirror: () => mounted?.openFullPage(),
    closeFullMirror: () => mounted?.closeFullPage(),
    openSplitScreen: () => mounted?.openSplitScreen(),
    closeSplitScreen: () => mounted?.closeSplitScreen(),
  };
}
