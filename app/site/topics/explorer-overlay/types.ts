export type OverlayTab = 'search' | 'compare' | 'xref' | 'mem' | 'journal';

/** Draws a tab at once. Each showing gets a new box, so what comes late goes into one that nobody sees. */
export type ShowTab = (box: HTMLElement) => void;

/** The slide-in panel with topics, cross-references, verses to compare and to learn, and the journal. */
export interface ZanExplorerOverlay {
  /**
   * Opens on a topic, on a tab, or where it was left. The tab is drawn when this returns: for cross-references, fill
   * `#eovXrIn` and click `#eovXrGo`. `record` is the id of a journal note, or a verse to learn: the promise is fulfilled when
   * that is shown, or surely isn't there.
   */
  open(options?: { topic?: string; tab?: OverlayTab; record?: string }): Promise<void>;
  close(): void;
  toggle(): void;
  openTopic(name: string): void;
  /** Like the others below, it takes a reference as people write it: "John 3:16". */
  sendToBible(ref: string): void;
  sendToBuilder(ref: string): void;
  /** Whether the verse was added. */
  addToCompare(ref: string): Promise<boolean>;
  addToMemorize(ref: string): void;
}

declare global {
  interface Window {
    ZanExplorerOverlay?: ZanExplorerOverlay;
  }
}
