import { whenParsed } from '../lib/page/page';
import { createPassageGuide, startWithAddress } from '../research/passage-guide/controller';

/** The explorer's Passage Guide: a study guide to one passage, in ten sections. */
export interface PassageGuide {
  /** Builds the panel, once, in the host or in `pg-panel-host`. */
  mount(host?: HTMLElement | null): HTMLElement | null;
  /** Shows the panel, and runs the reference if there is one. */
  open(ref?: string): void;
  close(): void;
  toggle(force?: boolean): void;
  isOpen(): boolean;
}

declare global {
  interface Window {
    PassageGuide?: PassageGuide;
  }
}

if (!window.PassageGuide) {
  window.PassageGuide = createPassageGuide();
  whenParsed(startWithAddress);
}
