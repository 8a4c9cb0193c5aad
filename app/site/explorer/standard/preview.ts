import { until } from 'lit-html/directives/until.js';
import { passagesSought } from '../../lib/bible/references';
import { elementById, html } from '../../lib/page/page';
import { loadingState } from '../../lib/ui/states';
import { createFieldAnswers, topicNamed, topicsWithAnswers } from '../../topics/core/answers';
import { typedVerses } from '../../topics/core/views';
import { writeAddress } from '../frame/address';
import { empty, showIn, topicCategory } from '../frame/elements';
import { explorer } from '../frame/page-names';
import { matchCards, renderMatchList } from '../topic/match-list';
import { renderQaTop } from './banner';

const MAX_MATCHES = 40;

let generation = 0;
const answersTo = createFieldAnswers('#qbox');

/** The topics that go with a question, and the verses that it names or that answer it. */
async function find(q: string, category = topicCategory()) {
  const searchIn = (words: string) =>
    window.ZanTopicExplorer?.search(words, { category, limit: MAX_MATCHES }) ?? { matches: [] };
  const { matches, answers } = await topicsWithAnswers(q, searchIn, answersTo);
  return { matches, verses: typedVerses(q, answers) };
}

/** The same as cards, for the modes that couldn't answer a question. What isn't named in it arrives a moment later. */
export function foundFor(q: string) {
  const named = typedVerses(q).cards;
  const cards = find(q, 'all').then(
    ({ matches, verses }) => matchCards(matches, verses),
    () => named,
  );
  const searching = loadingState('Searching', { compact: true });
  return html`<div class="hub-cards exp-matches">${until(cards, [named, searching])}</div>`;
}

/** Lists the topics that go with a question, under its answer. Nothing of it is stored. */
export async function previewTopics(q: string): Promise<void> {
  clearPreview();
  if (!window.ZanTopicExplorer) return;
  const own = generation;
  if (passagesSought(q).length > 0) placeAnswer('qresults');
  const category = topicCategory();
  writeAddress({ q, cat: category === 'all' ? null : category, topic: null });
  renderQaTop();
  showIn('qstatus', loadingState('Searching', { compact: true }));
  try {
    const { matches, verses } = await find(q);
    if (own !== generation) return;
    renderQaTop(topicNamed(q, matches));
    renderMatchList(matches, { verses });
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
