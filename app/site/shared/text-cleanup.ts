import { clean, cleanHtml } from '../research/text-cleanup/repairs';

/** Repairs scanned texts for display: broken words, odd spaces, stray marks. The stored text stays as it is. */
export interface QVTextCleanup {
  clean(text: string): string;
  /** Repairs a search snippet, whose `<b>` highlights stay untouched. */
  cleanHtml(snippet: string): string;
}

declare global {
  interface Window {
    QVTextCleanup?: QVTextCleanup;
  }
}

window.QVTextCleanup = { clean, cleanHtml };
