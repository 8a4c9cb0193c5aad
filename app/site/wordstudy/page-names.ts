import type { Guide } from './browse/view-state';
import type { Dictionary, WordStudyEntry } from './dictionary';

/** What other modules read, call and wrap. */
export interface WordStudyPage {
  WS_DATA: Dictionary;
  /** The entry that was shown last, whatever view has followed it. */
  CURRENT_ENTRY: WordStudyEntry | undefined;
  /** Draws the left rail and the current view. */
  render(): void;
  loadEntry(id: string): void;
}

/** What the page's own controls do. */
export interface WordStudyControls {
  goHome(): void;
  selectCat(cat: string): void;
  selectLetter(letter: string): void;
  onSearch(text: string): void;
  setLang(lang: string): void;
  showFM(guide: Guide): void;
  navBack(): void;
  sendEntryToBuilder(headword: string): void;
  wsShareEntry(): Promise<void>;
  wsExportMarkdown(): Promise<void>;
  wsExportPdf(): Promise<void>;
  wsSpeakWord(button: HTMLButtonElement, text: string): void;
  wsNoteInput(text: string): void;
  wsSaveNote(): void;
  wsClearNote(): void;
}

declare global {
  interface Window extends Partial<WordStudyPage> {}
}

/** Any of them may be replaced by a wrapper, so the page's own files too call them through the page: `page.render()`. */
export const page = window as unknown as WordStudyPage & WordStudyControls;
