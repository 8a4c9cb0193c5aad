/*
 * Builds the files behind the word and number search, together with the packed text of the whole
 * Bible. The rows of all books are joined into one array, and a row's index there is the verse id
 * written into each occurrence. One pass over the rows collects the occurrences, and generators
 * then split them into index files. Rows must therefore keep the order of `books`, or ids would
 * point to other verses for whoever reads them.
 */
import { books } from '../app/site/lib/bible/books';
import {
  chunkOf,
  type Language,
  normWord,
  type OccurrencePair,
  STRONG_CHUNK_SIZE,
  type StrongsManifest,
  type StrongsManifestChunk,
  type WordCounts,
  wordIndexPath,
} from '../app/site/lib/bible/concordance';
import { dataFileText } from '../app/site/lib/bible/data-file';
import { textPlaces, type VerseRow } from '../app/site/lib/bible/verse-text';
import { packText } from '../app/site/lib/bible/whole-text';
import { readBook, verseFiles } from './bible';
import type { Step } from './step';

/** Where each word stands, or each Strong's number ('G26'). */
type Occurrences = Map<string, OccurrencePair[]>;

/**
 * The signs with which words begin. Each has an index, if only an empty one: a word that the Bible lacks is "not
 * found", and no failure to load.
 */
const INITIALS = [...'abcdefghijklmnopqrstuvwxyz0123456789_'];

/** Where every English word and every Strong's number stands in the text. */
export const concordance: Step<'verses'> = {
  name: 'concordance',
  title: 'the concordance',
  sources: { verses: verseFiles },
  credits: [],
  make({ verses }) {
    const rows = books.flatMap((book) => readBook(verses, book));
    const { words, numbers } = findOccurrences(rows);
    const files = [...wordFiles(words), ...numberFiles(numbers), ...textFiles(rows)];
    return new Map(files.map(([path, text]) => [`strongs/${path}`, text]));
  },
};

/**
 * The Uint8Array covers the whole buffer beneath `numbers`, not just the part `numbers` may show,
 * so packText must hand over an array that fills its buffer.
 */
function textFiles(rows: VerseRow[]): [path: string, content: string | Uint8Array][] {
  const { words, numbers } = packText(rows);
  return [
    ['idx/text_words.js', dataFileText('TEXT_WORDS', words)],
    ['idx/text.bin', new Uint8Array(numbers.buffer)],
  ];
}

/**
 * Verses are visited by rising id and pairs are only appended, so each list comes out sorted by
 * verse without a sort; within a verse it follows the order of textPlaces.
 */
function findOccurrences(rows: VerseRow[]): { words: Occurrences; numbers: Occurrences } {
  const words: Occurrences = new Map();
  const numbers: Occurrences = new Map();
  for (const [verseId, [, , tokens, strongs = {}]] of rows.entries()) {
    for (const index of textPlaces(tokens)) {
      add(words, normWord(tokens[index] ?? ''), [verseId, index]);
      add(numbers, strongs[index], [verseId, index]);
    }
  }
  return { words, numbers };
}

function add(occurrences: Occurrences, key: string | undefined, pair: OccurrencePair): void {
  // Skips tokens that normalise to nothing and words that carry no Strong's number.
  if (!key) return;
  const pairs = occurrences.get(key);
  if (pairs) pairs.push(pair);
  else occurrences.set(key, [pair]);
}

function* wordFiles(words: Occurrences): Generator<[path: string, text: string]> {
  // The suggestions are the first words that fit, so the most frequent must come first.
  const byCount = [...words].sort(([, a], [, b]) => b.length - a.length);
  for (const initial of INITIALS) {
    // Filtering keeps the order by count, and so does the object, since keys that are not whole
    // numbers stay in the order of insertion. An initial without words still yields '{}'.
    const index = Object.fromEntries(byCount.filter(([word]) => word.startsWith(initial)));
    yield [wordIndexPath(initial), JSON.stringify(index)];
  }
  const counts: WordCounts = Object.fromEntries(byCount.map(([word, pairs]) => [word, pairs.length]));
  yield ['idx/words.js', dataFileText('WORDS', counts)];
}

/**
 * The manifest is filled while the chunks are written, so it has to be yielded last.
 */
function* numberFiles(numbers: Occurrences): Generator<[path: string, text: string]> {
  const manifest: StrongsManifest = { G: [], H: [] };
  for (const language of ['G', 'H'] as const) {
    const lists = [...numbers]
      .filter(([id]) => id.startsWith(language))
      .map(([id, pairs]) => [Number(id.slice(1)), pairs] as const);
    // A language without any numbers gives -Infinity here, which leads to no chunks at all.
    manifest[language] = chunksUpTo(language, Math.max(...lists.map(([number]) => number)));
    for (const { min, max, file } of manifest[language]) {
      // Both bounds are inclusive. Numbers that the text never uses are simply absent, and a chunk
      // may be empty.
      const chunk = Object.fromEntries(lists.filter(([number]) => number >= min && number <= max));
      yield [file, JSON.stringify(chunk)];
    }
  }
  yield ['idx/strong_manifest.js', dataFileText('STRONGM', manifest)];
}

/**
 * With chunks of 1000, a highest number of 5624 gives 6 chunks, asked for by their first numbers
 * 1, 1001 and so on to 5001. A highest number of exactly 1000 still gives one.
 */
function chunksUpTo(language: Language, highest: number): StrongsManifestChunk[] {
  const length = Math.ceil(highest / STRONG_CHUNK_SIZE);
  return Array.from({ length }, (_, index) => chunkOf(language, index * STRONG_CHUNK_SIZE + 1));
}
