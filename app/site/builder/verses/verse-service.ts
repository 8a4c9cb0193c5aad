import { missingIn } from '../../lib/bible/absent-books';
import { askedPassages } from '../../lib/bible/asked';
import { type Book, bookById, books } from '../../lib/bible/books';
import { versesOf } from '../../lib/bible/passage';
import {
  type BookPassage,
  byChapter,
  missingOf,
  writePassage,
  writePassages,
} from '../../lib/bible/references';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { numberedText, runningText, type VerseRow, verseText } from '../../lib/bible/verse-text';
import type { VerseQuote } from '../core/types';
import { findRefsInText, type ParsedRef, parsedOf, parseRef } from './references';

/** A book's texts, by chapter and verse. */
export type VerseTree = Record<number, Record<number, string>>;
/** What a reference names, as a document quotes it: each passage by itself, with the verses it leaves out, and all as one. */
export interface Quotes {
  quotes: VerseQuote[];
  asOne: VerseQuote;
}
export type QuoteLookup = Quotes | { error: string };
export type VerseLookup = { ref: string; text: string; parsed: ParsedRef } | { error: string };

/** The builder's one source of references and their texts. Nothing of it ever rejects. */
export interface VerseService {
  loadBooks(): Promise<Book[]>;
  /** A book's texts; nothing where they can't be had, and then the next call tries anew. */
  loadBookVerses(id: string): Promise<VerseTree | null>;
  parseRef: typeof parseRef;
  /** A verse of a book that is loaded. */
  verseText(id: string, chapter: number, verse: number): string | null;
  /** Finds a passage. The answer's `ref` is the form in which verses are stored, and known again. */
  fetchVerse(ref: string): Promise<VerseLookup>;
  /** Finds what a document shall quote: of a list every passage, and of a longer one the verses told apart. */
  fetchQuotes(refs: string): Promise<QuoteLookup>;
  findRefsInText: typeof findRefsInText;
  booksById: typeof bookById;
  all(): Book[];
}

const TIMEOUT_MS = 12_000;
const UNREADABLE = 'Could not parse reference.';
const NOT_FOUND = 'Verse not found.';

export function createVerseService(): VerseService {
  const loader = createVerseLoader('/sermon/', { timeoutMs: TIMEOUT_MS });
  const trees = new Map<string, VerseTree>();

  async function loadBookVerses(id: string): Promise<VerseTree | null> {
    const rows = await loader.load(id).catch(() => undefined);
    if (rows && !trees.has(id)) trees.set(id, treeOf(rows));
    return trees.get(id) ?? null;
  }

  async function rowsOf(passage: BookPassage): Promise<VerseRow[]> {
    const rows = await loader.load(passage.book.id).catch(() => []);
    return versesOf(rows, passage);
  }

  async function fetchVerse(ref: string): Promise<VerseLookup> {
    const [passage, another] = askedPassages(ref);
    if (!passage || another) return { error: UNREADABLE };
    const missing = missingOf([passage]);
    if (missing) return { error: missing };
    const text = runningText(await rowsOf(passage));
    return text ? { ref: writePassage(passage), text, parsed: parsedOf(passage) } : { error: NOT_FOUND };
  }

  async function fetchQuotes(refs: string): Promise<QuoteLookup> {
    const passages = askedPassages(refs);
    const missing = missingIn(refs, passages);
    if (missing) return { error: missing };
    if (passages.length === 0) return { error: UNREADABLE };
    const found = await Promise.all(
      passages.map(async (passage) => ({ passage, book: passage.book.name, rows: await rowsOf(passage) })),
    );
    if (found.some(({ rows }) => rows.length === 0)) return { error: NOT_FOUND };
    const quoteOf = (some: BookPassage[]): VerseQuote => ({
      ref: writePassages(some),
      txt: numberedText(...found.filter(({ passage }) => some.includes(passage))),
    });
    return { quotes: byChapter(passages).map(quoteOf), asOne: quoteOf(passages) };
  }

  return {
    loadBooks: async () => books,
    loadBookVerses,
    parseRef,
    verseText: (id, chapter, verse) => trees.get(id)?.[chapter]?.[verse] || null,
    fetchVerse,
    fetchQuotes,
    findRefsInText,
    booksById: bookById,
    all: () => books,
  };
}

function treeOf(rows: VerseRow[]): VerseTree {
  const tree: VerseTree = {};
  for (const [c, v, tokens] of rows.filter((row) => Array.isArray(row))) {
    tree[c] ??= {};
    tree[c][v] = Array.isArray(tokens) ? verseText(tokens) : String(tokens ?? '');
  }
  return tree;
}
