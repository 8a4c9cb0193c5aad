import { attemptWith } from '../lib/basics/errors';
import { kinOf, loadAkinWords, NONE_AKIN } from '../lib/bible/akin-words';
import { loadKnownPassages, NONE_KNOWN } from '../lib/bible/known-passages';
import { loadLexiconWords, NO_LEXICON_WORDS } from '../lib/bible/lexicon-words';
import { inEnglishLetters } from '../lib/bible/original-letters';
import { loadMemoryAids } from '../lib/bible/remembered';
import { loadWholeText } from '../lib/bible/whole-text';
import { loadHeadings, loadIndex, loadLeads, loadSayings, loadTopics } from '../topics/core/files';
import { type AnswerSources, answersTo, type Found } from './quick-answers/answers';
import { otherWordsFor } from './quick-answers/other-words';
import { meantBy } from './quick-answers/question';
import { relevanceTo } from './quick-answers/relevance';
import { versesTo } from './quick-answers/verses';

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

/** What a field asks for. Each text needs a reply, since whoever asks takes them in their order. */
export interface Asked {
  text: string;
  /** What is searched, if not the Bible and the topics. In the user's own work, the verses count that it cites. */
  within?: 'own work' | 'verses' | undefined;
}

// This runs as a worker: to read the whole Bible for each text would hold up the typing.
addEventListener('message', async ({ data }: MessageEvent<Asked>) => {
  isAsked = true;
  const isOwnWork = data.within === 'own work';
  const [sources, text, topics, akin] = await Promise.all([
    loadSources(),
    inEnglishLetters(data.text).catch(() => data.text),
    isOwnWork ? loadTopics().catch(() => []) : undefined,
    isOwnWork ? loadAkinWords().catch(() => NONE_AKIN) : undefined,
  ]);
  const search = data.within === 'verses' ? versesTo : answersTo;
  const answers = attempt(() => search(text, sources)) ?? [];
  const relevance = topics && attempt(() => relevanceTo(text, answers, topics, sources));
  const otherWords = topics && attempt(() => otherWordsFor(text, topics, sources));
  const kin = akin && attempt(() => kinOf(meantBy(text, sources).about, akin));
  postMessage({ answers, relevance, otherWords, ...kin } satisfies Found);
});
