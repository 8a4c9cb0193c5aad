import { passagesSought } from '../../lib/bible/references';
import { elementById } from '../../lib/page/page';
import { loadingState } from '../../lib/ui/states';
import { createFieldAnswers, topicNamed, topicsWithAnswers } from '../../topics/core/answers';
import { typedVerses } from '../../topics/core/views';
import { writeAddress } from '../frame/address';
import { empty, showIn, topicCategory } from '../frame/elements';
import { explorer } from '../frame/page-names';
import { renderMatchList } from '../topic/match-list';
import { renderQaTop } from './banner';

const MAX_MATCHES = 40;

let generation = 0;
const answersTo = createFieldAnswers('#qbox');

/** Lists the topics that go with a question, under its answer. Nothing of it is stored. */
export async function previewTopics(q: string): Promise<void> {
  clearPreview();
  const search = window.ZanTopicExplorer?.search;
  if (!search) return;
  const own = generation;
  if (passagesSought(q).length > 0) placeAnswer('qresults');
  const category = topicCategory();
  writeAddress({ q, cat: category === 'all' ? null : category, topic: null });
  renderQaTop();
  showIn('qstatus', loadingState('Searching', { compact: true }));
  try {
    const searchIn = (words: string) => search(words, { category, limit: MAX_MATCHES });
    const { matches, answers } = await topicsWithAnswers(q, searchIn, answersTo);
    if (own !== generation) return;
    renderQaTop(topicNamed(q, matches));
    renderMatchList(matches, { verses: typedVerses(q, answers) });
    explorer.__expLastMatches = matches;
  } catch {
    if (own === generation) showIn('qstatus', 'Topic preview unavailable — press Enter to search.');
  }
}

/** The answer stands over the topics, but below a verse that was typed. */
function placeAnswer(below: 'qqatop' | 'qresults'): void {
  elementById(below).after(elementById('qanswer'), elementById('expExportBar'));
}

/** Takes the preview from the page, also one that is still to come. */
export function clearPreview(): void {
  generation++;
  placeAnswer('qqatop');
  explorer.__expLastMatches = undefined;
  empty('qresults', 'qstatus');
}
