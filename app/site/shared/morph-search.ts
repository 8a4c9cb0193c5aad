import { createMorphSearch } from '../read/morph-search/drawer';
import type { MorphSearchResult, Scope } from '../read/morph-search/results';

/** The drawer that finds the verses in which a word of the original languages stands, by its Strong's number. */
export interface QvMorphSearch {
  open(): void;
  close(): void;
  /** Searches when the user has stopped typing. */
  _onInput(): void;
  _setScope(scope: Scope): void;
  _doSearch(): Promise<void>;
  _renderResults(results: MorphSearchResult[], number: string): void;
  _goto(book: string, chapter: number, verse: number): void;
}

declare global {
  interface Window {
    QvMorphSearch?: QvMorphSearch;
  }
}

window.QvMorphSearch = createMorphSearch();
