import type { QvCollabPanel } from '../../shared/collab-panel';
import { type MountedPanel, mountPanel } from './mounted-panel';

/** The panel through all sessions of the page: each has one of its own, which comes and goes with it. */
export function createPanel(): QvCollabPanel {
  const collab = window.QvCollab;
  let mounted: MountedPanel | undefined;

  function mount(): MountedPanel | undefined {
    if (collab?.isActive()) mounted ??= mountPanel(collab);
    return mounted;
  }
  function begin(): void {
    if (mounted) mounted.load();
    else mount();
  }

  collab?.on('session_started', begin);
  collab?.on('session_joined', begin);
  collab?.on('session_rejoined', begin);
  collab?.on('session_cleared', () => {
    mounted?.remove();
    mounted = undefined;
  });
  mount();
  return {
    toggle: () => (mounted?.isOpen() ? mounted.close() : mount()?.open()),
    open: (tab) => mount()?.open(tab),
    close: () => mounted?.close(),
  };
}
