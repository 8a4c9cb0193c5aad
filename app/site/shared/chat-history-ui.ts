import { createLibraryDrawer } from './chat-history-ui/drawer';

/** The Research Library: the drawer in which the explorer's stored work is found, filed and opened again. */
export interface ChatHistoryUI {
  open(): void;
  close(): void;
  /** Draws it anew from the library. It does so by itself whenever that changes. */
  render(): void;
}

declare global {
  interface Window {
    ChatHistoryUI?: ChatHistoryUI;
  }
}

let drawer: ChatHistoryUI | undefined;

window.ChatHistoryUI ??= {
  open() {
    if (!document.body) return;
    drawer ??= createLibraryDrawer();
    drawer.open();
  },
  close: () => drawer?.close(),
  render() {
    if (drawer) drawer.render();
    else drawer = createLibraryDrawer();
  },
};
