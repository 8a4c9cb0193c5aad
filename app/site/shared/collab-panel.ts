import { whileInSession } from '../collab/core/hook';
import { withRoom } from '../collab/core/room';
import type { PanelTab } from '../collab/panel/panel-view';

/** The drawer in which those who study together talk, collect, and see where the others are. */
export interface QvCollabPanel {
  toggle(): void;
  /** Nothing without an active session. */
  open(tab?: PanelTab): void;
  close(): void;
  /** The document in which all write, over the whole window. */
  openFullMirror(): void;
  closeFullMirror(): void;
  /** The same beside a tool. */
  openSplitScreen(): void;
  closeSplitScreen(): void;
}

declare global {
  interface Window {
    QvCollabPanel?: QvCollabPanel;
  }
}

window.QvCollabPanel ??= {
  toggle: () => withRoom(({ panel }) => panel.toggle()),
  open: (tab) => withRoom(({ panel }) => panel.open(tab)),
  close: () => withRoom(({ panel }) => panel.close()),
  openFullMirror: () => withRoom(({ panel }) => panel.openFullMirror()),
  closeFullMirror: () => withRoom(({ panel }) => panel.closeFullMirror()),
  openSplitScreen: () => withRoom(({ panel }) => panel.openSplitScreen()),
  closeSplitScreen: () => withRoom(({ panel }) => panel.closeSplitScreen()),
};

// Once there is a session, the panel follows it, and the user is asked what they bring.
whileInSession(() => {
  void withRoom(() => {});
  return () => {};
});
