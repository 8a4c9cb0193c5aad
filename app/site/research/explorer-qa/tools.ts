/*
 * Answers the model's four kinds of lookup in the Bible: a word search, a passage, its
 * cross-references and lexicon entries. Arguments arrive untyped, so each tool first turns them
 * into trimmed text or a bounded number, then loads what it needs through the `BibleSources` it
 * was given. Input that can't be used or finds nothing resolves to an `error` or a note that the
 * model can read. A failed load rejects instead, and the chat loop turns that into an error
 * result. Nothing is cached here: each call asks the sources again.
 */
import { type Book, books } from '../../lib/bible/books';
import type { Language, Lexicon, LexiconEntry } from '../../lib/bible/concordance';
import { fold, parseStrongsId, type StrongsId } from '../../lib/bible/lexicon';
import { versesOf } from '../../lib/bible/passage';
import { type BookPassage, readBookPassage, writePassage } from '../../lib/bible/references';
import { runningText, type VerseRow, verseText } from '../../lib/bible/verse-text';
import { xrefsOf } from '../../topics/core/citations';
import type { CrossReferences } from '../../topics/core/topic-files';
import { searchVerses } from './search-verses';

/** What the model asked for: any member may be missing, or of any type. */
type ToolArguments = Record<string, unknown>;
/** What a tool found, or an `error` that says why nothing. */
export type ToolResult = Record<string, unknown>;
/** What the model may call. It rejects when its data can't be had. */
export type Tool = (args: ToolArguments) => Promise<ToolResult>;
/** The tools by the names that the service declares to the model. */
export type Tools = Record<'search_kjv' | 'get_passage' | 'get_xrefs' | 'get_strongs', Tool>;

/**
 * Where the data comes from. The tools hold no paths of their own, so a test can swap a single
 * loader.
 */
export interface BibleSources {
  loadBook(id: string): Promise<VerseRow[]>;
  /**
   * Null means that there is no table, which the tool reports as an error; an empty table merely
   * yields a note.
   */
  loadXrefs(): Promise<CrossReferences | null>;
  loadLex(language: Language): Promise<Lexicon>;
}

const MAX_PASSAGE = 50;
/**
 * Counts over both lexicons together, not for each.
 */
const MAX_ENTRIES = 8;

export function createTools(sources: BibleSources): Tools {
  /** What the two tools do that take a reference. */
  async function atReference(reference: string, find: (passage: BookPassage) => Promise<ToolResult>) {
    if (!reference) return { error: 'reference required' };
    const passage = readBookPassage(reference);
    return passage ? find(passage) : { error: `Could not parse reference: ${reference}` };
  }

  return {
    async search_kjv({ query: asked, limit }) {
      const query = textOf(asked).toLowerCase();
      if (!query) return { error: 'query required' };
      // `searchVerses` compares with verses in lower case, so the query has to be lowered before
      // it gets here.
      const hits = searchVerses(await loadAllBooks(sources), query);
      // The total is counted before the cut, so the model can tell that there are more verses than
      // it sees.
      return { results: hits.slice(0, limitOf(limit, 20, 40)), total_matches: hits.length, query };
    },
    // The text as asked goes along too, so that an error can quote it.
    get_passage: ({ reference }) =>
      atReference(textOf(reference), (passage) => passageAt(sources, passage, textOf(reference))),
    get_xrefs: ({ reference, limit }) =>
      atReference(textOf(reference), (passage) => xrefsAt(sources, passage, limitOf(limit, 15, 30))),
    async get_strongs({ word: asked }) {
      const word = textOf(asked);
      if (!word) return { error: 'word required' };
      // Only a G or H with one to four digits is a number. Anything else, such as "grace" or "G",
      // leaves `number` falsy and is searched as a word.
      const number = /^[GH]\d{1,4}$/i.test(word) && parseStrongsId(word);
      return number ? entryNumbered(sources, number) : entriesFor(sources, word);
    },
  };
}

/** The books that could be had; only when there is none has the load failed. */
async function loadAllBooks({ loadBook }: BibleSources): Promise<[Book, VerseRow[]][]> {
  const requests = books.map(async (book): Promise<[Book, VerseRow[]]> => [book, await loadBook(book.id)]);
  const outcomes = await Promise.allSettled(requests);
  const loaded = outcomes.flatMap((outcome) => (outcome.status === 'fulfilled' ? [outcome.value] : []));
  // These requests have already failed, so nothing is loaded twice: waiting for them again just
  // rejects with the error of the first book.
  return loaded.length > 0 ? loaded : Promise.all(requests);
}

