import type { Book } from '../../lib/bible/books';
import type { VerseRow } from '../../lib/bible/verse-text';
import type { TopicMatch } from '../../topics/core/search';
import type { TypedRef } from '../study/references';
import type { MODE_CONFIG, Mode } from './mode-table';

export interface ModeOptions {
  /** The mode's input gets the focus when the mode changes, unless this says otherwise. */
  focus?: boolean;
  /** False leaves the address alone. */
  url?: boolean;
  /** The banner is drawn when the mode changes, unless this says otherwise. */
  renderBanner?: boolean;
  /** The switch follows the address, and so adds no entry to the history. */
  initial?: boolean;
  /** Who asks, for those who wrap this. */
  source?: string;
}

/** The six modes on the one command bar. */
export interface ExplorerModes {
  modes: typeof MODE_CONFIG;
  getMode(): Mode;
  /** Takes "history" as well as "mode:history", and never runs a query. False for a name that is no mode's. */
  setMode(mode: string, options?: ModeOptions): boolean;
  /** Hears of every real change; returns what unregisters it. */
  onChange(listener: (mode: Mode, previous: Mode) => void): () => void;
  /** True when the mode's module has taken the query; false also while it waits for that module. */
  runCurrent(q: string): boolean;
  focusCurrentInput(): void;
  /** Shows a question in the command bar, which is the one form of all modes. It isn't run. */
  setQuery(q: string): void;
  /** Empties the command bar and gives it the focus, and takes the last question out of the address. */
  askAnew(): void;
  syncFromUrl(): Mode;
  /** Fulfils when all modules are there and the address has chosen the mode. */
  whenReady(): Promise<true>;
}

/** The plain search of the Bible's text. */
export interface QvKjvSearch {
  version: 1;
  /** Searches for the query, or else for the command bar's. */
  run(q?: string): void;
  /** Draws what was found; never searches. */
  render(): void;
  clear(): void;
}

/** What the page has published before any shared module runs. */
export interface ExplorerPage {
  ExplorerModes: ExplorerModes;
  QvKjvSearch: QvKjvSearch;
  /** Shows a verse within its chapter, in a panel over the page. */
  openVersePanel(ref: string, bookId: string, chapter: number | string, verse: number | string): void;
  closeVersePanel(): void;
  /** Draws Standard AI's answer again, unless it is coming, has failed, or another mode has its place. */
  renderConvoShellIfIdle(): void;
  /** What Standard AI would find for a question beside its answer, for the modes that have none: cards to draw. */
  foundFor(q: string): unknown;
  /** The matches of the topic preview that is on the page. */
  __expLastMatches?: TopicMatch[];

  _expLoadMeta(): Promise<Book[]>;
  /** A book's verses; null for a code that is no book's. */
  _expLoadBookVerses(id: string): Promise<VerseRow[] | null>;
  /** These two know only the books that have been loaded. */
  _expVerseText(id: string, chapter: number, verse: number): string;
  _expChapterRows(id: string, chapter: number): VerseRow[];
  _expBookName(id: string): string;
  _expResolveTypedRef(text: string): TypedRef | null;
}

declare global {
  interface Window extends Partial<ExplorerPage> {}
}

export const explorer = window as Window & ExplorerPage;
