import type { CreateAnswerSearch } from './quick-jump/answer-search';
import { createPalette } from './quick-jump/palette';
import { offerVerses } from './quick-jump/verse-fields';

/** The palette of Ctrl+K: jumps to a verse, a Strong's number, a tool or anything that the user has kept, or asks. */
export interface QuickJump {
  /** Shows the palette empty, on its Jump tab; also when it is open. */
  open(): void;
  close(): void;
  /** For other fields in which people ask, or type a verse: they find what the palette finds. */
  createAnswerSearch: CreateAnswerSearch;
}

declare global {
  interface Window {
    QuickJump?: QuickJump;
    /** Only on the split page: opens an address in its active pane. */
    QvQuickJumpNav?(address: string): unknown;
  }
}

if (!window.QuickJump) {
  window.QuickJump = createPalette();
  offerVerses();
}
