import type { ReaderConfig } from '../academy/reader/opening';
import { openReader } from '../academy/reader/reader';

/** The full-screen reader of the academy's library. One item is open at a time. */
export interface JXLibraryReader {
  open(config: ReaderConfig): void;
  close(): void;
  /** Whether the page has all that the reader needs for documents. */
  available(): boolean;
}

declare global {
  interface Window {
    JXLibraryReader?: JXLibraryReader;
  }
}

function createReader(): JXLibraryReader {
  let closeOpen = () => {};
  return {
    open(config) {
      if (!config?.item || !config.asset) {
        return console.warn('[Library reader] An item and one of its assets are needed.');
      }
      if (!window.JXLibrary) return console.warn('[Library reader] The page has to load the library first.');
      closeOpen();
      closeOpen = openReader(config);
    },
    close: () => closeOpen(),
    available: () => Boolean(window.DocRender && window.JXLibrary),
  };
}

window.JXLibraryReader ??= createReader();
