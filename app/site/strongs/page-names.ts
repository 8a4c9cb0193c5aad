/**
 * The page's functions for other modules. Some replace them by wrappers of their own; so the page's own files too call
 * them through the page, every time: `strongs.applyScope()`.
 */
export interface StrongsPage {
  /** Opens an entry above its occurrences. Fulfils when they are painted, or when a later search has overtaken it. */
  loadStrong(sid: string): Promise<void>;
  /** Narrows the occurrences to the scope and fulfils when their first page is painted. A wrapper hands that back. */
  applyScope(): Promise<void>;
  /** Searches as the search box does. */
  doSearch(text: string): Promise<void>;
}

declare global {
  interface Window extends Partial<StrongsPage> {}
}

export const strongs = window as Window & StrongsPage;
