import { books } from '../lib/bible/books';
import { loadMemoryAids } from '../lib/bible/remembered';
import { createVerseLoader } from '../lib/bible/verse-loader';
import { loadHeadings, loadIndex, loadTopics } from '../topics/core/files';
import { type AnswerSources, answersTo } from './quick-answers/answers';

const verses = createVerseLoader('/strongs/');

/** Each file is fetched once. Without one that can't be had the others answer, and the next text asks for it again. */
async function loadSources(): Promise<AnswerSources> {
  const [aids, index, headings, topics] = await Promise.all([
    loadMemoryAids(),
    loadIndex().catch(() => []),
    loadHeadings().catch(() => []),
    loadTopics().catch(() => []),
    ...books.map(({ id }) => verses.load(id).catch(() => [])),
  ]);
  return { rowsOf: verses.loaded, aids, index, headings, topics };
}

// It is started as soon as somebody may type. The first search takes longest, since all books are prepared for it.
void loadSources().then((sources) => answersTo('be strong and courageous', sources));

// This runs as a worker: to read the whole Bible for each text would hold up the typing.
addEventListener('message', async ({ data }: MessageEvent<string>) => {
  postMessage(answersTo(data, await loadSources()));
});
