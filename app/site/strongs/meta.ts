import { books } from '../lib/bible/books';
import { STRONG_CHUNK_SIZE } from '../lib/bible/concordance';

/** The books of the Bible, and the figures of its text, margin notes aside, that the Strong's page shows. */
const meta = {
  books,
  counts: {
    verses: 31102,
    words: 790663,
    tagged: 345287,
    uniqueEng: 12762,
    uniqueStrong: 14098,
    greekLex: 5523,
    hebrewLex: 8674,
  },
  strongChunkSize: STRONG_CHUNK_SIZE,
};

export { meta as META };

declare global {
  /** The table as the page's later scripts see it; a page without this script doesn't have it. */
  const META: typeof meta;
}
