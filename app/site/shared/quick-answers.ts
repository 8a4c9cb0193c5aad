import { attemptWith } from '../lib/basics/errors';
import { loadKnownPassages, NONE_KNOWN } from '../lib/bible/known-passages';
import { loadLexiconWords, NO_LEXICON_WORDS } from '../lib/bible/lexicon-words';
import { inEnglishLetters } from '../lib/bible/original-letters';
import { loadMemoryAids } from '../lib/bible/remembered';
import { loadWholeText } from '../lib/bible/whole-text';
import { loadHeadings, loadIndex, loadLeads, loadSayings } from '../topics/core/files';
import { type AnswerSources, answersTo } from './quick-answers/answers';

const attempt = attemptWith('[quick-answers] a text has no answer:');

/** Each file is fetched once. Without one that can't be had the others answer, and the next text asks for it again. */
async function loadSources(): Promise<AnswerSources> {
  const [rowsOf, aids, index, headings, leads, sayings, known, lexicon] = await Promise.all([
    loadWholeText().catch(() => () => undefined),
    loadMemoryAids(),
    loadIndex().catch(() => []),
    loadHeadings().catch(() => []),
    loadLeads().catch(() => []),
    loadSayings().catch(() => []),
    loadKnownPassages().catch(() => NONE_KNOWN),
    loadLexiconWords().catch(() => NO_LEXICON_WORDS),
  ]);
  return { rowsOf, aids, index, headings, leads, sayings, known, lexicon };
}

let isAsked = false;

// They are loaded as soon as somebody may type, and each list is put in order by the first text that is looked up: one of our
// own, while somebody is still typing theirs.
void loadSources().then((sources) => {
  if (!isAsked) attempt(() => answersTo('the good shephard', sources));
});

// This runs as a worker: to read the whole Bible for each text would hold up the typing.
addEventListener('message', async ({ data }: MessageEvent<string>) => {
  isAsked = true;
  const [sources, text] = await Promise.all([loadSources(), inEnglishLetters(data).catch(() => data)]);
  // Whoever asks takes the answers in their order, so that each text needs one.
  postMessage(attempt(() => answersTo(text, sources)) ?? []);
});
