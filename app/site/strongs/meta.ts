import { books } from '../lib/bible/books';

/** The books of the Bible, and the figures of its text that the Strong's page shows. */
const meta = {
  books,
  counts: {
    verses: 31102,
    words: 822783,
    tagged: 348884,
    uniqueEng: 19574,
    uniqueStrong: 14047,
    greekLex: 5523,
    hebrewLex: 8674,
  },
  strongChunkSize: 1000,
};

export { meta as META };

declare global {
  /** For the page's later scripts; a page without this script doesn't have it. */
  const META: typeof meta;
}