async function passageAt(
  { loadBook }: BibleSources,
  passage: BookPassage,
  asked: string,
): Promise<ToolResult> {
  const { book } = passage;
  const rows = versesOf(await loadBook(book.id), passage);
  // A reference can be well formed and still lead nowhere, such as John 3:99.
  if (rows.length === 0) return { error: `No verses found for ${asked}` };
  const verses = rows.slice(0, MAX_PASSAGE).map(([chapter, verse, tokens]) => ({
    ref: `${book.name} ${chapter}:${verse}`,
    verse,
    text: verseText(tokens),
  }));
  // The note is one more item in the list and has no `ref` or `verse`, so a reader of the list
  // can't count on these.
  const note = rows.length > MAX_PASSAGE ? [{ note: `(truncated at ${MAX_PASSAGE} verses)` }] : [];
  return { passage: [...verses, ...note], reference: writePassage(passage) };
}

async function xrefsAt(
  { loadBook, loadXrefs }: BibleSources,
  passage: BookPassage,
  limit: number,
): Promise<ToolResult> {
  const all = await loadXrefs();
  if (!all) return { error: 'Cross-reference data not loaded.' };
  const reference = writePassage(passage);
  const cited = xrefsOf(all, passage);
  // No citations is a valid outcome, not an error, so the reference still comes back.
  if (cited.length === 0)
    return { reference, xrefs: [], note: 'No cross-references indexed for this verse.' };

  const withText = async (citation: BookPassage) => ({
    ref: writePassage(citation),
    text: runningText(versesOf(await loadBook(citation.book.id), citation)),
  });
  // The limit is applied before whole chapters are dropped, and citations without text go after
  // that. So fewer than `limit` may come back even when more are indexed.
  const verses = cited.slice(0, limit).filter(({ v }) => v !== null);
  // One book that fails to load rejects the whole call, unlike in the search, which goes on with
  // the other books.
  return { reference, xrefs: (await Promise.all(verses.map(withText))).filter(({ text }) => text) };
}

async function entryNumbered(
  { loadLex }: BibleSources,
  { id, language, number }: StrongsId,
): Promise<ToolResult> {
  // A lexicon covers one language, and its keys are the numbers without the letter.
  const entry = (await loadLex(language))[number];
  return entry
    ? { ...summaryOf(id, entry), derivation: entry.derivation ?? '' }
    : { error: `No entry for ${id}` };
}

/** Finds a word in the lexicons, by an English rendering or the transliteration's beginning. Greek comes first. */
async function entriesFor({ loadLex }: BibleSources, word: string): Promise<ToolResult> {
  const wanted = word.toLowerCase();
  const letters = lettersOf(word);
  // The check for empty letters matters: each string starts with the empty one, so a word in Greek
  // script would otherwise match every entry.
  const fits = ({ kjv = '', translit = '' }: LexiconEntry) =>
    kjv.toLowerCase().includes(wanted) || (letters !== '' && lettersOf(translit).startsWith(letters));
  const search = async (language: Language) =>
    Object.entries(await loadLex(language))
      .filter(([, entry]) => fits(entry))
      .map(([number, entry]) => summaryOf(language + number, entry));

  // The order is that of the array, whichever lexicon loads first. Eight or more Greek matches
  // therefore leave no room for Hebrew ones.
  const matches = (await Promise.all([search('G'), search('H')])).flat().slice(0, MAX_ENTRIES);
  return matches.length > 0 ? { query: word, matches } : { error: `No Strong's entry matches "${word}"` };
}

/** A word's letters alone. One with an accent counts as the letter: "agape" has to find "agápē". */
function lettersOf(text: string): string {
  return fold(text).replace(/[^a-z]/g, '');
}

/**
 * The fields that both lookups share. `derivation` is added only for a lookup by number, which
 * keeps lists short.
 */
function summaryOf(number: string, { lemma, translit, kjv, def }: LexiconEntry) {
  return { number, lemma, translit, kjv, definition: def };
}

/**
 * Null and undefined become the empty string, which callers take as missing; the number 7 becomes
 * "7".
 */
function textOf(value: unknown): string {
  return String(value ?? '').trim();
}

/**
 * Text such as "2" counts as a number. What can't be read, zero and negatives give the usual
 * limit, and larger values are capped: with 20 and 40, -3 gives 20 and 99 gives 40.
 */
function limitOf(value: unknown, usual: number, most: number): number {
  const limit = Number.parseInt(String(value), 10);
  return limit > 0 ? Math.min(limit, most) : usual;
}
