import { escapeHtml } from '../lib/basics/markup';
import { BOOK_ALIASES } from './book-codes/aliases';

/** Older book codes, and what people write for a book of the Bible. */
export interface BibleUtils {
  _v: 1;
  esc(value: unknown): string;
  LEGACY_TO_USFM: Record<string, string>;
  /** The standard code for an older one; any other code as it is. */
  canonizeId(code: string): string;
  /** Lower-case book names and abbreviations with the code each stands for. */
  BOOK_ALIASES: Record<string, string>;
}

declare global {
  interface Window {
    BibleUtils?: BibleUtils;
  }
}

const LEGACY_TO_USFM: Record<string, string> = { EZE: 'EZK', NAH: 'NAM' };

if (window.BibleUtils?._v !== 1) {
  window.BibleUtils = {
    _v: 1,
    esc: (value) => escapeHtml(String(value ?? '')),
    LEGACY_TO_USFM,
    canonizeId: (code) => (Object.hasOwn(LEGACY_TO_USFM, code) && LEGACY_TO_USFM[code]) || code,
    BOOK_ALIASES,
  };
}
