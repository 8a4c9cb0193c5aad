import { bookById } from './books';
import { versesOf } from './passage';
import { readPassages } from './references';
import { numberedText, type PassageVerses, type VerseRow } from './verse-text';

/** A folder with the verse files. Both hold the same. */
export type VerseFolder = '/strongs/' | '/sermon/';

export interface VerseLoader {
  /** A book's verses, fetched once however many ask. Rejects when they can't be had. */
  load(id: string): Promise<VerseRow[]>;
  /** The verses of a book that has arrived. */
  loaded(id: string): VerseRow[] | undefined;
  isLoading(id: string): boolean;
}

export interface VerseLoaderOptions {
  /** A book that failed goes on failing until the page is loaded again. Otherwise the next call tries anew. */
  keepFailures?: boolean;
  /** A request that takes longer, its body included, has failed. */
  timeoutMs?: number;
  /** A request for the book that another script has under way. When it brings no verses, the loader asks itself. */
  headStart?(id: string): Promise<VerseRow[] | undefined> | undefined;
}

/** Makes a loader of books. What has arrived belongs to the script that made it, for the life of the page. */
export function createVerseLoader(
  folder: VerseFolder,
  { keepFailures = false, timeoutMs, headStart }: VerseLoaderOptions = {},
): VerseLoader {
  const requests = new Map<string, Promise<VerseRow[]>>();
  const underWay = new Set<string>();
  const arrived = new Map<string, VerseRow[]>();

  async function request(id: string): Promise<VerseRow[]> {
    underWay.add(id);
    try {
      const rows = (await headStart?.(id)) ?? (await fetchVerses(folder, id, timeoutMs));
      arrived.set(id, rows);
      return rows;
    } catch (error) {
      if (!keepFailures) requests.delete(id);
      throw error;
    } finally {
      underWay.delete(id);
    }
  }

  return {
    load(id) {
      const rows = requests.get(id) ?? request(id);
      requests.set(id, rows);
      return rows;
    },
    loaded: (id) => arrived.get(id),
    isLoading: (id) => underWay.has(id),
  };
}

/** One request for a book's verse file; nothing is kept. */
export async function fetchVerses(folder: VerseFolder, id: string, timeoutMs?: number): Promise<VerseRow[]> {
  const book = bookById(id);
  if (!book) throw new Error('no book');
  const address = folder + book.vfile;
  const reply = await (timeoutMs
    ? fetch(address, { signal: AbortSignal.timeout(timeoutMs) })
    : fetch(address));
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`);
  const rows: unknown = await reply.json();
  if (!Array.isArray(rows)) throw new Error(`${book.vfile} holds no verses`);
  return rows;
}

/** The verses of all passages that are named. */
export function versesOfPassages(passages: string, load: VerseLoader['load']): Promise<PassageVerses[]> {
  return Promise.all(
    readPassages(passages).map(async (passage) => ({
      book: passage.book.name,
      rows: versesOf(await load(passage.book.id), passage),
    })),
  );
}

/** The whole text of all passages that are named, as a sermon quotes it. */
export async function textOfPassages(passages: string, load: VerseLoader['load']): Promise<string> {
  return numberedText(...(await versesOfPassages(passages, load)));
}
