import {
  chunkOf,
  type OccurrenceFile,
  type OccurrencePair,
  type StrongsManifest,
  type WordCounts,
  wordIndexPath,
} from '../../lib/bible/concordance';
import { createLoader, fetchDataFile, fetchFile } from '../../lib/bible/data-file';
import { createLexiconLoader, type Lexicons, parseStrongsId } from '../../lib/bible/lexicon';
import { loadLexiconWords, NO_LEXICON_WORDS } from '../../lib/bible/lexicon-words';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { createLexiconSearch } from '../search/matching';
import { bookForVerseId, type LoadedVerse } from './verses';

// Each file is fetched once for the life of the page, and again only after a failure, on which all of these functions
// reject.

const FOLDER = '/strongs/';

export const verseFiles = createVerseLoader(FOLDER);
export const loadLexicon = createLexiconLoader();
const loadIndex = createLoader(
  async (path: string): Promise<OccurrenceFile> => (await fetchFile(FOLDER + path)).json(),
);
const loadManifest = createLoader<void, StrongsManifest>(() =>
  fetchDataFile(`${FOLDER}idx/strong_manifest.js`, 'STRONGM'),
);

/** Every English word with the number of its occurrences, in the order in which they are suggested. */
export const loadWords = createLoader<void, [word: string, count: number][]>(async () =>
  Object.entries(await fetchDataFile<WordCounts>(`${FOLDER}idx/words.js`, 'WORDS')),
);

export async function getLex(): Promise<Lexicons> {
  const [G, H] = await Promise.all([loadLexicon('G'), loadLexicon('H')]);
  return { G, H };
}

export const loadLexiconSearch = createLoader<void, ReturnType<typeof createLexiconSearch>>(async () => {
  const [lexicons, words] = await Promise.all([getLex(), loadLexiconWords().catch(() => NO_LEXICON_WORDS)]);
  return createLexiconSearch(lexicons, words);
});

/** The occurrences of a Strong's number. */
export async function loadOccIndex(id: string): Promise<OccurrencePair[]> {
  const { language = 'G', number = 0 } = parseStrongsId(id) ?? {};
  if (number < 1) return [];
  try {
    return listed(await loadIndex(chunkOf(language, number).file), String(number));
  } catch (error) {
    // Only the manifest tells a number beyond the last file from a file that is missing.
    if ((await loadManifest())[language].some(({ max }) => number <= max)) throw error;
    return [];
  }
}

/** The occurrences of a normalised word. */
export async function loadWordIndex(word: string): Promise<OccurrencePair[]> {
  return listed(await loadIndex(wordIndexPath(word)), word);
}

function listed(file: OccurrenceFile, key: string): OccurrencePair[] {
  return (Object.hasOwn(file, key) && file[key]) || [];
}

/** The verses of these occurrences, place for place. Never rejects: a verse that can't be had leaves a gap. */
export async function loadVerses(pairs: OccurrencePair[]): Promise<(LoadedVerse | undefined)[]> {
  const ids = [...new Set(pairs.map(([vid]) => bookForVerseId(vid).id))];
  await Promise.allSettled(ids.map(verseFiles.load));
  return versesHere(pairs);
}

/** The same without waiting, with a gap for each verse whose book has not been loaded. */
export function versesHere(pairs: OccurrencePair[]): (LoadedVerse | undefined)[] {
  return pairs.map(([vid, ti]) => {
    const book = bookForVerseId(vid);
    const row = verseFiles.loaded(book.id)?.[vid - book.offset];
    return row && { book, c: row[0], v: row[1], words: row[2], strongs: row[3] ?? {}, vid, ti };
  });
}

/** The verses of these occurrences, without those that can't be had. */
export async function loadAvailableVerses(pairs: OccurrencePair[]): Promise<LoadedVerse[]> {
  return (await loadVerses(pairs)).filter((verse) => verse !== undefined);
}
