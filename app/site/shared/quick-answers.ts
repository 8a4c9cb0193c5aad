import { loadMemoryAids } from '../lib/bible/remembered';
import { loadWholeText } from '../lib/bible/whole-text';
import { loadHeadings, loadIndex, loadLeads } from '../topics/core/files';
import { type AnswerSources, answersTo } from './quick-answers/answers';

/** Each file is fetched once. Without one that can't be had the others answer, and the next text asks for it again. */
async function loadSources(): Promise<AnswerSources> {
  const [rowsOf, aids, index, headings, leads] = await Promise.all([
    loadWholeText().catch(() => () => undefined),
    loadMemoryAids(),
    loadIndex().catch(() => []),
    loadHeadings().catch(() => []),
    loadLeads().catch(() => []),
  ]);
  return { rowsOf, aids, index, headings, leads };
}

// They are loaded as soon as somebody may type.
void loadSources();

// This runs as a worker: to read the whole Bible for each text would hold up the typing.
addEventListener('message', async ({ data }: MessageEvent<string>) => {
  postMessage(answersTo(data, await loadSources()));
});
