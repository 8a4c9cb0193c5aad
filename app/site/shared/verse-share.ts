import { share } from '../verses/verse-share/share';

/** Makes a picture of a verse, to be sent to others. */
export interface QvVerseShare {
  /** Hands the picture to the system's share sheet, or the text alone where it takes no files; else saves it. */
  share(ref: string, text: string): void;
}

declare global {
  interface Window {
    QvVerseShare?: QvVerseShare;
  }
}

window.QvVerseShare = { share };
