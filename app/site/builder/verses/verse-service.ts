import { type Book, bookById, books } from '../../lib/bible/books';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { type VerseRow, verseText } from '../../lib/bible/verse-text';
import { displayRef, findRefsInText, type ParsedRef, parseRef } from './references';

/** A book's texts, by chapter and verse. */
export type VerseTree = Record<number, Record<number, string>>;
export type VerseLookup = { ref: string; text: string; parsed: ParsedRef } | { error: string };

/** The builder's one source of references and their texts. Nothing of it ever rejects. */
export interface VerseService {
  loadBooks(): Promise<Book[]>;
  /** A book's texts; nothing where they can't be had, and then the next call tries anew. */
  loadBookVerses(id: string): Promise<VerseTree | null>;
  parseRef: typeof parseRef;
  /** A verse of a book that is loaded. */
  verseText(id: string, chapter: number, verse: number): string | null;
  /** Finds a verse. The answer's `ref` is the form in which verses are stored, and known again. */
  fetchVerse(ref: string): Promise<VerseLookup>;
  findRefsInText: typeof findRefsInText;
  booksById: typeof bookById;
  all(): Book[];
}

const TIMEOUT_MS = 12_000;

export function createVerseService(): VerseService {
  const loader = createVerseLoader('/sermon/', { timeoutMs: TIMEOUT_MS });
  const trees = new Map<string, VerseTree>();

  async function loadBookVerses(id: string): Promise<VerseTree | null> {
    const rows = await loader.load(id).catch(() => undefined);
    if (rows && !trees.has(id)) trees.set(id, treeOf(rows));
    return trees.get(id) ?? null;
  }

  async function fetchVerse(ref: string): Promise<VerseLookup> {
    const parsed = parseRef(ref);
    if (!parsed) return { error: 'Could not parse reference.' };
    const { id, c, v, v2 } = parsed;
    const chapter = (await loadBookVerses(id))?.[c] ?? {};
    const count = Math.max(v, v2 ?? v) - v + 1;
    const text = Array.from({ length: count }, (_, step) => chapter[v + step])
      .filter(Boolean)
      .join(' ');
    return text ? { ref: displayRef(parsed), text, parsed } : { error: 'Verse not found.' };
  }

  return {
    loadBooks: async () => books,
    loadBookVerses,
    parseRef,
    verseText: (id, chapter, verse) => trees.get(id)?.[chapter]?.[verse] || null,
    fetchVerse,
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
