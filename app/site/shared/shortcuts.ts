import { handleKey } from './shortcuts/keys';
import { close, open } from './shortcuts/sheet';

/** The keys that open the panels all tools share, and the sheet that lists them. */
export interface ZanShortcuts {
  open(): void;
  close(): void;
}

declare global {
  interface Window {
    ZanShortcuts?: ZanShortcuts;
  }
}

if (!window.ZanShortcuts) {
  window.ZanShortcuts = { open, close };
  document.addEventListener('keydown', handleKey);
}
