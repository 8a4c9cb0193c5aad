import type { Book } from '../lib/bible/books';
import type { VerseRow } from '../lib/bible/verse-text';
import type { Position, RangeEnd } from './core/address';
import type { Place } from './core/references';

/** Where the reader is, and what it is about. Replaced at each deep link: read it at each use, never keep it. */
export interface ReaderState extends Position {
  view: 'read' | 'article';
  /** The verse whose note is open for editing, "JHN.3.16". Whoever is writing there goes on when the page turns by itself. */
  editing: string | null;
  /** The verse whose note will be deleted if the user confirms it. */
  deletingNote: number | null;
}

/** A place to scroll to when the chapter has been drawn. */
export interface ScrollRestore {
  bid: string;
  c: number;
  v: number | null;
  scrollPct: number;
}

export interface DrawingOptions {
  /** The same chapter is drawn again: the text stays where it is. */
  keepSelection?: boolean;
}

/**
 * The reader's names on the page. Other modules call them, and replace some by wrappers of their own, late and in no
 * fixed order; so the reader's own files too call them through the page, every time: `reader.renderRead()`.
 */
export interface ReaderPage {
  state: ReaderState;
  BOOKS: Book[];
  /** The verses of the chapter on screen. */
  curRows: VerseRow[];
  /** Draws the current chapter; with a direction it slides in as a turned page. */
  renderRead(direction?: number | null, options?: DrawingOptions): void;
  selectVerse(verse: number, scroll?: boolean, quiet?: boolean): void;
  renderStudy(): void;
  /** Opens the user's note on a verse of the chapter for editing. */
  editUserNote(verse: number): void;
  goToBook(
    bid: string,
    c?: number,
    v?: number | null,
    restore?: ScrollRestore,
    rangeEnd?: RangeEnd | null,
    others?: Position['others'],
  ): Promise<void>;
  navigate(bid: string, c: number, v?: number | null, direction?: number): Promise<void>;
  prevChap(): void;
  nextChap(): void;
  loadFromHash(): void;
  parseRef(text: string): Place | null;
  bookName(id: string): string;
  joinVerse(tokens: string[]): string;
  /** To be called when something that covers the page opens or closes. */
  updateOverlayChrome(): void;
}

declare global {
  interface Window extends Partial<ReaderPage> {}
}

export const reader = window as Window & ReaderPage;

/** Jumps to a position, with all that is selected there. */
export const goTo = ({ bid, c, v, rangeEnd, others }: Position): Promise<void> =>
  reader.goToBook(bid, c, v, undefined, rangeEnd, others);
