import { createLibraryDrawer } from './chat-history-ui/drawer';
import { warmUp } from './chat-history-ui/row-view';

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
  // New styles make the browser go over the whole page, which the first opening shouldn't have to wait for.
  requestIdleCallback(() => {
    drawer();
    warmUp();
  });
}
