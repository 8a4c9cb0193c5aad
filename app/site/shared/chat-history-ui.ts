import { createLibraryDrawer } from '../research/chat-history-ui/drawer';

/** The Research Library: the drawer in which the explorer's stored work is found, filed and opened again. */
export interface ChatHistoryUI {
  open(): void;
  close(): void;
  /** Draws the drawer anew from the library. It does so by itself whenever that changes. */
  render(): void;
}

declare global {
  interface Window {
    ChatHistoryUI?: ChatHistoryUI;
  }
}

let made: ChatHistoryUI | undefined;

function drawer(): ChatHistoryUI | undefined {
  if (document.body) made ??= createLibraryDrawer();
  return made;
}

if (!window.ChatHistoryUI) {
  window.ChatHistoryUI = {
    open: () => drawer()?.open(),
    close: () => made?.close(),
    render: () => drawer()?.render(),
  };
  // The first drawing takes long, with its new styles, templates and dates. The first opening shouldn't wait for that.
  requestIdleCallback(() => drawer()?.render());
}
