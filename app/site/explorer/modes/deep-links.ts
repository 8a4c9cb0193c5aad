import { elementById, scrollBehavior } from '../../lib/page/page';
import { sessionAnswering } from '../../research/core/answer-text';
import { sendRecall } from '../../research/core/recall';
import { fragmentValue, recalledBefore, topicOfAddress, writeAddress } from '../frame/address';
import { runFromBar, setQuery, whenSignInIsKnown } from '../frame/command-bar';
import { setTopicCategory } from '../frame/elements';
import { storedName } from '../frame/mode-table';
import { explorer } from '../frame/page-names';
import { previewTopics } from '../standard/preview';
import { openTopic } from '../topic/topic-view';
import { recallOpenSession } from './recall';

/** Opens what the address names. The first of its kinds decides; only the category goes with what follows. */
export function followDeepLinks(): void {
  const query = new URLSearchParams(location.search);
  const [item, category, q] = [query.get('item'), query.get('cat'), query.get('q')];
  const session = linkedSession() ?? window.ChatHistory?.getById(recalledBefore ?? '')?.id;
  const topic = topicOfAddress(location);

  if (item) openItem(item);
  else if (session) openSession(session);
  else {
    if (category) setTopicCategory(category);
    if (topic) openTopic(topic, { step: 'replace' });
    // The guide runs its passage by itself, and a query beside it is left over from another mode.
    else if (q && !fragmentValue(location.hash, 'pg')) runQuery(q);
  }
}

/** A link from this page to this page, such as Quick Jump's, changes only the fragment. */
export function followSessionLinks(): void {
  window.addEventListener('hashchange', () => {
    const session = linkedSession();
    if (session) openSession(session);
  });
}

function linkedSession(): string | undefined {
  return ['chat', 'dr', 'trace'].map((name) => fragmentValue(location.hash, name)).find(Boolean);
}

function openItem(id: string): void {
  const library = window.ChatHistory;
  if (!library) return;
  writeAddress({ item: null });
  if (recallOpenSession(library.switchTo(id))) return;
  const item = library.listSavedItems().find((saved) => saved.id === id);
  if (item) sendRecall('qv:library-open', { item });
}

function openSession(id: string): void {
  const session = window.ChatHistory?.switchTo(id);
  if (!session) return;
  history.replaceState(history.state, '', location.pathname + location.search);
  recallOpenSession(session);
  // Only an answer needs scrolling to: a passage guide stands above its place, which is empty then.
  elementById('qanswer').firstElementChild?.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
}

/** Runs the address's query. What has been answered is shown as it is: a reload is no new question. */
function runQuery(q: string): void {
  setQuery(q);
  const library = window.ChatHistory;
  const mode = explorer.ExplorerModes.getMode();
  const answered = library && sessionAnswering(library.listAll(), storedName(mode), q);
  if (answered && recallOpenSession(library.switchTo(answered.id))) {
    if (mode === 'mode:standard') previewTopics(q);
  } else {
    whenSignInIsKnown(runFromBar);
  }
}
