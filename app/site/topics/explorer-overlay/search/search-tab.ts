import { type Answer, startAnswer } from '../../../lib/ask/answer';
import { debounced } from '../../../lib/basics/timing';
import { loadScript } from '../../../lib/page/load-script';
import { onSignOut } from '../../../lib/store/account';
import { redraw } from '../../../lib/ui/overlays/layers';
import { createFieldAnswers, topicNamed, topicsWithAnswers } from '../../core/answers';
import { loadTopics } from '../../core/files';
import { findTopic } from '../../core/find-topic';
import type { TopicSearch } from '../../core/search';
import type { TopicEntry } from '../../core/topic-files';
import { TOPICS_FAILED } from '../../core/views';
import { say } from '../sending';
import type { ShowTab } from '../types';
import { type SearchActions, type SearchState, searchView } from './search-view';
import { topicView, type VerseLists } from './topic-view';

export interface SearchTab {
  show: ShowTab;
  /** Shows a topic in the tab, which has to be the one in sight. */
  openTopic(name: string): Promise<void>;
}

const TYPING_PAUSE_MS = 180;
const MAX_MATCHES = 40;

/** Searches the topics. A page that doesn't list the search module loads it now. */
const search: TopicSearch = async (text, filters) => {
  if (!window.ZanTopicExplorer) await loadScript('/shared/topic-explorer.js');
  if (!window.ZanTopicExplorer) throw new Error('The topic search could not be loaded.');
  return window.ZanTopicExplorer.search(text, filters);
};

/** The search for topics, with the question bar; or the topic that it led to. */
export function createSearchTab(lists: VerseLists): SearchTab {
  /** The AI's last answer, which may still be coming when it has left the screen. */
  let answer: Answer | undefined;
  let state: SearchState = { text: '', category: 'all' };
  let topic: TopicEntry | undefined;
  /** The name by which it was asked for. */
  let asked = '';
  let box: HTMLElement | undefined;
  const searchSoon = debounced(TYPING_PAUSE_MS, runSearch);
  const answersTo = createFieldAnswers('#eqbox');
  let latestSearch = 0;
  let latestTopic = 0;

  function drawSearch(): void {
    if (box?.isConnected && !topic) redraw(searchView(state, actions), box);
  }

  function update(change: Partial<SearchState>): void {
    state = { ...state, ...change };
    drawSearch();
  }

  async function runSearch(change: Partial<SearchState> = {}): Promise<void> {
    searchSoon.cancel();
    const run = ++latestSearch;
    const { text, category } = { ...state, ...change };
    const query = text.trim();
    if (!query) {
      state = { text, category };
      return drawSearch();
    }
    update({ ...change, isAsked: true, hasFailed: false });
    const searchIn = (words: string) => search(words, { category, limit: MAX_MATCHES });
    const found = await topicsWithAnswers(query, searchIn, answersTo).then(
      ({ matches, answers }) => ({ matches, found: answers, named: topicNamed(query, matches) }),
      () => ({ hasFailed: true }),
    );
    if (run === latestSearch) update(found);
  }

  /** Shows a topic, or without one the search with its answer, from its top. */
  function turnTo(next: TopicEntry | undefined): void {
    topic = next;
    latestTopic++;
    if (!box) return;
    if (next) redraw(topicView(next, { ...lists, asked, openTopic, back: () => turnTo(undefined) }), box);
    else runSearch();
    box.scrollTop = 0;
  }

  async function openTopic(name: string): Promise<void> {
    const request = ++latestTopic;
    const isWanted = () => request === latestTopic && box?.isConnected;
    const busy = box;
    busy?.setAttribute('aria-busy', 'true');
    try {
      const found = await findTopic(await loadTopics(), name);
      if (!isWanted()) return;
      // What is no topic's name may be found by its words.
      if (!found) state = { text: name, category: 'all' };
      asked = name;
      turnTo(found);
    } catch (error) {
      console.error('[ZanExplorerOverlay] loadTopics:', error);
      if (isWanted()) say(TOPICS_FAILED);
    } finally {
      busy?.removeAttribute('aria-busy');
    }
  }

  const actions: SearchActions = {
    type(text) {
      state = { ...state, text };
      searchSoon();
    },
    search: runSearch,
    suggest(text) {
      runSearch({ text });
      box?.querySelector<HTMLElement>('#eqbox')?.focus();
    },
    ask() {
      const question = state.text.trim();
      if (!question || (answer?.isStreaming && answer.question === question)) return;
      const last = state.answer?.error ? state.earlier : state.answer;
      const earlier = last?.question === question ? last : undefined;
      answer = startAnswer(question, drawSearch);
      update({ answer, earlier });
    },
    openTopic,
  };

  // What was asked under an account isn't for whoever sits here next.
  onSignOut(() => {
    answer = undefined;
    state = { text: '', category: 'all' };
    turnTo(undefined);
  });

  return {
    show(shown) {
      box = shown;
      turnTo(topic);
    },
    openTopic,
  };
}
