import { breathe, drawn } from '../../lib/basics/timing';
import { readPassages } from '../../lib/bible/references';
import {
  type NumberedVerse,
  numberedVerses,
  type PassageVerses,
  runningText,
  titleText,
} from '../../lib/bible/verse-text';
import { loadPassageReader } from '../../lib/bible/whole-text';

/** The words of marked verses: people know a verse by them rather than by its place. */
export interface VerseWords {
  /** To be called when somebody searches, or looks at them. Most pages never need the words. */
  fetch(): void;
  haveCome(): boolean;
  /** Nothing before they have come. */
  of(ref: string): string;
  /** The same, verse by verse. */
  verses(ref: string): NumberedVerse[];
  /** What a search looks in: a psalm's title, too. */
  withTitles(ref: string): string;
}

/** So long may a key wait for its letter while the words are made ready. */
const AT_ONCE_MS = 8;

export function createVerseWords(refs: () => string[], onArrival: () => void): VerseWords {
  const known = new Map<string, PassageWords>();
  let read: ((ref: string) => PassageWords) | undefined;
  let versesOf: (ref: string) => PassageVerses[] = () => [];
  let isFetching = false;

  async function fetch(): Promise<void> {
    // The key or the click that asks for them is answered first.
    await drawn();
    if (refs().length === 0) return;
    const passage = await loadPassageReader();
    versesOf = (ref) => readPassages(ref).map((one) => ({ book: one.book.name, rows: passage(one) }));
    const readNew = (ref: string) => {
      const words = known.get(ref) ?? wordsOf(versesOf(ref));
      known.set(ref, words);
      return words;
    };
    // There may be thousands, and the next key would have to wait for all.
    let start = performance.now();
    for (const ref of refs()) {
      readNew(ref);
      if (performance.now() - start < AT_ONCE_MS) continue;
      await breathe();
      start = performance.now();
    }
    read = readNew;
    onArrival();
  }

  return {
    fetch() {
      if (isFetching || read) return;
      isFetching = true;
      void fetch()
        .catch((error) => console.warn('Marked verses are found by their references alone:', error))
        .finally(() => (isFetching = false));
    },
    haveCome: () => read !== undefined,
    of: (ref) => read?.(ref).text ?? '',
    verses: (ref) => numberedVerses(...versesOf(ref)),
    withTitles(ref) {
      const { titles, text } = read?.(ref) ?? NONE;
      return titles ? `${titles} ${text}` : text;
    },
  };
}

/** What passages say, and the titles of the psalms that begin in them, by which people know them, too. */
interface PassageWords {
  text: string;
  titles: string;
}

const NONE: PassageWords = { text: '', titles: '' };

const wordsOf = (passages: PassageVerses[]): PassageWords => ({
  text: passages.map(({ rows }) => runningText(rows)).join(' '),
  titles: passages.flatMap(({ rows }) => rows.flatMap(([, , tokens]) => titleText(tokens) || [])).join(' '),
});
