import { addComparePanel, toggleVersion } from '../read/compare-panel/panel';

/** Shows the reader's selected verse in other translations, in a box of the study rail. */
export interface QvComparePanel {
  /** Adds a translation to the chosen ones, or takes it away. */
  toggleVersion(id: string): void;
}

declare global {
  interface Window {
    QvComparePanel?: QvComparePanel;
  }
}

window.QvComparePanel = { toggleVersion };
addComparePanel();
